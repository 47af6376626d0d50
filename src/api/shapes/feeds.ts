import type { LocalizedText } from '@/core/text/localizedText';
import type { DynamicSectionFiltersContentTypesItem } from '../model/dynamicSectionFiltersContentTypesItem';
import type { DynamicSectionFiltersLevel } from '../model/dynamicSectionFiltersLevel';
import type { DynamicSectionFiltersSortBy } from '../model/dynamicSectionFiltersSortBy';
import type { DynamicSectionFiltersSortOrder } from '../model/dynamicSectionFiltersSortOrder';
import type { HomeFeedResponseUserStatus } from '../model/homeFeedResponseUserStatus';
import type { SeeAllPayloadTargetRoute } from '../model/seeAllPayloadTargetRoute';
import type { VideoStatus } from '../model/videoStatus';
import type { Given, Needed } from './needed';

/** The home feed, which comes without an envelope. */
export interface HomeFeedResponse {
  userStatus?: HomeFeedResponseUserStatus;
  hero?: HomeBanner | null;
  sections: FeedSection[];
  discovery_blocks?: DiscoveryBlock[];
  /** The server's count of due cards; it counts only while `hasDue` is true. */
  leitner?: { hasDue: boolean; dueCount: number } | null;
  continueWatching?: HomeContinueWatching | null;
}

/** `data` counts only while `success` is true. */
export interface AcademyFeedResponse {
  success: boolean;
  data?: {
    hero?: FeedBanner | null;
    sections?: FeedSection[];
    discovery_blocks?: DiscoveryBlock[];
  };
}

/** The library feed, which comes without an envelope. */
export interface LibraryFeedResponse {
  continue_watching: LibraryContinueWatchingItem[];
  my_watchlist: LibraryWatchlistItem[];
  user_stats: LibraryUserStats;
}

export interface LibraryUpdates {
  count?: number;
}

export interface FeedBanner {
  /** Without a picture it stands on its tint. */
  image_url: Given<string | null>;
  badge?: LocalizedText;
  title: LocalizedText;
  description?: LocalizedText;
  /** "NAVIGATE_SERIES", "NAVIGATE_VIDEO", "NAVIGATE_INTERNAL", "NAVIGATE_SCREEN", "NAVIGATE_WEB" or "OPEN_MODAL". */
  action_type?: string | null;
  /** An id, a route, an address, or a record as JSON text, as the action wants it. */
  action_payload?: string;
  video_id?: string;
  series_id?: string;
}

/** The home screen takes a banner only for one when it says what a press does, even if that is nothing. */
export interface HomeBanner extends FeedBanner {
  action_type: Given<string | null>;
}

export interface DiscoveryBlock {
  id: Needed<string>;
  image_url: string;
  title_en: string;
  title_fa: string;
  description_en?: string;
  description_fa?: string;
  /** As in a `FeedBanner`. */
  action_type: string;
  action_payload: string;
}

export interface FeedSection {
  id: Needed<string>;
  /** "DYNAMIC" for a section that filters fill; only such a one can offer "see all". */
  type: string;
  title?: LocalizedText;
  subtitle?: LocalizedText;
  seeAllPayload?: SeeAllPayload | null;
  items: FeedSectionItem[];
}

export interface SeeAllPayload {
  /** Any other leads nowhere. */
  targetRoute: Needed<SeeAllPayloadTargetRoute>;
  filters?: DynamicSectionFilters;
}

export interface DynamicSectionFilters {
  contentTypes?: DynamicSectionFiltersContentTypesItem[];
  level?: DynamicSectionFiltersLevel;
  genres?: string[];
  sortBy?: DynamicSectionFiltersSortBy;
  sortOrder?: DynamicSectionFiltersSortOrder;
  ageRating?: string;
}

export interface FeedSectionItem {
  /** "movie", "series" or "episode"; an item of another kind opens nothing. */
  kind: string;
  /** For an episode, the id of its video. */
  id: Needed<string>;
  title: LocalizedText;
  posterUrl?: string | null;
  poster_url?: string | null;
  status?: VideoStatus;

  /** From here to `viewCount`: in the home feed. */
  genres?: string[];
  releaseYear?: number;
  /** Learners who watched it today. */
  viewCount?: number;

  target_vocab_count?: number;
  phrasal_verb_count?: number;
  /** Also on films. */
  idiom_count?: number;
  collocation_count?: number;

  /** From here on: in the academy feed. */
  durationSeconds?: number | null;
  level?: string;
  accent?: string;
}

export interface HomeContinueWatching {
  videoId: Needed<string>;
  title: LocalizedText;
  backdropUrl?: string | null;
  backdrop_url?: string | null;
  posterUrl?: string | null;
  poster_url?: string | null;
  /** 0 to 100. */
  progressPercent: number;
  durationSeconds?: number;
  lastWatchedSecond?: number;
}

export interface LibraryContinueWatchingItem {
  id: Needed<string>;
  title: LocalizedText;
  cover_url?: string | null;
  /** 0 or less: not known. */
  duration_seconds: number;
  watched_seconds: number;
  /** 0 to 100. */
  progress_percentage: number;
}

export interface LibraryWatchlistItem {
  id: Needed<string>;
  title: LocalizedText;
  cover_url?: string | null;
  /** A name such as "UpperIntermediate", not a code. */
  level?: string;
  status?: VideoStatus;
}

export interface LibraryUserStats {
  current_streak_days: number;
  daily_goal_minutes: number;
  daily_study_time_minutes: number;
}
