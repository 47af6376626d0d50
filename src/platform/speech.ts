import { requireNativeModule } from 'expo';
import type { SpeechOptions } from 'expo-speech';

export interface Voice {
  identifier: string;
  name?: string;
  /** Such as "en-US"; some engines write an underscore. */
  language: string;
  quality?: string;
}

export interface UtteranceOptions {
  language: string;
  rate: number;
  /** The identifier of a voice; without one the engine takes its own for the language. */
  voice?: string;
}

/** What the engine tells of an utterance: "started", and then one of the others. */
export type UtteranceEvent = 'started' | 'done' | 'stopped' | 'error';

interface SpeechModule {
  getVoices(): Promise<Voice[]>;
  speak(id: string, text: string, options: SpeechOptions): Promise<void>;
  stop(): Promise<void>;
  addListener(
    event: 'Exponent.speakingStarted' | 'Exponent.speakingDone' | 'Exponent.speakingStopped' | 'Exponent.speakingError',
    listener: (event: { id: string }) => void,
  ): { remove(): void };
}

/** The native half of expo-speech: its script half hides utterance ids and swallows refused requests. */
const engine = requireNativeModule<SpeechModule>('ExpoSpeech');

const ENGINE_START_LIMIT_MS = 5_000;
let hasStarted = false;

/** The installed voices; none where no engine starts. One that hangs would never answer, so the wait has an end. */
export function listVoices(): Promise<Voice[]> {
  return new Promise((resolve, reject) => {
    const limit = setTimeout(() => reject(new Error('The speech engine does not start')), ENGINE_START_LIMIT_MS);
    engine
      .getVoices()
      .then(resolve, reject)
      .finally(() => {
        clearTimeout(limit);
        hasStarted = true;
      });
  });
}

/** Fails when the engine refuses the request. List the voices first: that starts the engine. */
export async function speak(utteranceId: string, text: string, options: UtteranceOptions): Promise<void> {
  // The engine would keep the text and say it whenever it starts, whatever was asked of it since.
  if (!hasStarted) throw new Error('The speech engine has not started');
  // It knows languages without their region only; the accent comes with the voice.
  const [language] = options.language.split('-');
  await engine.speak(utteranceId, text, { ...options, language });
}

export const stopSpeech = (): Promise<void> => engine.stop();

/** Tells what becomes of each utterance; returns the stop function. */
export function onUtterance(listener: (utteranceId: string, event: UtteranceEvent) => void): () => void {
  const subscriptions = [
    engine.addListener('Exponent.speakingStarted', ({ id }) => listener(id, 'started')),
    engine.addListener('Exponent.speakingDone', ({ id }) => listener(id, 'done')),
    engine.addListener('Exponent.speakingStopped', ({ id }) => listener(id, 'stopped')),
    engine.addListener('Exponent.speakingError', ({ id }) => listener(id, 'error')),
  ];
  return () => {
    for (const subscription of subscriptions) subscription.remove();
  };
}
