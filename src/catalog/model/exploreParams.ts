import { ContentGenre } from '@/api/model/contentGenre';
import { GetApiV1SearchLevel } from '@/api/model/getApiV1SearchLevel';
import { memberOf } from '@/api/model/memberOf';
import { SeriesFormat } from '@/api/model/seriesFormat';
import { VideoAgeRating } from '@/api/model/videoAgeRating';

// The explore screen keeps what it shows in its address, so that any screen can open it already filtered.

/** In the order of the pills. */
export const EXPLORE_TYPES = ['all', 'movies', 'series', 'playlist', 'courses', 'music_video', 'tutorial'] as const;
export type ExploreTypeFilter = (typeof EXPLORE_TYPES)[number];

export const EXPLORE_GOALS = ['vocabulary', 'grammar', 'listening'] as const;
export type ExploreLearningGoal = 'all' | (typeof EXPLORE_GOALS)[number];

export const EXPLORE_SORTS = ['recommended', 'newest', 'oldest', 'most_viewed', 'title_asc'] as const;
export type ExploreSortPreset = (typeof EXPLORE_SORTS)[number];

type ExploreLevel = Exclude<GetApiV1SearchLevel, 'All'>;
export const EXPLORE_LEVELS: ExploreLevel[] = ['A1', 'A2', 'B1', 'B2', 'C1', 'C2'];

const SORT_LABEL_KEYS = {
  recommended: 'explore.sort.recommended',
  newest: 'explore.sort.newest',
  oldest: 'explore.sort.oldest',
  most_viewed: 'explore.sort.mostViewed',
  title_asc: 'explore.sort.titleAsc',
} as const;
export const exploreSortLabelKey = (sort: ExploreSortPreset) => SORT_LABEL_KEYS[sort];

/** What the filters sheet edits as a whole. */
export interface ExploreFilterDraft {
  level: 'all' | ExploreLevel;
  genre: 'all' | ContentGenre;
  sort: ExploreSortPreset;
  seriesFormat: 'all' | SeriesFormat;
  ageRating: 'all' | VideoAgeRating;
}

export interface ExploreState {
  query: string;
  type: ExploreTypeFilter;
  goal: ExploreLearningGoal;
  filters: ExploreFilterDraft;
}

export const NO_FILTERS: ExploreFilterDraft = {
  level: 'all',
  genre: 'all',
  sort: 'recommended',
  seriesFormat: 'all',
  ageRating: 'all',
};

export const EXPLORE_PARAMS = ['q', 'type', 'goal', 'level', 'genre', 'sort', 'format', 'ageRating'] as const;
type ExploreParam = (typeof EXPLORE_PARAMS)[number];
/** The parameters of "/explore"; one that is left out stands for its default. */
export type ExploreRouteParams = Partial<Record<ExploreParam, string>>;

/** What an address asks for; whatever it spells in an unknown way is left unfiltered. */
export const readExploreParams = (params: ExploreRouteParams): ExploreState => ({
  query: params.q ?? '',
  type: parseTypeParam(params.type) ?? 'all',
  goal: parseLearningGoalParam(params.goal) ?? 'all',
  filters: {
    level: parseLevelParam(params.level) ?? 'all',
    genre: parseGenreParam(params.genre) ?? 'all',
    sort: parseSortParam(params.sort) ?? 'recommended',
    seriesFormat: parseSeriesFormatParam(params.format) ?? 'all',
    ageRating: parseAgeRatingParam(params.ageRating) ?? 'all',
  },
});

/** The address of what is shown. Every parameter is named, so that a default takes an earlier value away. */
export const writeExploreParams = ({
  query,
  type,
  goal,
  filters,
}: ExploreState): Record<ExploreParam, string | undefined> => ({
  q: query.trim() || undefined,
  type: type === 'all' ? undefined : type.toUpperCase(),
  goal: unlessAll(goal),
  level: unlessAll(filters.level),
  genre: unlessAll(filters.genre),
  sort: filters.sort === 'recommended' ? undefined : filters.sort,
  format: takesSeriesFormat(type) ? unlessAll(filters.seriesFormat) : undefined,
  ageRating: unlessAll(filters.ageRating),
});

/** How many filters narrow what is shown. */
export const countActiveFilters = (
  { level, genre, sort, seriesFormat, ageRating }: ExploreFilterDraft,
  type: ExploreTypeFilter,
) =>
  [
    level !== 'all',
    genre !== 'all',
    sort !== 'recommended',
    seriesFormat !== 'all' && takesSeriesFormat(type),
    ageRating !== 'all',
  ].filter(Boolean).length;

/** Playlists and courses are series formats with pills of their own; films have none. */
export const takesSeriesFormat = (type: ExploreTypeFilter): boolean => type === 'all' || type === 'series';

const unlessAll = (value: string): string | undefined => (value === 'all' ? undefined : value);

const TYPE_ALIASES: Record<string, ExploreTypeFilter> = {
  movie: 'movies',
  playlists: 'playlist',
  musicvideo: 'music_video',
  'music-video': 'music_video',
  music: 'music_video',
  tutorials: 'tutorial',
  educational: 'tutorial',
  course: 'courses',
};
const GENRE_ALIASES: Record<string, ContentGenre> = {
  animation: 'Animation',
  comedy: 'Comedy',
  sci_fi: 'Sci-Fi',
  fantasy: 'Fantasy',
  documentary: 'Documentary',
};
const SORT_ALIASES: Record<string, ExploreSortPreset> = { mostviewed: 'most_viewed', titleasc: 'title_asc' };
const FORMAT_ALIASES: Record<string, SeriesFormat> = {
  tvshow: 'tv_show',
  youtube_playlist: 'playlist',
  youtube: 'playlist',
  courses: 'course',
};

const parseTypeParam = (text?: string) => known(EXPLORE_TYPES, safeLower(text), TYPE_ALIASES);
const parseLearningGoalParam = (text?: string) => known(EXPLORE_GOALS, safeLower(text));
const parseSortParam = (text?: string) => known(EXPLORE_SORTS, safeLower(text), SORT_ALIASES);
const parseSeriesFormatParam = (text?: string) => known(Object.values(SeriesFormat), safeLower(text), FORMAT_ALIASES);

function parseLevelParam(text?: string): ExploreLevel | undefined {
  const level = memberOf(GetApiV1SearchLevel, text?.trim().toUpperCase());
  return level === 'All' ? undefined : level;
}

/** Genres and age ratings are written as the backend writes them. */
const parseGenreParam = (text?: string) =>
  memberOf(ContentGenre, text?.trim()) ?? known([], safeLower(text), GENRE_ALIASES);
const parseAgeRatingParam = (text?: string) => memberOf(VideoAgeRating, text?.trim());

const safeLower = (text?: string): string => text?.trim().toLowerCase() ?? '';

const known = <T extends string>(values: readonly T[], text: string, aliases: Record<string, T> = {}): T | undefined =>
  values.find((value) => value === text) ?? (Object.hasOwn(aliases, text) ? aliases[text] : undefined);
