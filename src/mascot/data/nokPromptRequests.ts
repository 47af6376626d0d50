import { sendRequest } from '@/api/sendRequest';
import type { NokPrompt } from '@/api/shapes/nokPrompts';
import { useAppStore } from '@/shell/preferences/appStore';

export const nokPromptsQueryKey = ['nok-prompt'];
export const nokPromptQueryKey = (placement: string) => [...nokPromptsQueryKey, placement];

/** The prompt that the backend has for the learner at this placement, if any. */
export async function fetchNokPrompt(placement: string, signal?: AbortSignal): Promise<NokPrompt | null> {
  // A prompt comes in one language only.
  const headers = { 'Accept-Language': useAppStore.getState().language };
  const reply = await sendRequest('GET /api/v1/nok-prompts/current', { params: { placement } }, { headers, signal });
  return reply.data;
}

/** Nothing waits for it, and a failure changes nothing. */
export function reportNokPromptEvent(promptId: string, type: 'shown' | 'clicked' | 'dismissed'): void {
  sendRequest('POST /api/v1/nok-prompts/{id}/events', { id: promptId, data: { type } }).catch(() => undefined);
}
