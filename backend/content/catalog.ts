import catalog from '../media/catalog.json';
import { uuidFor } from './ids';

export type BilingualText = { en: string; fa: string };

/** What films and series have in common. Files are keys of the object store. */
export interface Title {
  id: string;
  title: BilingualText;
  description: BilingualText;
  level: string;
  genres: string[];
  releaseYear: number;
  ageRating: string;
  durationSeconds: number;
  posterUrl: string;
  backdropUrl: string;
  isComingSoon: boolean;
}

/** Whatever can be played: a film, an episode, a song, a tutorial. */
export interface Video extends Title {
  contentType: 'MOVIE' | 'EPISODE' | 'MUSIC_VIDEO' | 'TUTORIAL';
  /** Null while there is no stream. */
  hlsUrl: string | null;
  /** The lines with their phrases, and the plain ones for other players. */
  subtitles: { cues: string; vtt: string } | null;
  seriesId: string | null;
  seasonNumber: number | null;
  episodeNumber: number | null;
}

export interface Series extends Title {
  seasons: { number: number; episodes: Video[] }[];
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

const AGE_RATINGS: Record<string, string> = { '3+': 'G', '7+': 'PG', '12+': 'PG-13' };

/** The genres that the app knows; a title's others are left out. */
const GENRES: Record<string, string> = {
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

const entries: Entry[] = catalog.titles;

export const series: Series[] = entries
  .filter((entry) => entry.kind === 'series')
  .map((entry) => ({
    ...readTitle(entry),
    seasons: (entry.seasons ?? []).map(({ season, episodes }) => ({
      number: season,
      episodes: episodes.map((episode) => ({
        ...readVideo(episode),
        seriesId: uuidFor(episode.series),
        seasonNumber: episode.season,
        episodeNumber: episode.episode,
      })),
    })),
  }));

/** Films, songs and tutorials first, then the episodes of every series. */
export const videos: Video[] = [
  ...entries.filter((entry) => entry.kind !== 'series').map(readVideo),
  ...series.flatMap(({ seasons }) => seasons.flatMap(({ episodes }) => episodes)),
];

const videosById = new Map(videos.map((video) => [video.id, video]));
const seriesById = new Map(series.map((one) => [one.id, one]));

export const findVideo = (id: string): Video | undefined => videosById.get(id);
export const findSeries = (id: string): Series | undefined => seriesById.get(id);

/** A film or series by the readable name that `catalog.json` gives it; for what is written by hand around it. */
export function videoNamed(name: string): Video {
  const video = findVideo(uuidFor(name));
  if (!video) throw new Error(`The catalogue has no video "${name}"`);
  return video;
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
  };
}

function readVideo(entry: Entry): Video {
  const { stream, subtitles, vtt } = entry.files;
  return {
    ...readTitle(entry),
    contentType: CONTENT_TYPES[entry.kind] ?? 'MOVIE',
    hlsUrl: stream ?? null,
    subtitles: subtitles && vtt ? { cues: subtitles, vtt } : null,
    seriesId: null,
    seasonNumber: null,
    episodeNumber: null,
  };
}
