import { setImmediate } from 'node:timers/promises';
import { Emitter } from './emitter.mjs';

/**
 * After expo-speech/android: SpeechModule.kt. When the activity ends, the engine is shut down for good: it takes each text
 * and says nothing, and has no voices to choose from.
 */
export function createSpeech() {
  const events = new Emitter();
  const said = [];
  let isShutDown = false;
  const findVoices = () => {
    if (isShutDown) throw new Error('getVoices(...) must not be null');
    return [{ identifier: 'en-us-x-local', name: 'en-us-x-local', language: 'en-US', quality: 'Default' }];
  };
  return {
    said,
    shutDown() {
      isShutDown = true;
    },
    module: {
      addListener: (name, listener) => events.addListener(name, listener),
      getVoices: async () => findVoices(),
      async speak(id, text, { voice }) {
        if (voice) findVoices();
        if (isShutDown) return;
        said.push(text);
        for (const name of ['Started', 'Done']) {
          await setImmediate();
          events.emit(`Exponent.speaking${name}`, { id });
        }
      },
      stop: async () => undefined,
    },
  };
}
