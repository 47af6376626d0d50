// First: it replaces modules that the router would load for real.
import { act, renderRouter } from 'expo-router/testing-library';
import { router, Stack, useLocalSearchParams } from 'expo-router';
import { UserDatabaseContext } from '@/core/userDatabase';
import { memoryDb } from '@/platform/fakes/database';
import { forgetFiles } from '@/platform/fakes/files';
import '@/shell/i18n/appI18n';
import { usePortraitPlayerStore } from '@/subtitles/data/portraitPlayerStore';
import { initSubtitleCacheSchema } from '@/subtitles/data/subtitleCache';
import { playerHref } from '../model/playerHref';
import { useFilmSubtitles } from './filmSubtitles';

afterAll(forgetFiles);

/** Each film has one track, and the network answers when the test says so. */
const answers = new Map<string, () => void>();
/**
 * Lets the held request of one film finish inside act, so React works through the updates that
 * follow before the test goes on. A film that has asked for nothing yet has no entry, and then
 * nothing happens.
 */
const answer = (film: string) => act(async () => answers.get(film)?.());

/**
 * The track and its array are new at each render. The hook copes because it compares ids and
 * languages, not identity.
 */
function Film() {
  const { videoId: id } = useLocalSearchParams<{ videoId: string }>();
  const track = { id, language: 'en', fileUrl: `https://lines.example/${id}` };
  useFilmSubtitles({ videoId: id, tracks: [track], ownCues: undefined });
  return null;
}

it('shows the lines of the film in front, and those of the one behind when that comes back', async () => {
  jest.spyOn(globalThis, 'fetch').mockImplementation((address) => {
    // The last part of the address is the film's id, so the single line of each film names it.
    const film = String(address).split('/').at(-1)!;
    const body = JSON.stringify({ cues: [{ startMs: 0, endMs: 1, text: film }] });
    return new Promise((resolve) => answers.set(film, () => resolve(new Response(body))));
  });
  const db = memoryDb();
  await initSubtitleCacheSchema(db);
  renderRouter(
    {
      _layout: () => (
        <UserDatabaseContext value={db}>
          <Stack />
        </UserDatabaseContext>
      ),
      index: () => null,
      'media/player/[videoId]': Film,
    },
    { initialUrl: '/' },
  );
  const go = (move: () => void) => act(async () => (move(), await jest.advanceTimersByTimeAsync(100)));
  const lines = () => usePortraitPlayerStore.getState().cues.map(({ text }) => text);

  await go(() => router.push(playerHref('tea', 'home')));
  await go(() => router.push(playerHref('cake', 'series')));
  await answer('cake');
  expect(lines()).toEqual(['cake']);
  // The film behind keeps its cues in its own state and, without focus, leaves the shared store
  // alone.
  await answer('tea');
  expect(lines()).toEqual(['cake']);
  // Focus makes the effect put the kept cues in the store. The closing film clears the store only
  // while its own array is there, so it cannot wipe these.
  await go(() => router.back());
  expect(lines()).toEqual(['tea']);
  await go(() => router.back());
  expect(lines()).toEqual([]);
});
