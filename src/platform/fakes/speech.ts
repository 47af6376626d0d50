import type { UtteranceEvent, UtteranceOptions, Voice } from '../speech';

export type { UtteranceEvent, UtteranceOptions, Voice };

/** What was asked of the engine, in order. */
export const spoken: ({ id: string; text: string } & UtteranceOptions)[] = [];
export const speech = {
  voices: [] as Voice[],
  voiceRequests: 0,
  stops: 0,
  /** Takes each text and says nothing, like an engine that was shut down. */
  isSilent: false,
  /** While set, the voice list fails with this error. */
  voicesFailure: null as Error | null,
  /** Answers a request with an error to refuse it. */
  refuse: (_utterance: { text: string } & UtteranceOptions): Error | null => null,
};
const listeners = new Set<(utteranceId: string, event: UtteranceEvent) => void>();

export async function listVoices() {
  speech.voiceRequests += 1;
  if (speech.voicesFailure) throw speech.voicesFailure;
  return speech.voices;
}

export async function speak(id: string, text: string, options: UtteranceOptions) {
  spoken.push({ id, text, ...options });
  const refusal = speech.refuse({ text, ...options });
  if (refusal) throw refusal;
  if (!speech.isSilent) queueMicrotask(() => tellOfUtterance(id, 'started'));
}

export async function stopSpeech() {
  speech.stops += 1;
}

export function onUtterance(listener: (utteranceId: string, event: UtteranceEvent) => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

export function tellOfUtterance(id: string, event: UtteranceEvent) {
  for (const listener of [...listeners]) listener(id, event);
}
