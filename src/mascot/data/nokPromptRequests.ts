import { customInstance } from '@/core/http/customInstance';
import { readNokPrompt, type NokPrompt } from '@/mascot/model/nokPrompt';
import { useAppStore } from '@/shell/preferences/appStore';

export const nokPromptsQueryKey = ['nok-prompt'];
export const nokPromptQueryKey = (placement: string) => [...nokPromptsQueryKey, placement];

/** The prompt that the backend has for the learner at this placement, if any. */
export async function fetchNokPrompt(placement: string, signal?: AbortSignal): Promise<NokPrompt | null> {
  const answer = await customInstance<{ data?: unknown } | null>({
    url: '/api/v1/nok-prompts/current',
    method: 'GET',
    params: { placement },
    // A prompt comes in one language only.
    headers: { 'Accept-Language': useAppStore.getState().language },
    signal,
  });
  return readNokPrompt(answer?.data);
}

/** Nothing waits for it, and a failure changes nothing. */
export function reportNokPromptEvent(promptId: string, type: 'shown' | 'clicked' | 'dismissed'): void {
  customInstance({
    url: `/api/v1/nok-prompts/${encodeURIComponent(promptId)}/events`,
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    data: { type },
  }).catch(() => undefined);
}
