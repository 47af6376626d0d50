import { getNetworkState } from '@/platform/networkState';
import { listVoices, stopSpeech, type Voice } from '@/platform/speech';
import { logger } from '../logger';
import { showErrorToast } from '../showErrorToast';
import { ENGINE_SILENT, speakText } from './speakText';

const RATE = 0.95;
const VOICE_REFUSED = 'getVoices(...) must not be null';

/** Raised by every stop: a request that began under an earlier number has nothing more to say. */
let generation = 0;
let choosesVoices = true;
let voiceList: Promise<Voice[]> | null = null;

/**
 * Speaks English in the accent of the locale ("en-US" or "en-GB"). Whatever was being said stops.
 * When the device cannot speak, the error message is shown, unless another request has come since.
 */
export function speakWord(text: string, locale: string, errorMessage: string): void {
  const word = text.trim();
  if (!word) return;
  stopSpeaking();
  const started = generation;
  void pronounce(word, locale, { isLatest: () => generation === started, errorMessage });
}

export function stopSpeaking(): void {
  generation += 1;
  stopSpeech().catch((error) => logger.warn('speak-word', 'stop failed', error));
}

interface Request {
  isLatest: () => boolean;
  errorMessage: string;
}

async function pronounce(word: string, locale: string, { isLatest, errorMessage }: Request): Promise<void> {
  const giveUp = () => {
    if (isLatest()) showErrorToast(errorMessage);
  };
  const speakGenericEnglish = (error: Error) => {
    if (error.message === ENGINE_SILENT) giveUp();
    else if (isLatest()) speakText(word, { language: 'en', rate: RATE, onError: giveUp });
  };

  try {
    const voice = await chooseVoice(locale);
    if (!isLatest()) return;
    speakText(word, {
      language: locale,
      voice,
      rate: RATE,
      onError(error) {
        if (!isLatest()) return;
        if (voice && error.message.includes(VOICE_REFUSED)) {
          choosesVoices = false;
          speakText(word, { language: locale, rate: RATE, onError: speakGenericEnglish });
          return;
        }
        logger.warn('speak-word', 'primary speak failed, retrying with generic English', locale);
        speakGenericEnglish(error);
      },
    });
  } catch (error) {
    logger.warn('speak-word', 'pronunciation failed', error);
    giveUp();
  }
}

async function chooseVoice(locale: string): Promise<string | undefined> {
  if (!choosesVoices) return undefined;
  const [offline, voices] = await Promise.all([isOffline(), getVoices()]);
  return choosesVoices ? pickVoiceForLocale(voices, locale, offline) : undefined;
}

/** The voices that need a network are Google's: here it does matter whether Google can be reached. */
const isOffline = () =>
  getNetworkState().then(
    ({ isConnected, isInternetReachable }) => !isConnected || isInternetReachable === false,
    () => false,
  );

/** Asked for once; an empty or failed list is asked for again by the next request. */
function getVoices(): Promise<Voice[]> {
  voiceList ??= listVoices()
    .catch((error): Voice[] => {
      logger.warn('speak-word', 'failed to list the voices', error);
      return [];
    })
    .then((voices) => {
      if (voices.length === 0) voiceList = null;
      return voices;
    });
  return voiceList;
}

/** The identifier of the voice for a locale such as "en-GB": offline one that needs no network, if there is any. */
export function pickVoiceForLocale(voices: Voice[], locale: string, offline: boolean): string | undefined {
  const ofLocale = voices.filter((voice) => languageTag(voice.language) === languageTag(locale));
  const onDevice = offline ? ofLocale.filter((voice) => !needsNetwork(voice)) : [];
  const candidates = onDevice.length > 0 ? onDevice : ofLocale;
  const enhanced = candidates.find(({ quality }) => String(quality).toLowerCase() === 'enhanced');
  return (enhanced ?? candidates[0])?.identifier;
}

const languageTag = (tag: string) => tag.replace('_', '-').toLowerCase();
const needsNetwork = ({ identifier, name }: Voice) => /network/i.test(`${identifier} ${name ?? ''}`);
