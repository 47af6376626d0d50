/*
 * Speaks through the browser's speech synthesis and tells each listener what becomes of an
 * utterance. The handlers set in `speak` carry its id, so events stay matched to their utterance
 * even when several are queued.
 */
import type { UtteranceEvent, UtteranceOptions, Voice } from './speech';

const VOICES_LIMIT_MS = 1_000;
const listeners = new Set<(utteranceId: string, event: UtteranceEvent) => void>();
/** Held, because browsers forget the events of an utterance that nothing refers to. */
let current: SpeechSynthesisUtterance | null = null;

/** The browser's voices; the first ask comes back empty until the browser has read its list. */
export async function listVoices(): Promise<Voice[]> {
  if (speechSynthesis.getVoices().length === 0) {
    // Whichever comes first ends the wait, and the later one changes nothing. After the limit the
    // list may still be empty.
    await new Promise((resolve) => {
      speechSynthesis.addEventListener('voiceschanged', resolve, { once: true });
      setTimeout(resolve, VOICES_LIMIT_MS);
    });
  }
  return speechSynthesis
    .getVoices()
    .map(({ voiceURI, name, lang }) => ({ identifier: voiceURI, name, language: lang }));
}

export async function speak(utteranceId: string, text: string, { language, rate, voice }: UtteranceOptions) {
  const utterance = new SpeechSynthesisUtterance(text);
  utterance.lang = language;
  utterance.rate = rate;
  // A voice that is not found leaves null, and the browser then chooses one by `lang`.
  utterance.voice = speechSynthesis.getVoices().find(({ voiceURI }) => voiceURI === voice) ?? null;
  const tell = (event: UtteranceEvent) => {
    // Goes through a copy, so a listener added during the round does not hear this event.
    for (const listener of [...listeners]) listener(utteranceId, event);
  };
  utterance.onstart = () => tell('started');
  utterance.onend = () => tell('done');
  // Browsers report a cancelled utterance as an error; here it counts as stopped.
  utterance.onerror = ({ error }) => tell(error === 'canceled' || error === 'interrupted' ? 'stopped' : 'error');
  current = utterance;
  speechSynthesis.speak(current);
}

export async function stopSpeech(): Promise<void> {
  // Empties the whole queue, not just the utterance being spoken.
  speechSynthesis.cancel();
}

export function onUtterance(listener: (utteranceId: string, event: UtteranceEvent) => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
