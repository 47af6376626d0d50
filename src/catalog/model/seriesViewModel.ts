import { normalizeFormatTypeFromRecord } from '@/api/model/normalizeFormatTypeFromRecord';
import type { SeriesFormat } from '@/api/model/seriesFormat';
import type { MobileEpisode, MobileSeriesDetails } from '@/api/shapes/catalog';
import { pickCatalogBackdropUrl, pickCatalogPosterUrl, toObjectStorageUrl } from '@/core/objectStorage';
import { pickLocalized } from '@/core/text/localizedText';
import { isVideoStreamPlayableForStreaming } from '@/player/model/playability';
import { type MovieViewModel, wholeMinutes } from './movieViewModel';

/** A series as its page shows it. Pictures are object keys or addresses, as the backend gave them. */
export interface SeriesViewModel {
  kind: 'series';
  id: string;
  title: string;
  description: string;
  posterUrl: string;
  backdropUrl: string;
  year: number | null;
  ageRating: string | null;
  genres: string[];
  /** A series has no level of its own. */
  level: null;
  formatType: SeriesFormat;
  seasons: MediaSeason[];
  cast: [];
}

export interface MediaSeason {
  /** 0 for a season without a number, which stands last. */
  seasonNumber: number;
  episodes: MediaEpisode[];
}

export interface MediaEpisode {
  id: string;
  title: string;
  /** A full address, or empty. */
  thumbUrl: string;
  progressPercent: number;
  seasonNumber: number;
  episodeNumber: number;
  durationMinutes?: number;
  targetVocabCount?: number | null;
  phrasalVerbCount?: number | null;
  idiomCount?: number | null;
  collocationCount?: number | null;
  catalogStatus?: string | null;
  hlsUrl?: string;
  processingStatus?: string;
  /** Whether the reply says anything about the stream; an episode without a word about it can be played. */
  streamingMetaPresent: boolean;
  isComingSoon?: boolean | null;
}

export function buildSeriesViewModelFromMobile(
  { series, seasons }: MobileSeriesDetails,
  locale: string,
): SeriesViewModel {
  return {
    kind: 'series',
    id: series.id,
    title: pickLocalized(series.title, locale),
    description: pickLocalized(series.description, locale),
    posterUrl: pickCatalogPosterUrl(series) ?? '',
    backdropUrl: pickCatalogBackdropUrl(series) ?? '',
    year: series.releaseYear ?? null,
    ageRating: series.ageRating ?? null,
    genres: series.genres ?? [],
    level: null,
    formatType: normalizeFormatTypeFromRecord(series),
    seasons: [...seasons]
      .sort((a, b) => (a.season_number ?? Infinity) - (b.season_number ?? Infinity) || 0)
      .map(({ season_number, episodes }) => ({
        seasonNumber: season_number ?? 0,
        episodes: [...episodes]
          .sort((a, b) => (a.episode_number ?? 0) - (b.episode_number ?? 0))
          .map((episode) => mapMobileEpisodeToMediaEpisode(episode, season_number, locale)),
      })),
    cast: [],
  };
}

/** Whatever has a page: a series, or a single video. */
export type MediaViewModel = SeriesViewModel | MovieViewModel;

/** The episode that Play starts: of the last season that has one to play, the last. Nothing for a single video. */
export function getLatestPlayableEpisodeIdFromSeriesViewModel(title: MediaViewModel): string | null {
  if (title.kind !== 'series') return null;
  const playable = title.seasons.flatMap(({ episodes }) => episodes).filter(episodeIsAccessibleForPlayback);
  playable.sort((a, b) => a.seasonNumber - b.seasonNumber || a.episodeNumber - b.episodeNumber);
  return playable.at(-1)?.id ?? null;
}

export function episodeIsAccessibleForPlayback(episode: MediaEpisode): boolean {
  if (episode.isComingSoon) return false;
  return !episode.streamingMetaPresent || isVideoStreamPlayableForStreaming(episode);
}

function mapMobileEpisodeToMediaEpisode(row: MobileEpisode, seasonNumber: number | null, locale: string): MediaEpisode {
  return {
    id: row.id,
    title: pickLocalized(row.title, locale),
    thumbUrl: toObjectStorageUrl(row.cover_url) ?? '',
    progressPercent: 0,
    seasonNumber: seasonNumber ?? 0,
    episodeNumber: row.episode_number ?? 0,
    durationMinutes: wholeMinutes(row.duration) ?? undefined,
    targetVocabCount: row.target_vocab_count,
    phrasalVerbCount: row.phrasal_verb_count,
    idiomCount: row.idiom_count,
    collocationCount: row.collocation_count,
    catalogStatus: row.status,
    hlsUrl: toObjectStorageUrl(row.hlsUrl ?? row.hls_url),
    processingStatus: row.processingStatus || row.processing_status || undefined,
    streamingMetaPresent:
      'status' in row ||
      (row.hlsUrl ?? null) !== null ||
      'hls_url' in row ||
      (row.processingStatus ?? row.processing_status ?? null) !== null,
    isComingSoon: row.isComingSoon,
  };
}
