/*
 * Runs the subtitle loader and the learning items cache against a local HTTP server, an in-memory
 * database and fake files. Each test sets `server.answer`, loads the same track through `load`,
 * and compares the texts or looks into the storage afterwards. The server is shared by all tests,
 * while the database is made anew and the log of requests emptied before each one. What a load
 * returns depends on what earlier loads in the same test have stored, so the order of the steps
 * matters.
 */
import { waitFor } from '@testing-library/react-native';
import { startHttpServer, type TestServer } from '@tests/httpServer';
import { phoneFetch } from '@tests/phoneFetch';
import type { Db } from '@/platform/databaseTypes';
import { memoryDb } from '@/platform/fakes/database';
import { documents, forgetFiles, getCacheFolder, listFolder } from '@/platform/fakes/files';
import {
  hasAllLearningItemsFileCache,
  readLearningItemsFileCache,
  writeAllLearningItemsFileCache,
} from './learningItemsCache';
import { loadSubtitleCuesForVideo } from './loadSubtitles';
import { initSubtitleCacheSchema, resolveCachedSubtitleBody } from './subtitleCache';

const payload = (text: string) => ({ body: { cues: [{ startMs: 0, endMs: 1, text }], cachedFile: 'file:///x' } });
const vtt = { headers: { 'Content-Type': 'text/vtt' }, body: 'WEBVTT\n\n00:01.000 --> 00:02.000\nfrom vtt' };
const offline = { fault: 'drop' } as const;

let server: TestServer;
let db: Db;
beforeAll(async () => {
  globalThis.fetch = phoneFetch;
  server = await startHttpServer();
});
beforeEach(async () => {
  db = memoryDb();
  await initSubtitleCacheSchema(db);
  // The number of requests so far picks the status in a test below, so counting has to start at
  // zero.
  server.received.length = 0;
});
// Every test uses the same film and mostly the same track key, so files left behind would answer
// the next test's first load.
afterEach(forgetFiles);
afterAll(() => server.stop());

/**
 * The slash and the colon can't stand in a folder name as they are: the files are expected under
 * `film_1_a`.
 */
const VIDEO = 'film/1:a';
/**
 * Another `file` changes only the address: the track is still kept under the key `en`.
 */
async function load({ file = 'track', ...options }: { file?: string; forceNetwork?: boolean; renews?: boolean } = {}) {
  const request = { db, videoId: VIDEO, subtitleTrackKey: 'en', fileUrl: `${server.url}/${file}`, ...options };
  return (await loadSubtitleCuesForVideo(request)).map(({ text }) => text);
}

describe.each([
  ['in files', true],
  ['in the user database alone', false],
])('with tracks kept %s', (_where, hasFiles) => {
  // Jest runs this after the outer `beforeEach`, and before the first load of the test.
  beforeEach(() => {
    documents.areAvailable = hasFiles;
  });

  it.each([
    ['payload', payload('payload')],
    ['WebVTT file', vtt],
  ])('shows a %s again without the network', async (_kind, answer) => {
    server.answer = () => answer;
    const texts = await load();
    // From here on only the device can supply the lines. The renewal in the background fails as
    // well, and the loader has to swallow that.
    server.answer = () => offline;
    expect(await load()).toEqual(texts);
    expect(texts).toHaveLength(1);
  });

  it('shows at once what it has, and what is new the next time', async () => {
    server.answer = () => payload('old');
    await load();
    server.answer = () => payload('new');
    expect(await load()).toEqual(['old']);
    // The loader doesn't wait for the renewal, so the test polls until the new body is stored.
    // Without this the third load could still find the old one.
    await waitFor(async () => expect(await resolveCachedSubtitleBody(db, VIDEO, 'en')).toContain('new'));
    expect(await load()).toEqual(['new']);
  });
});

it('asks the network when told so, or when what it has holds no line', async () => {
  server.answer = () => payload('old');
  await load();
  server.answer = () => payload('new');
  expect(await load({ forceNetwork: true })).toEqual(['new']);

  forgetFiles();
  // With the files gone and the JSON in the table cut short, no line can be read, and the loader
  // has to download although something is stored.
  await db.runAsync('UPDATE video_subtitle_cache SET payload_json = ?', ['{"rawVtt":"half a fi']);
  server.answer = () => payload('third');
  expect(await load()).toEqual(['third']);
});

// A 503 is asked again once, as a download has two tries by default. A 404 is final, so the 200
// behind it is never reached.
it.each([
  [[503, 200], 'from vtt'],
  [[503, 503], 'Subtitle download failed: 503'],
  [[404, 200], 'Subtitle download failed: 404'],
])('after the answers %j it gives "%s"', async (statuses, outcome) => {
  server.answer = () => ({ ...vtt, status: statuses[server.received.length - 1] });
  // An error becomes a list with its message, so that lines and failures are compared in the same
  // way.
  expect(await load().catch((error: Error) => [error.message])).toEqual([outcome]);
  expect(server.received[0]?.headers).not.toHaveProperty('x-app-channel');
});

it('keeps nothing of an answer without lines', async () => {
  // The answer counts as a success by its status; only the lack of lines keeps it out of the
  // cache.
  server.answer = () => ({ body: '<html>Please sign in to this network</html>' });
  await expect(load()).rejects.toThrow('No valid subtitle cues in downloaded payload.');
  expect(await resolveCachedSubtitleBody(db, VIDEO, 'en')).toBeNull();
});

const headers = { 'Content-Type': 'text/vtt' };
const lines = Array.from({ length: 9 }, (_, second) => `00:0${second}.000 --> 00:0${second}.900\nline ${second}`);
const body = `WEBVTT\n\n${lines.join('\n\n')}`;
const isPacked = ({ headers: asked }: { headers: Record<string, unknown> }) =>
  String(asked['accept-encoding']).includes('gzip');

it('takes no room for a track on a device that has too little for it, neither in files nor beside the cards', async () => {
  documents.areFull = true;
  server.answer = () => ({ headers, body });
  // Failing to store the track must not cost the learner its nine lines.
  expect(await load()).toHaveLength(9);
  expect(listFolder(`${getCacheFolder()}noka/subtitles/film_1_a/`)).toEqual([]);
  expect(await db.getAllAsync('SELECT * FROM video_subtitle_cache', [])).toEqual([]);
});

it.each([
  ['WebVTT file', 'track', body, false],
  ['payload, which comes packed,', 'track.json?v=2', JSON.stringify(payload('a long line of a film').body), true],
])('keeps nothing of a %s that breaks off', async (_kind, file, whole, comesPacked) => {
  // An answer that may be packed comes without the length by which a phone notices that its end is missing.
  server.answer = (request) => ({
    headers: { ...(!isPacked(request) && { 'Content-Length': String(whole.length) }) },
    body: whole,
    fault: 'breakOff',
  });
  await expect(load({ file })).rejects.toThrow();
  expect(await resolveCachedSubtitleBody(db, VIDEO, 'en')).toBeNull();
  // The same body without the fault gives lines, so it was the break alone that made the first
  // load fail.
  server.answer = () => ({ body: whole });
  expect((await load({ file })).length).toBeGreaterThan(0);
  // Both loads must have asked alike: packed for JSON, where `?v=2` doesn't hide the ending, and
  // unpacked for WebVTT.
  expect(new Set(server.received.map(isPacked))).toEqual(new Set([comesPacked]));
});

it('takes over the table of older versions, whose tracks nobody can name', async () => {
  db = memoryDb();
  await db.execAsync(`
    CREATE TABLE video_subtitle_cache (video_id TEXT PRIMARY KEY, payload_json TEXT NOT NULL, updated_at TEXT NOT NULL);
    INSERT INTO video_subtitle_cache VALUES ('${VIDEO}', 'WEBVTT', '2024-01-01');
  `);
  await initSubtitleCacheSchema(db);
  // The second run meets a table that is already converted, and must leave it as it is.
  await initSubtitleCacheSchema(db);
  server.answer = () => vtt;
  expect(await load()).toEqual(['from vtt']);
  // The old row neither answers for `en` nor gives way to it, which needs a key of film and track
  // together.
  expect(await db.getAllAsync('SELECT subtitle_track_key FROM video_subtitle_cache ORDER BY 1', [])).toEqual([
    { subtitle_track_key: '' },
    { subtitle_track_key: 'en' },
  ]);
});

it('keeps what can be learned from a film, all four kinds or none', async () => {
  // Three kinds are empty on purpose: they are written as empty lists, and count as present.
  const items = { target_vocab: [{ id: 'a' }], phrasal_verb: [], idiom: [], collocation: [] };
  expect(hasAllLearningItemsFileCache(VIDEO)).toBe(false);
  await writeAllLearningItemsFileCache(VIDEO, items);
  expect(hasAllLearningItemsFileCache(VIDEO)).toBe(true);
  expect(await readLearningItemsFileCache(VIDEO, 'target_vocab')).toEqual(items.target_vocab);
  // Null means never extracted, unlike an empty list, which means that nothing was found.
  expect(await readLearningItemsFileCache('another', 'idiom')).toBeNull();

  documents.areAvailable = false;
  expect(hasAllLearningItemsFileCache(VIDEO)).toBe(false);
  await expect(writeAllLearningItemsFileCache(VIDEO, items)).rejects.toThrow();
});
