import type { MicSpeechEvent, NokaBubble } from '../nokaBubbleTypes';

const listeners = new Set<(event: MicSpeechEvent) => void>();

/** What was asked of the microphone, in order. */
export const speechCalls: (string | string[])[] = [];
export const listening = {
  /** What a start resolves with. */
  engine: 'local' as string | null | Promise<string | null>,
};

/** What the phone hears. */
export function hear(event: MicSpeechEvent): void {
  for (const listener of [...listeners]) listener(event);
}

/** Most tests run on a phone without the bubble. */
export const nokaBubble: NokaBubble | null = null;

export const speechRecognizer: NokaBubble | null = {
  async startSpeech(hintWords) {
    speechCalls.push(hintWords);
    return listening.engine;
  },
  stopSpeech: async () => void speechCalls.push('stop'),
  cancelSpeech: async () => void speechCalls.push('cancel'),
  addListener(_event, listener) {
    listeners.add(listener);
    return { remove: () => void listeners.delete(listener) };
  },
};
