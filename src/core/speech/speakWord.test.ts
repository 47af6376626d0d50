/*
 * Runs speakWord against fakes of the speech engine, the network state and the toasts. Before each
 * test startApp loads all of them anew, so the request counter, the kept voice list and the memory
 * of a refused voice begin afresh. A test speaks through say, plays the engine's part with
 * tellOfUtterance, and then reads what was spoken and which toasts were shown. pickVoiceForLocale
 * depends on its arguments alone, so it is imported directly.
 */
import type { Voice } from '@/platform/speech';
import { pickVoiceForLocale } from './speakWord';

const voice = (identifier: string, language: string, quality = 'Default'): Voice => ({ identifier, language, quality });
/**
 * Underscores and capitals differ on purpose: language tags and qualities have to match all the
 * same. A voice needs the network when its identifier or name contains "network".
 */
const voices = [
  voice('us-network', 'en_US', 'Enhanced'),
  voice('us-1', 'en-US'),
  voice('us-2', 'en-us', 'enhanced'),
  voice('gb-network', 'en-GB'),
  voice('gb-network-best', 'en-GB', 'Enhanced'),
];
const UNAVAILABLE = 'Pronunciation is unavailable right now.';
/**
 * speakWord looks for a part of this message, so the words around that part don't matter.
 */
const VOICE_REFUSED = new Error('Call rejected: java.lang.NullPointerException: getVoices(...) must not be null');

/** A fresh run of the app on a phone with these voices. */
function startApp() {
  // The requires below must come after this reset: only then do speakWord and the test share the
  // same new fakes and the same logger.
  jest.resetModules();
  const { logger }: typeof import('../logger') = require('../logger');
  jest.spyOn(logger, 'warn').mockImplementation(() => undefined);
  const app: typeof import('./speakWord') = require('./speakWord');
  const engine: typeof import('@/platform/fakes/speech') = require('@/platform/speech');
  const network: typeof import('@/platform/fakes/networkState') = require('@/platform/networkState');
  const { toasts }: typeof import('@/platform/fakes/toast') = require('@/platform/toast');
  engine.speech.voices = voices;
  return {
    ...app,
    ...engine,
    ...network,
    toasts,
    said: () => engine.spoken.map(({ text, language, voice: by }) => [text, language, by]),
    // Choosing a voice is asynchronous, so nothing has been spoken yet when speakWord returns; the
    // wait lets it get that far.
    say: async (text: string, locale = 'en-US') => {
      app.speakWord(text, locale, UNAVAILABLE);
      await settled();
    },
  };
}
const settled = () => new Promise(setImmediate);

let app: ReturnType<typeof startApp>;
beforeEach(() => {
  app = startApp();
});

// Offline, en-US is left with us-1 and us-2, and the enhanced us-2 wins though it comes later.
// Both en-GB voices need the network, so offline the choice falls back to all of them rather than
// to none.
it.each([
  ['en-US', false, 'us-network'],
  ['en-US', true, 'us-2'],
  ['en-GB', true, 'gb-network-best'],
  ['en-AU', false, undefined],
])('picks a voice for %s, offline: %p', (locale, offline, expected) => {
  expect(pickVoiceForLocale(voices, locale, offline)).toBe(expected);
});

it('speaks in the accent asked for, and asks for the voices once they are there no more', async () => {
  app.speech.voices = [];
  await app.say(' ship ');
  app.speech.voices = voices;
  app.setNetworkState({ isInternetReachable: false });
  await app.say('ship');
  // Null means that it is not known: only false counts as offline, so the network voice is chosen
  // again.
  app.setNetworkState({ isInternetReachable: null });
  await app.say('ship');
  expect(app.said()).toEqual([
    ['ship', 'en-US', undefined],
    ['ship', 'en-US', 'us-2'],
    ['ship', 'en-US', 'us-network'],
  ]);
  expect(app.spoken[0]).toMatchObject({ id: 'noka-pronunciation-1', rate: 0.95 });
  // The empty list of the first request is not kept, so the second asks again; the third uses the
  // list that the second got.
  expect(app.speech.voiceRequests).toBe(2);

  const { stops } = app.speech;
  // Blank text returns before anything is stopped, so the number of stops stays as it was.
  await app.say('   ');
  expect([app.spoken.length, app.speech.stops]).toEqual([3, stops]);
});

it('lets only the latest request speak or complain', async () => {
  // Not awaited: it is still choosing its voice when "sheep" raises the generation, and so it
  // never speaks.
  app.speakWord('ship', 'en-US', UNAVAILABLE);
  await app.say('sheep');
  expect(app.said()).toEqual([['sheep', 'en-US', 'us-network']]);

  const [earlier] = app.spoken;
  await app.say('shape');
  // "shape" has come since, so this error leads neither to another try in generic English nor to a
  // toast. A plain stop, as below, has the same effect.
  app.tellOfUtterance(earlier?.id ?? '', 'error');
  app.stopSpeaking();
  app.tellOfUtterance(app.spoken[1]?.id ?? '', 'error');
  app.speakWord('sharp', 'en-US', UNAVAILABLE);
  app.stopSpeaking();
  await settled();
  expect(app.spoken).toHaveLength(2);
  expect(app.toasts).toEqual([]);
});

it('goes on without choosing voices once the engine has refused one', async () => {
  app.speech.refuse = (utterance) => (utterance.voice ? VOICE_REFUSED : null);
  await app.say('ship');
  await app.say('sheep', 'en-GB');
  expect(app.said()).toEqual([
    ['ship', 'en-US', 'us-network'],
    ['ship', 'en-US', undefined],
    ['sheep', 'en-GB', undefined],
  ]);
  // After the first refusal chooseVoice returns before it asks for the list, and "sheep" goes out
  // without a voice at once.
  expect(app.speech.voiceRequests).toBe(1);
  expect(app.toasts).toEqual([]);
});

it('falls back to generic English, and says once that nothing can be heard', async () => {
  // A list that fails counts as an empty one: the word is still spoken in the locale, only without
  // a chosen voice.
  app.speech.voicesFailure = new Error('The speech engine does not start');
  await app.say('ship');
  app.tellOfUtterance('noka-pronunciation-1', 'error');
  expect(app.said()).toEqual([
    ['ship', 'en-US', undefined],
    ['ship', 'en', undefined],
  ]);
  // News of the first utterance comes too late to matter, and the second failing twice may show
  // only one toast.
  app.tellOfUtterance('noka-pronunciation-1', 'done');
  app.tellOfUtterance('noka-pronunciation-2', 'error');
  app.tellOfUtterance('noka-pronunciation-2', 'error');
  await settled();
  expect(app.toasts.map(({ title }) => title)).toEqual([UNAVAILABLE]);
});

it('says soon that there is no voice when the engine takes the words and is silent', async () => {
  // Silence is not answered with generic English: speakWord gives up at once, as the same engine
  // would be silent again.
  app.speech.isSilent = true;
  jest.useFakeTimers();
  const notices = async (ms: number) => {
    await jest.advanceTimersByTimeAsync(ms);
    return app.toasts.length;
  };
  app.speakWord('ship', 'en-US', UNAVAILABLE);
  expect(await notices(3_000)).toBe(0);
  // A repeated request does not put the notice off for long: it is there at most 5,000 ms after
  // the first request. Once the engine was found silent, the next notice takes no more than 1,000
  // ms.
  app.speakWord('ship', 'en-US', UNAVAILABLE);
  expect(await notices(2_000)).toBe(1);
  app.speakWord('ship', 'en-US', UNAVAILABLE);
  expect(await notices(1_000)).toBe(2);

  app.speech.isSilent = false;
  app.speakWord('ship', 'en-US', UNAVAILABLE);
  expect(await notices(60_000)).toBe(2);
  jest.useRealTimers();
});

it('is patient again with an engine that was only slow', async () => {
  app.speech.isSilent = true;
  jest.useFakeTimers();
  app.speakWord('ship', 'en-US', UNAVAILABLE);
  await jest.advanceTimersByTimeAsync(6_000);
  // The engine starts after the notice was shown. That proves it slow, not dead, so the next
  // request may again be silent for 4,000 ms without a toast.
  app.tellOfUtterance('noka-pronunciation-1', 'started');
  expect(app.toasts).toHaveLength(1);

  app.speakWord('sheep', 'en-US', UNAVAILABLE);
  await jest.advanceTimersByTimeAsync(4_000);
  app.tellOfUtterance('noka-pronunciation-2', 'started');
  await jest.advanceTimersByTimeAsync(60_000);
  expect(app.toasts).toHaveLength(1);
  jest.useRealTimers();
});
