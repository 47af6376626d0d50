/**
 * Lists the texts that enumerationFiles turns into one constant and one type each. A key of the
 * table becomes the exported name and, with a small first letter, the file name; each text becomes
 * both the key and the value of a member. The lists before the table are shared by several
 * entries, so a change to one reaches every entry that names it. Texts are printed between single
 * quotes without escaping, so none may contain a quote or a backslash, and none may occur twice in
 * its list.
 */
const VIDEO_STATUS = ['PUBLISHED', 'COMING_SOON', 'DRAFT'];
/**
 * Not the same set as VideoContentType, which has EPISODE and TUTORIAL where this one has SERIES
 * and EDUCATIONAL. The two cannot share a list.
 */
const SEARCH_TYPES = ['MOVIE', 'SERIES', 'MUSIC_VIDEO', 'EDUCATIONAL'];
/**
 * All is one more text beside the six levels, and keeps its spelling as a member:
 * GetApiV1SearchLevel.All is 'All'.
 */
const LEVELS = ['A1', 'A2', 'B1', 'B2', 'C1', 'C2', 'All'];
/**
 * GetApiV1VideosExploreSortBy has a list of its own, because it shares only newest with this one
 * and adds popular.
 */
const SORT_BY = ['most_viewed', 'newest', 'oldest', 'title', 'release_year'];
/**
 * Texts of letters, digits and underscores become bare keys, as in asc: 'asc'. Others, such as
 * PG-13 further down, are printed with a quoted key and are read with brackets.
 */
const SORT_ORDER = ['asc', 'desc'];
const LANGUAGES = ['en', 'fa'];
const EXERCISE_TYPES = ['cloze', 'mcq'];
/**
 * Small letters here and capitals in VIDEO_STATUS: the case is part of the text and is printed as
 * it stands, so the two do not match even where the word is the same.
 */
const CHALLENGE_STATUS = ['draft', 'published', 'archived'];
const DELETE_MODES = ['soft', 'hard'];
/**
 * For the four entries whose reply may hold either text. The two academy item messages at the end
 * of the table allow a single text each and therefore stay apart.
 */
const DELETE_MESSAGES = ['update', 'delete'];

/** The closed sets of texts of the backend, values in its own order. */
export const enumerations: Record<string, string[]> = {
  VideoStatus: VIDEO_STATUS,
  VideoContentType: ['MOVIE', 'EPISODE', 'MUSIC_VIDEO', 'TUTORIAL'],
  VideoProcessingStatus: ['pending', 'queued', 'processing', 'ready', 'failed', 'canceled'],
  VideoAgeRating: ['G', 'PG', 'PG-13', 'R', 'NC-17', 'TV-G', 'TV-PG', 'TV-14', 'TV-MA', 'NR', 'UR'],
  ContentGenre: [
    'Action',
    'Adventure',
    'Animation',
    'Biography',
    'Comedy',
    'Crime',
    'Documentary',
    'Drama',
    'Family',
    'Fantasy',
    'History',
    'Horror',
    'Music',
    'Pop',
    'Rock',
    'Hip-Hop',
    'Jazz',
    'Classical',
    'Country',
    'R&B',
    'Electronic',
    'Mystery',
    'Romance',
    'Sci-Fi',
    'Sport',
    'Thriller',
    'War',
    'Western',
  ],
  SeriesFormat: ['tv_show', 'playlist', 'course'],
  WatchlistItemMediaType: ['series', 'movie', 'video'],
  MoviesListType: ['MOVIE', 'MUSIC_VIDEO', 'EDUCATIONAL'],
  CreateVideoDtoStatus: VIDEO_STATUS,
  PostApiV1AdminVideosImportBodyStatus: VIDEO_STATUS,
  PostApiV1AdminVideosUploadBodyStatus: VIDEO_STATUS,

  GetApiV1SearchTypesItem: SEARCH_TYPES,
  GetApiV1VideosExploreTypesItem: SEARCH_TYPES,
  GetApiV1SearchLang: LANGUAGES,
  GetApiV1VideosExploreLang: LANGUAGES,
  GetApiV1SearchLevel: LEVELS,
  GetApiV1VideosExploreSortBy: ['newest', 'popular'],
  ContentSortBy: SORT_BY,
  SortOrder: SORT_ORDER,

  HomeFeedResponseUserStatus: ['guest', 'authenticated'],
  HomeFeedResponseSectionsItemItemsItemOneOfThreeKind: ['episode'],
  AcademyFeedResponseDataSectionsItemItemsItemOneOfFourKind: ['episode'],
  SeeAllPayloadTargetRoute: ['EXPLORE_PAGE'],
  DynamicSectionFiltersContentTypesItem: ['MOVIE', 'MUSIC_VIDEO', 'TUTORIAL'],
  DynamicSectionFiltersLevel: LEVELS,
  DynamicSectionFiltersSortBy: SORT_BY,
  DynamicSectionFiltersSortOrder: SORT_ORDER,

  StartWatchSessionDtoSource: ['home', 'library', 'series', 'search', 'continue_watching', 'academy', 'other'],

  NotificationActionDataExternalType: ['external'],
  NotificationActionDataInternalType: ['internal'],
  NotificationActionDataScreen: ['home', 'library', 'academy', 'media', 'explore'],

  PostApiV1AiExplain403ErrorDataErrorCode: ['QUOTA_EXCEEDED', 'GUEST_QUOTA_EXCEEDED', 'GUEST_NOT_ALLOWED'],

  GrammarLessonDetailDtoExercisesItemType: EXERCISE_TYPES,
  GrammarLessonDetailDtoLessonStatus: ['draft', 'approved', 'rejected'],
  GrammarLessonPayloadDtoExercisesItemType: EXERCISE_TYPES,
  QuestionJudgeOutcomeDtoOutcome: ['approved', 'needs_repair', 'split', 'unresolved'],
  QuestionJudgeOutcomeDtoVerdict: ['approved', 'needs_review', 'rejected'],

  AdminChallengeDtoStatus: CHALLENGE_STATUS,
  GetApiV1AdminChallengesStatus: CHALLENGE_STATUS,
  ChallengeStatsOptionDtoPhase: ['pre', 'post'],
  GetApiV1AdminAnalyticsOverviewSort: ['watch_time', 'viewers', 'completions', 'title'],
  DeleteApiV1AdminHomeBannersIdMode: DELETE_MODES,
  DeleteApiV1AdminHomeSectionsIdMode: DELETE_MODES,
  DeleteApiV1AdminAcademyBannersIdMode: DELETE_MODES,
  DeleteApiV1AdminAcademySectionsIdMode: DELETE_MODES,
  DeleteApiV1AdminHomeBannersId200DataMode: DELETE_MODES,
  DeleteApiV1AdminHomeSectionsId200DataMode: DELETE_MODES,
  DeleteApiV1AdminAcademyBannersId200DataMode: DELETE_MODES,
  DeleteApiV1AdminAcademySectionsId200DataMode: DELETE_MODES,
  DeleteApiV1AdminHomeBannersId200Message: DELETE_MESSAGES,
  DeleteApiV1AdminHomeSectionsId200Message: DELETE_MESSAGES,
  DeleteApiV1AdminAcademyBannersId200Message: DELETE_MESSAGES,
  DeleteApiV1AdminAcademySectionsId200Message: DELETE_MESSAGES,
  DeleteApiV1AdminAcademySectionsIdItemsItemId200Message: ['delete'],
  PostApiV1AdminAcademySectionsIdItems201Message: ['create'],
};
