/*
 * Checks which stretch of which stream a card replays, and how often the network is asked for it.
 * Video details and subtitles are mocked, while stored lines pass through a real table in an
 * in-memory database. The module under test keeps its answers, video details and the films it has
 * asked for between tests. Tests that count requests or let them fail therefore use a film id of
 * their own, and cards get a new id unless a test fixes one.
 */
import { getApiV1VideosIdDetails } from '@/api/catalog';
import { logger } from '@/core/logger';
import type { Db } from '@/platform/databaseTypes';
import { memoryDb } from '@/platform/fakes/database';
import { loadSubtitleCuesForVideo } from '@/subtitles/data/loadSubtitles';
import type { LeitnerWordRow } from '../model/leitnerWord';
import { ONBOARDING_BUNDLED_CLIP_TIMELINE } from '../model/onboardingClip';
import { resolveSceneClip } from './resolveSceneClip';
import { storeSceneLine } from './sceneLines';

jest.mock('@/api/catalog', () => ({ getApiV1VideosIdDetails: jest.fn() }));
jest.mock('@/subtitles/data/loadSubtitles', () => ({ loadSubtitleCuesForVideo: jest.fn() }));

const details = jest.mocked(getApiV1VideosIdDetails);
const subtitles = jest.mocked(loadSubtitleCuesForVideo);
const stream = 'https://films.example/a.m3u8';
/**
 * Seconds 20 to 22 become a clip from 18 to 23: two seconds of lead-in and one of tail.
 */
const line = { startMs: 20_000, endMs: 22_000, text: 'It is a piece of cake.', textFa: 'مثل آب خوردن است.' };
let db: Db;
/**
 * Answers are kept by card id, stream, video and second, so a repeated id could bring back the
 * clip of an earlier case.
 */
let cards = 0;

// One database serves all tests, because sceneLines remembers for the whole module that its table
// was created. A second database would never get that table.
beforeAll(() => {
  db = memoryDb();
});
afterAll(() => db.closeAsync());
beforeEach(() => {
  jest.spyOn(logger, 'warn').mockImplementation();
  // mockReset also drops one-time answers that an earlier test left unused. The English track
  // stands second: it is picked by language, and the first track serves only when none is English.
  details.mockReset().mockResolvedValue({
    data: {
      video: { hlsUrl: stream, processingStatus: 'ready', title: { en: ' Cake ' } },
      subtitles: [
        { id: 'fa', language: 'fa', fileUrl: 'fa.json' },
        { id: 'en', language: 'en', fileUrl: 'en.json' },
      ],
    },
  } as never);
  subtitles.mockReset().mockResolvedValue([line] as never);
});

/**
 * Fields are null unless a case sets them, and the card is spread last so that a test can fix the
 * id.
 */
const clipOf = (card: Partial<LeitnerWordRow>) =>
  resolveSceneClip(db, {
    id: `card ${++cards}`,
    word: 'cake',
    video_id: null,
    video_timestamp: null,
    context_sentence: null,
    hls_url: null,
    start_time: null,
    end_time: null,
    ...card,
  } as LeitnerWordRow);

// A saved range of up to 15 seconds gets margins: 1 to 11 would start at -1, is held at 0, and
// ends at 12. The range from 10 to 30 lasts 20 seconds and stays as it is. Without a line, second
// 2 gives four seconds to each side, again held at 0, so 0 to 6. A card of the learner's own film
// gives null before its stream is looked at.
it.each<[string, Partial<LeitnerWordRow>, object | null]>([
  [
    'its own short clip with room around it',
    { hls_url: stream, start_time: 1, end_time: 11 },
    { clipStart: 0, clipEnd: 12, source: 'saved' },
  ],
  [
    'its own long clip as it is',
    { hls_url: stream, start_time: 10, end_time: 30 },
    { clipStart: 10, clipEnd: 30, source: 'saved' },
  ],
  [
    'the line around its second',
    { video_id: 'film-a', video_timestamp: 21 },
    { clipStart: 18, clipEnd: 23, source: 'line', title: 'Cake', lineTextFa: line.textFa },
  ],
  [
    'a window where no line is near',
    { video_id: 'film-a', video_timestamp: 2 },
    { clipStart: 0, clipEnd: 6, source: 'window' },
  ],
  ['nothing without a second', { video_id: 'film-a' }, null],
  [
    'nothing from a film of the learner',
    { hls_url: stream, start_time: 1, end_time: 11, local_media_key: 'own' },
    null,
  ],
])('plays %s', async (_what, card, clip) => {
  const resolved = await clipOf(card);
  if (clip) expect(resolved).toMatchObject({ hlsUrl: stream, ...clip });
  else expect(resolved).toBeNull();
});

it('plays the line that was stored with the card, also offline when the card has its own stream', async () => {
  details.mockRejectedValue(new Error('offline'));
  await storeSceneLine(db, 'stored', { ...line, startMs: 30_000, endMs: 31_000 });
  // Ignored, since a line must end after it starts. Were it stored, it would replace the good
  // line, as there is one row for each card.
  await storeSceneLine(db, 'stored', { startMs: 5, endMs: 5 });
  // The stored line at 30 to 31 seconds wins over second 3 and plays from 28 to 32. With both a
  // line and a stream at hand no details are requested, hence the null title.
  const card = { id: 'stored', video_id: 'film-b', video_timestamp: 3, hls_url: stream };
  expect(await clipOf(card)).toMatchObject({
    clipStart: 28,
    clipEnd: 32,
    lineText: line.text,
    title: null,
    source: 'line',
  });
  expect(details).not.toHaveBeenCalled();
});

describe('in the film that the clip of the first run is cut from', () => {
  const { videoId } = ONBOARDING_BUNDLED_CLIP_TIMELINE;
  const opening = { startMs: 13_343, endMs: 17_803, text: 'The third tray of bread.' };
  const inClip = { startMs: 458_000, endMs: 460_000, text: 'You remembered my bread.' };
  // Runs after the outer beforeEach and so replaces its subtitle answer.
  beforeEach(() => void subtitles.mockResolvedValue([opening, inClip] as never));

  it('replays a stored line whole: from the film, or from the clip', async () => {
    await storeSceneLine(db, 'opening', opening);
    expect(await clipOf({ id: 'opening', video_id: videoId })).toMatchObject({ clipStart: 11.343, clipEnd: 18.803 });
    // These times count from the start of the clip: 8.5 is second 456 of the film and 11 is 458.5,
    // which the margins widen to 454 and 459.5. The opening line above keeps its film time.
    await storeSceneLine(db, 'in clip', { startMs: 8_500, endMs: 11_000 });
    expect(await clipOf({ id: 'in clip', video_id: videoId })).toMatchObject({ clipStart: 454, clipEnd: 459.5 });
  });

  it.each([
    ['its opening', opening.text, 11.343],
    ['the clip', null, 456],
  ])('finds a word that another phone saved from %s', async (_where, context_sentence, clipStart) => {
    // Second 13 can mean the film or the clip, and "bread" is said in both lines. Only a sentence
    // equal to the film's own line at that second selects the opening; without one the second is
    // taken as clip time, and 458 less the lead-in gives 456.
    const card = { video_id: videoId, video_timestamp: 13, word: 'bread', context_sentence };
    expect(await clipOf(card)).toMatchObject({ clipStart, source: 'line' });
  });
});

it('asks again after a moment offline, and never again once it knows', async () => {
  const card = { id: 'asked', video_id: 'film-c', video_timestamp: 21 };
  details.mockRejectedValueOnce(new Error('offline'));
  subtitles.mockRejectedValueOnce(new Error('offline'));
  // Without details there is no stream, so the answer is null and is not kept. The next try gets
  // details but no subtitles and falls back to the window, again not kept. The third is final, and
  // both callers receive the same object. That makes two requests of each kind, as the details
  // were kept from the second try.
  expect(await clipOf(card)).toBeNull();
  expect(await clipOf(card)).toMatchObject({ source: 'window' });
  const [one, other] = await Promise.all([clipOf(card), clipOf(card)]);
  expect(one).toMatchObject({ source: 'line' });
  expect(other).toBe(one);
  expect([details.mock.calls.length, subtitles.mock.calls.length]).toEqual([2, 2]);
});

it('asks once for the lines of a film from which several cards come, and later finds them on the device', async () => {
  // The delay keeps the first request open until all three cards, which read the database first,
  // have come to ask for lines.
  subtitles.mockImplementation(() => new Promise((resolve) => setTimeout(() => resolve([line] as never), 50)));
  const cards = [1, 2, 3].map(() => ({ video_id: 'film-d', video_timestamp: 21 }));
  expect((await Promise.all(cards.map(clipOf))).map((clip) => clip?.source)).toEqual(['line', 'line', 'line']);
  expect(subtitles).toHaveBeenCalledTimes(1);
  // This card has a new id, so its clip is worked out anew and lines are loaded again, now without
  // renewing them.
  await clipOf(cards[0]!);
  expect(subtitles.mock.calls.map(([{ renews }]) => renews)).toEqual([true, false]);
});

it('finds the scenes of a film although its lines were once asked for in a tunnel, and no answer came', async () => {
  const limit = new AbortController();
  jest.spyOn(AbortSignal, 'timeout').mockReturnValueOnce(limit.signal);
  const hanging = new Promise<never>((_, reject) => limit.signal.addEventListener('abort', reject));
  // A request that is not given the time limit's signal would never settle, and the test would
  // hang.
  subtitles.mockImplementationOnce(({ signal }) => (signal === limit.signal ? hanging : new Promise(() => undefined)));
  const card = { video_id: 'film-e', video_timestamp: 21 };
  const inTunnel = clipOf(card);
  // The database and the details come before the subtitles, so the abort has to wait until the
  // request is really out.
  while (subtitles.mock.calls.length === 0) await new Promise(setImmediate);
  limit.abort();
  expect(await inTunnel).toMatchObject({ source: 'window' });
  // A new card of the same film: it finds its line only if the aborted request no longer stands as
  // the one to wait for.
  expect(await clipOf(card)).toMatchObject({ source: 'line' });
});
