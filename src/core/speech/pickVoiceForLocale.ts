import type { Voice } from '@/platform/speech';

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
