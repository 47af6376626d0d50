import type { ContentGenre } from '@/api/model/contentGenre';
import type { SeriesFormat } from '@/api/model/seriesFormat';
import type { VideoAgeRating } from '@/api/model/videoAgeRating';
import type { VideoProcessingStatus } from '@/api/model/videoProcessingStatus';
import type { VideoStatus } from '@/api/model/videoStatus';
import catalog from '../media/catalog.json';
import extras from './extras.json';
import { uuidFor } from './ids';

export type BilingualText = { en: string; fa: string };

/** What films and series have in common. Files are keys of the object store. */
export interface Title {
  id: string;
  title: BilingualText;
  description: BilingualText;
  level: string;
  genres: ContentGenre[];
  releaseYear: number;
  ageRating: VideoAgeRating;
  /** 0: not known. */
  durationSeconds: number;
  posterUrl: string;
  backdropUrl: string;
  isComingSoon: boolean;
  status: VideoStatus;
}

/** Whatever can be played: a film, an episode, a song, a tutorial. */
export interface Video extends Title {
  contentType: 'MOVIE' | 'EPISODE' | 'MUSIC_VIDEO' | 'TUTORIAL';
  /** Null while there is no stream. */
  hlsUrl: string | null;
  processingStatus: VideoProcessingStatus;
  /** The lines with their phrases, and the plain ones for other players. */
  subtitles: { cues: string; vtt: string } | null;
  seriesId: string | null;
  seasonNumber: number | null;
  episodeNumber: number | null;
}

export interface Series extends Title {
  format: SeriesFormat;
  /** Extras stand in a season without a number. */
  seasons: { number: number | null; episodes: Video[] }[];
}

type Entry = Omit<(typeof catalog.titles)[number], 'seasons' | 'files'> & {
  files: { poster: string; backdrop: string; stream?: string; subtitles?: string; vtt?: string };
  seasons?: { season: number; episodes: EpisodeEntry[] }[];
};
type EpisodeEntry = Entry & { series: string; season: number; episode: number };

const CONTENT_TYPES: Record<string, Video['contentType']> = {
  movie: 'MOVIE',
  episode: 'EPISODE',
  music_video: 'MUSIC_VIDEO',
  tutorial: 'TUTORIAL',
};

const AGE_RATINGS: Record<string, VideoAgeRating> = { '3+': 'G', '7+': 'PG', '12+': 'PG-13' };

/** The genres that the app knows; a title's others are left out. */
const GENRES: Record<string, ContentGenre> = {
  adventure: 'Adventure',
  comedy: 'Comedy',
  drama: 'Drama',
  family: 'Family',
  fantasy: 'Fantasy',
  funk: 'R&B',
  music: 'Music',
  mystery: 'Mystery',
  pop: 'Pop',
  romance: 'Romance',
};

/** What became of the titles that have no stream; the others wait in the queue. */
const PROCESSING: Record<string, VideoProcessingStatus> = {
  'the-lighthouse-that-snored': 'processing',
  'the-crooked-spoon-tea-lesson': 'processing',
  'the-quiet-shop-on-lime-street': 'failed',
};

/** Not announced yet: in a rail, but never in search. */
const DRAFTS = ['postcards-to-the-third-floor'];

const entries: Entry[] = catalog.titles;

const shows: Series[] = entries
  .filter((entry) => entry.kind === 'series')
  .map((entry) => {
    const seasons: Series['seasons'] = (entry.seasons ?? []).map(({ season, episodes }) => ({
      number: season,
      episodes: episodes.map((episode) => ({
        ...readVideo(episode),
        seriesId: uuidFor(episode.series),
        seasonNumber: episode.season,
        episodeNumber: episode.episode,
      })),
    }));
    const extra = extras.episodes.filter((episode) => episode.series === entry.id);
    if (extra.length > 0) {
      const episodes = extra.map((episode) => ({
        ...readVideo({ ...entry, ...episode }),
        seriesId: uuidFor(entry.id),
      }));
      seasons.push({ number: null, episodes });
    }
    return { ...readTitle(entry), format: 'tv_show', seasons };
  });

/** Films, songs and tutorials first, then the episodes of every series. */
export const videos: Video[] = [
  ...entries.filter((entry) => entry.kind !== 'series').map(readVideo),
  ...shows.flatMap(({ seasons }) => seasons.flatMap(({ episodes }) => episodes)),
];

const videosById = new Map(videos.map((video) => [video.id, video]));
export const findVideo = (id: string): Video | undefined => videosById.get(id);

/** Playlists and courses, put together from videos that also stand alone; they look like the last one. */
const collections: Series[] = extras.collections.map(({ id, videos: names, ...collection }) => {
  const episodes = names.map((name, index) => ({ ...videoNamed(name), episodeNumber: index + 1 }));
  const { level, genres, releaseYear, ageRating } = videoNamed(names[0] ?? '');
  const { posterUrl, backdropUrl } = videoNamed(names.at(-1) ?? '');
  return {
    id: uuidFor(id),
    title: collection.title,
    description: collection.description,
    format: collection.format as SeriesFormat,
    level,
    genres,
    releaseYear,
    ageRating,
    posterUrl,
    backdropUrl,
    durationSeconds: episodes.reduce((sum, { durationSeconds }) => sum + durationSeconds, 0),
    isComingSoon: false,
    status: 'PUBLISHED',
    seasons: [{ number: 1, episodes }],
  };
});

export const series: Series[] = [...shows, ...collections];

const seriesById = new Map(series.map((one) => [one.id, one]));

export const findSeries = (id: string): Series | undefined => seriesById.get(id);

export const isSeries = (title: Title): title is Series => 'seasons' in title;

/** The episodes of a series; any other title is its own video. */
export const videosOf = (title: Video | Series): Video[] =>
  isSeries(title) ? title.seasons.flatMap(({ episodes }) => episodes) : [title];

/** What can be watched of a title now. */
export const playableVideos = (title: Video | Series): Video[] => videosOf(title).filter(({ hlsUrl }) => hlsUrl);

/** A title by its readable name, for what is written by hand around it. */
export function videoNamed(name: string): Video {
  const video = findVideo(uuidFor(name));
  if (!video) throw new Error(`The catalogue has no video "${name}"`);
  return video;
}

export function seriesNamed(name: string): Series {
  const found = findSeries(uuidFor(name));
  if (!found) throw new Error(`The catalogue has no series "${name}"`);
  return found;
}

function readTitle(entry: Entry): Title {
  return {
    id: uuidFor(entry.id),
    title: entry.title,
    description: entry.description,
    level: entry.level,
    genres: entry.genres.map((genre) => GENRES[genre]).filter((genre) => genre !== undefined),
    releaseYear: entry.releaseYear,
    ageRating: AGE_RATINGS[entry.ageRating] ?? 'NR',
    durationSeconds: entry.durationSeconds,
    posterUrl: entry.files.poster,
    backdropUrl: entry.files.backdrop,
    isComingSoon: entry.comingSoon,
    status: statusOf(entry),
  };
}

function statusOf({ id, comingSoon }: Entry): VideoStatus {
  if (comingSoon) return 'COMING_SOON';
  return DRAFTS.includes(id) ? 'DRAFT' : 'PUBLISHED';
}

function readVideo(entry: Entry): Video {
  const { stream, subtitles, vtt } = entry.files;
  return {
    ...readTitle(entry),
    contentType: CONTENT_TYPES[entry.kind] ?? 'MOVIE',
    hlsUrl: stream ?? null,
    processingStatus: stream ? 'ready' : (PROCESSING[entry.id] ?? 'queued'),
    subtitles: subtitles && vtt ? { cues: subtitles, vtt } : null,
    seriesId: null,
    seasonNumber: null,
    episodeNumber: null,
  };
}
