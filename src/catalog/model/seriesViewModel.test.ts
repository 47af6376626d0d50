/*
 * Feeds small backend replies through the series builder and checks order, field spellings, which
 * episodes can be played and which one Play starts. Most cases go through one helper that wraps
 * seasons in a fixed series.
 */
import type { MobileEpisode } from '@/api/shapes/catalog';
import {
  buildSeriesViewModelFromMobile,
  episodeIsAccessibleForPlayback,
  getLatestPlayableEpisodeIdFromSeriesViewModel,
} from './seriesViewModel';

const READY = { status: 'PUBLISHED', hlsUrl: 'films/x.m3u8', processingStatus: 'ready' } as const;

/**
 * The locale is 'fa' but the Persian title is blank, so the title has to fall back to the English
 * one.
 */
const seriesOf = (...seasons: [number | null, MobileEpisode[]][]) =>
  buildSeriesViewModelFromMobile(
    {
      series: { id: 's', title: { en: 'Harbour', fa: ' ' }, poster_url: 'p.webp', formatType: 'youtube_playlist' },
      seasons: seasons.map(([season_number, episodes]) => ({ season_number, episodes })),
    },
    'fa',
  );

it('puts seasons and episodes in order, those without a number last and first, and leaves the reply alone', () => {
  const seasons = [2, null, 1].map((season_number) => ({
    season_number,
    episodes: [3, undefined, 1].map((episode_number) => ({ id: `${season_number}.${episode_number}`, episode_number })),
  }));
  // Array sort works in place; the builder sorts copies, and this snapshot would reveal a reply
  // that got reordered.
  const copy = structuredClone(seasons);
  const model = buildSeriesViewModelFromMobile({ series: { id: 's' }, seasons }, 'en');
  // The ids carry the numbers of the reply. A null season sorts as Infinity, thus last, yet is
  // reported as 0; an episode without a number sorts as 0, thus first.
  expect(model.seasons.map(({ seasonNumber, episodes }) => [seasonNumber, episodes.map(({ id }) => id)])).toEqual([
    [1, ['1.undefined', '1.1', '1.3']],
    [2, ['2.undefined', '2.1', '2.3']],
    [0, ['null.undefined', 'null.1', 'null.3']],
  ]);
  expect(seasons).toEqual(copy);
});

it('reads titles, pictures and format however the backend spells them', () => {
  expect(seriesOf()).toMatchObject({
    title: 'Harbour',
    posterUrl: 'p.webp',
    backdropUrl: 'p.webp',
    formatType: 'playlist',
  });
});

// The stream is judged only if the row mentions one. A bare id passes; the mere presence of
// hls_url, even as null, counts as a mention and then fails for want of a stream.
it.each<[string, MobileEpisode, boolean]>([
  ['says nothing about its stream', { id: 'e' }, true],
  ['is ready', { id: 'e', ...READY }, true],
  ['comes soon', { id: 'e', isComingSoon: true }, false],
  ['is published without a stream', { id: 'e', status: 'PUBLISHED' }, false],
  ['has an empty stream field', { id: 'e', hls_url: null }, false],
  ['is still processed', { id: 'e', ...READY, processingStatus: 'processing' }, false],
  ['has only the folder of its upload', { id: 'e', ...READY, hlsUrl: 'HTTPS://MEDIA.noka.example/upload/?x=1' }, false],
  ['has a file in that folder', { id: 'e', ...READY, hlsUrl: 'https://media.noka.example/upload/x.m3u8' }, true],
])('knows whether an episode can be played that %s', (_, row, isPlayable) => {
  const episode = seriesOf([1, [row]]).seasons[0]!.episodes[0]!;
  expect(episodeIsAccessibleForPlayback(episode)).toBe(isPlayable);
});

it('starts the latest episode that can be played; an unnumbered season counts only where no other has one', () => {
  const extra: MobileEpisode = { id: 'extra', episode_number: 9 };
  const latest = (...seasons: Parameters<typeof seriesOf>) =>
    getLatestPlayableEpisodeIdFromSeriesViewModel(seriesOf(...seasons));
  const soon = { id: 'soon', episode_number: 1, isComingSoon: true };
  // Season 2 drops out, having nothing to play. The unnumbered season counts as 0 and loses to
  // season 1, where 10 beats 9 although it comes first in the reply.
  expect(
    latest(
      [2, [soon]],
      [
        1,
        [
          { id: 'b', episode_number: 10 },
          { id: 'a', episode_number: 9 },
        ],
      ],
      [null, [extra]],
    ),
  ).toBe('b');
  expect(latest([1, [soon]], [null, [extra]])).toBe('extra');
  expect(latest([1, [soon]])).toBeNull();
});
