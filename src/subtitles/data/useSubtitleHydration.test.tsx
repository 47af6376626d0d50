/*
 * Runs the hydration hook against a local HTTP server, an in-memory database and the actual player
 * store. The helper `open` renders the hook and records one entry per render, so a test can wait
 * for the last state and also look back at those in between. Within a test, every player shares
 * one database, which is how a second one finds the lines that the first one stored.
 */
import { renderHook, waitFor } from '@testing-library/react-native';
import { startHttpServer, type TestServer } from '@tests/httpServer';
import type { Db } from '@/platform/databaseTypes';
import { memoryDb } from '@/platform/fakes/database';
import { forgetFiles } from '@/platform/fakes/files';
import '@/shell/i18n/appI18n';
import { usePortraitPlayerStore } from './portraitPlayerStore';
import { initSubtitleCacheSchema } from './subtitleCache';
import { useSubtitleHydration } from './useSubtitleHydration';

let server: TestServer;
let db: Db;
beforeAll(async () => {
  server = await startHttpServer();
});
beforeEach(async () => {
  server.received.length = 0;
  db = memoryDb();
  await initSubtitleCacheSchema(db);
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
});
afterEach(() => {
  forgetFiles();
  usePortraitPlayerStore.getState().clearSession();
});
afterAll(() => server.stop());

const track = (text: string) => ({ body: { cues: [{ startMs: 0, endMs: 1, text }] } });

/** Opens the player on a track and writes down each status with the lines it shows, "ready: hello". */
function open(first: { subtitleTrackKey: string; enabled?: boolean }) {
  const seen: string[] = [];
  const { rerender, unmount } = renderHook(
    (props: typeof first) => {
      const fileUrl = `${server.url}/${props.subtitleTrackKey}`;
      const { cues, initSession } = usePortraitPlayerStore();
      const fixed = { db, videoId: 'film', fileUrl, initSession, subtitleIdleMessage: 'idle' };
      const { subtitleStatus } = useSubtitleHydration({ enabled: true, ...fixed, ...props });
      // A line that reaches the store without its token visuals reads "unmarked", so each expected
      // text also proves that they were filled on the way.
      const lines = cues.map(({ text, tokenVisualsCache }) => (tokenVisualsCache ? text : 'unmarked'));
      seen.push(`${subtitleStatus}: ${lines.join() || 'none'}`);
    },
    { initialProps: first },
  );
  return { seen, rerender, unmount, reaches: (last: string) => waitFor(() => expect(seen.at(-1)).toBe(last)) };
}

it('shows the lines of the device first, then those of the network', async () => {
  server.answer = () => track('old');
  const first = open({ subtitleTrackKey: 'en' });
  await first.reaches('ready: old');
  expect(first.seen[0]).toBe('idle: none');
  expect(first.seen).toContain('downloading: none');
  first.unmount();

  // The delay leaves time to see the stored lines as the last entry before the new ones replace
  // them.
  server.answer = () => ({ ...track('new'), delayMs: 100 });
  const second = open({ subtitleTrackKey: 'en' });
  await second.reaches('ready: old');
  await second.reaches('ready: new');
});

it('keeps the lines of the device when the network fails, and says so when there are none', async () => {
  server.answer = () => track('kept');
  await open({ subtitleTrackKey: 'en' }).reaches('ready: kept');

  server.answer = () => ({ body: 'no lines' });
  const again = open({ subtitleTrackKey: 'en' });
  // The stored lines are shown before the download fails, so waiting for them would prove nothing.
  // The pause lets the bad answer arrive first.
  await new Promise((done) => setTimeout(done, 200));
  expect(server.received).toHaveLength(2);
  expect(again.seen.at(-1)).toBe('ready: kept');

  server.answer = () => ({ status: 404 });
  await open({ subtitleTrackKey: 'fr' }).reaches('failed: none');
});

it('leaves the old track on screen until the new one is there, whichever answers first', async () => {
  server.answer = ({ path }) => ({ ...track(path), delayMs: path === '/slow' ? 150 : 0 });
  const player = open({ subtitleTrackKey: 'en' });
  await player.reaches('ready: /en');
  player.rerender({ subtitleTrackKey: 'slow' });
  await player.reaches('downloading: /en');
  player.rerender({ subtitleTrackKey: 'fr' });
  await player.reaches('ready: /fr');
  // Outlasts the 150 ms of the slow track: if its late answer still counted, it would be the last
  // entry by now.
  await new Promise((done) => setTimeout(done, 200));
  expect(player.seen.at(-1)).toBe('ready: /fr');

  // No track is wanted now, so the lines are emptied at once.
  player.rerender({ subtitleTrackKey: 'off' });
  await player.reaches('ready: none');
});
