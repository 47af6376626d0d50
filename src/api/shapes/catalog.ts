/*
 * Describes what the catalogue sends about videos, series, episodes and watchlist entries, and
 * what its listings can be asked for. Full videos and series share one base, while episodes and
 * video rows share their learning counts. Most of it is types for replies, where a field may be
 * missing as well as null, and a reader has to expect both. Search and explore take a common set
 * of filters and add their own, partly under different spellings.
 */
import type { LocalizedText } from '@/core/text/localizedText';
import type { ContentGenre } from '../model/contentGenre';
import type { ContentSortBy } from '../model/contentSortBy';
import type { GetApiV1SearchLang } from '../model/getApiV1SearchLang';
import type { GetApiV1SearchLevel } from '../model/getApiV1SearchLevel';
import type { GetApiV1SearchTypesItem } from '../model/getApiV1SearchTypesItem';
import type { GetApiV1VideosExploreLang } from '../model/getApiV1VideosExploreLang';
import type { GetApiV1VideosExploreSortBy } from '../model/getApiV1VideosExploreSortBy';
import type { GetApiV1VideosExploreTypesItem } from '../model/getApiV1VideosExploreTypesItem';
import type { SeriesFormat } from '../model/seriesFormat';
import type { SortOrder } from '../model/sortOrder';
import type { VideoAgeRating } from '../model/videoAgeRating';
import type { VideoContentType } from '../model/videoContentType';
import type { VideoProcessingStatus } from '../model/videoProcessingStatus';
import type { VideoStatus } from '../model/videoStatus';
import type { WatchlistItemMediaType } from '../model/watchlistItemMediaType';
import type { Needed } from './needed';

// Where a field has two spellings the backend sends either: the first that is present counts.
// A media address is absolute or a key of the object store.

export interface VideoDetails {
  /** Without it the video cannot be played. */
  video?: CatalogVideo | null;
  /**
   * Null, missing and an empty list all leave the player without subtitles.
   */
  subtitles?: SubtitleTrack[] | null;
  /** The series of an episode. */
  series?: CatalogSeries | null;
}

/**
 * The counts are in camel case here, but in snake case on rows and episodes, so code that reads
 * both needs to map one to the other.
 */
export interface CatalogVideo extends CatalogTitle {
  level?: string | null;
  durationSeconds?: number | null;
  contentType?: VideoContentType | null;
  seriesId?: string | null;
  seasonNumber?: number | null;
  episodeNumber?: number | null;
  targetVocabCount?: number | null;
  phrasalVerbCount?: number | null;
  idiomCount?: number | null;
  collocationCount?: number | null;
  grammarPointCount?: number | null;
  /**
   * One list may mix both kinds, such as 720 and "720"; bring them to one kind before comparing.
   */
  resolutions?: (string | number)[] | null;
  hlsUrl?: string | null;
  processingStatus?: VideoProcessingStatus | null;
  isComingSoon?: boolean | null;
}

export interface SubtitleTrack {
  id: Needed<string>;
  /** Such as "en"; may be blank. */
  language: string;
  fileUrl?: string | null;
}

export interface CatalogSeries extends CatalogTitle {
  /** A `SeriesFormat`, "youtube_playlist" or whatever comes later: see `normalizeFormatTypeFromRecord`. */
  formatType?: string | null;
  format_type?: string | null;
}

/**
 * A change here reaches both the full video and the full series, but not the rows of a listing,
 * which declare their fields themselves.
 */
interface CatalogTitle {
  id: Needed<string>;
  title?: LocalizedText;
  description?: LocalizedText;
  posterUrl?: string | null;
  poster_url?: string | null;
  backdropUrl?: string | null;
  backdrop_url?: string | null;
  releaseYear?: number | null;
  ageRating?: VideoAgeRating | null;
  genres?: ContentGenre[] | null;
}

export interface MobileSeriesDetails {
  series: Needed<CatalogSeries>;
  seasons: MobileSeason[];
}

export interface MobileSeason {
  /** Null for an unnumbered season. */
  season_number: number | null;
  episodes: MobileEpisode[];
}

/**
 * Differs from a full video in its names: the length is duration, not durationSeconds, and the
 * number is episode_number.
 */
export interface MobileEpisode extends LearningCounts {
  /** The id of the episode's video. */
  id: Needed<string>;
  title?: LocalizedText;
  cover_url?: string | null;
  episode_number?: number | null;
  /** Seconds. */
  duration?: number | null;
  status?: VideoStatus | null;
  hlsUrl?: string | null;
  hls_url?: string | null;
  /** An empty text counts as missing. */
  processingStatus?: VideoProcessingStatus | '' | null;
  /**
   * Counts when the other spelling is empty, too: with '' there and a status here, `||` gets to
   * this one, while `??` would stop at the empty text.
   */
  processing_status?: VideoProcessingStatus | '' | null;
  isComingSoon?: boolean | null;
}

/**
 * Null or missing means that the count is not known, which is not the same as 0.
 */
interface LearningCounts {
  target_vocab_count?: number | null;
  phrasal_verb_count?: number | null;
  idiom_count?: number | null;
  collocation_count?: number | null;
}

export interface SearchResults {
  /** Videos of every content type. */
  movies?: CatalogVideoRow[] | null;
  series?: CatalogSeriesRow[] | null;
}

/** A video or a series: `isSeriesShapedExploreRow` tells one from the other. */
export interface ExploreRow extends CatalogVideoRow, CatalogSeriesRow {}

/**
 * Mixes both spellings: durationSeconds is in camel case, while the inherited counts are in snake
 * case.
 */
export interface CatalogVideoRow extends LearningCounts {
  id: Needed<string>;
  title?: LocalizedText;
  posterUrl?: string | null;
  genres?: ContentGenre[] | null;
  level?: string | null;
  durationSeconds?: number | null;
  contentType?: VideoContentType | null;
  seriesId?: string | null;
  status?: VideoStatus | null;
}

/**
 * Fields that this shares with the video row must keep the same types there, or ExploreRow can no
 * longer extend both.
 */
export interface CatalogSeriesRow {
  id: Needed<string>;
  title?: LocalizedText;
  posterUrl?: string | null;
  genres?: ContentGenre[] | null;
  status?: VideoStatus | null;
  formatType?: string | null;
  format_type?: string | null;
}

interface ListingParams {
  /**
   * 'All' cannot be sent: leave the field out to ask without a level.
   */
  level?: Exclude<GetApiV1SearchLevel, 'All'>;
  genre?: ContentGenre;
  learningGoal?: 'vocabulary' | 'grammar' | 'listening';
  format?: SeriesFormat;
  ageRating?: VideoAgeRating;
  limit?: number;
  /** Narrows to one type; `types` then stays out. */
  type?: GetApiV1VideosExploreTypesItem;
}

/**
 * Has a limit but no page, unlike explore.
 */
export interface SearchParams extends ListingParams {
  q?: string;
  types?: GetApiV1SearchTypesItem[];
  lang?: GetApiV1SearchLang;
  isStandaloneMovie?: boolean;
  sortBy?: ContentSortBy;
  sortOrder?: SortOrder;
}

export interface ExploreParams extends ListingParams {
  types?: GetApiV1VideosExploreTypesItem[];
  lang?: GetApiV1VideosExploreLang;
  /**
   * In snake case, where search has sortBy; a value moved from one to the other needs its key
   * renamed.
   */
  sort_by?: GetApiV1VideosExploreSortBy;
  /** From 1. */
  page?: number;
}

/**
 * The id is the entry's own; mediaId is the title's, and the one that a toggle is sent with.
 */
export interface WatchlistItem {
  id: string;
  userId?: string;
  mediaId: Needed<string>;
  mediaType?: WatchlistItemMediaType;
  createdAt?: string;
  title?: string;
}

/**
 * Says which title is meant, not whether it should be on the list afterwards. The type is required
 * here but optional on an entry, so it may have to come from elsewhere.
 */
export interface WatchlistToggleRequest {
  mediaId: string;
  mediaType: WatchlistItemMediaType;
}
