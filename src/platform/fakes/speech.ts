import type { UtteranceEnd, UtteranceOptions, Voice } from '../speech';

export type { UtteranceEnd, UtteranceOptions, Voice };

/** What was asked of the engine, in order. */
export const spoken: ({ id: string; text: string } & UtteranceOptions)[] = [];
export const speech = {
  voices: [] as Voice[],
  voiceRequests: 0,
  stops: 0,
  /** While set, the voice list fails with this error. */
  voicesFailure: null as Error | null,
  /** Answers a request with an error to refuse it. */
  refuse: (_utterance: { text: string } & UtteranceOptions): Error | null => null,
};
const listeners = new Set<(utteranceId: string, end: UtteranceEnd) => void>();

export async function listVoices() {
  speech.voiceRequests += 1;
  if (speech.voicesFailure) throw speech.voicesFailure;
  return speech.voices;
}

export async function speak(id: string, text: string, options: UtteranceOptions) {
  spoken.push({ id, text, ...options });
  const refusal = speech.refuse({ text, ...options });
  if (refusal) throw refusal;
}

export async function stopSpeech() {
  speech.stops += 1;
}

export function onUtteranceEnd(listener: (utteranceId: string, end: UtteranceEnd) => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Plays the end of an utterance. */
export function endUtterance(id: string, end: UtteranceEnd) {
  for (const listener of [...listeners]) listener(id, end);
}
