// Made by scripts/api/generate.ts: change the tables it reads, not this file.
import type { Endpoint } from './operations';
import * as words from './shape';

/**
 * These words are used while the module loads, so a shape must stand above the ones that contain
 * it. A field without `or` is required: where it does not fit, its whole record is none, and the
 * loss climbs until a list drops the entry or an `or` puts its first argument in place. If neither
 * stops it, readReply throws. `list` drops a bad entry, while `wholeList` fails as a whole.
 * `orEmpty` builds the record from its own fallbacks when it is missing.
 */
const {
  either,
  filledText,
  flag,
  given,
  list,
  localizedText,
  number,
  or,
  orEmpty,
  record,
  recordOf,
  text,
  wholeList,
  word,
} = words;

/**
 * `given` wants the key to be there, though null will do. A banner with `image_url: null,
 * action_type: null` is kept, while one with a picture but no `action_type` at all is none, and
 * the home feed then has `hero: undefined`.
 */
const HomeBanner = record({
  action_type: given(or(null, text)),
  image_url: given(or(null, text)),
  badge: or(undefined, localizedText),
  title: or(null, localizedText),
  description: or(undefined, localizedText),
  action_payload: or(undefined, text),
  video_id: or(undefined, text),
  series_id: or(undefined, text),
});
const DynamicSectionFilters = record({
  contentTypes: or(undefined, list(filledText)),
  level: or(undefined, filledText),
  genres: or(undefined, list(filledText)),
  sortBy: or(undefined, filledText),
  sortOrder: or(undefined, filledText),
  ageRating: or(undefined, text),
});
/**
 * The route has no fallback, so a payload that leads elsewhere is none as a whole. The section
 * around it stays and has `seeAllPayload: undefined`.
 */
const SeeAllPayload = record({ targetRoute: word('EXPLORE_PAGE'), filters: or(undefined, DynamicSectionFilters) });
/**
 * The id is all an item needs: `{ id: 'x', kind: null }` becomes an item with `kind: ''`. The
 * poster may come under either of two names. Both are passed on as they are and not merged, so a
 * reader has to look at both.
 */
const FeedSectionItem = record({
  kind: or('', text),
  id: filledText,
  title: or(null, localizedText),
  posterUrl: or(undefined, text),
  poster_url: or(undefined, text),
  status: or(undefined, filledText),
  genres: or(undefined, list(filledText)),
  releaseYear: or(undefined, number),
  viewCount: or(undefined, number),
  target_vocab_count: or(undefined, number),
  phrasal_verb_count: or(undefined, number),
  idiom_count: or(undefined, number),
  collocation_count: or(undefined, number),
  durationSeconds: or(undefined, number),
  level: or(undefined, text),
  accent: or(undefined, text),
});
/**
 * A section without items is kept with an empty list, so readers can go through `items` without
 * asking whether it is there. A null among the items costs that item, not the section.
 */
const FeedSection = record({
  id: filledText,
  type: or('', text),
  title: or(undefined, localizedText),
  subtitle: or(undefined, localizedText),
  seeAllPayload: or(undefined, SeeAllPayload),
  items: or([], list(FeedSectionItem)),
});
const DiscoveryBlock = record({
  id: filledText,
  image_url: or('', text),
  title_en: or('', text),
  title_fa: or('', text),
  description_en: or(undefined, text),
  description_fa: or(undefined, text),
  action_type: or('', text),
  action_payload: or('', text),
});
/**
 * Identified by `videoId`, not `id`. Progress falls back to 0, but the last second stays
 * undefined, so an unknown position can be told from the very beginning.
 */
const HomeContinueWatching = record({
  videoId: filledText,
  title: or(null, localizedText),
  backdropUrl: or(undefined, text),
  backdrop_url: or(undefined, text),
  posterUrl: or(undefined, text),
  poster_url: or(undefined, text),
  progressPercent: or(0, number),
  durationSeconds: or(undefined, number),
  lastWatchedSecond: or(undefined, number),
});
/**
 * This is the whole reply, with no `data` around it. `sections` falls back to an empty list, while
 * `discovery_blocks` stays undefined when the backend sends none; readers must treat the two
 * differently.
 */
const HomeFeedResponse = record({
  userStatus: or(undefined, filledText),
  hero: or(undefined, HomeBanner),
  sections: or([], list(FeedSection)),
  discovery_blocks: or(undefined, list(DiscoveryBlock)),
  leitner: or(undefined, record({ hasDue: or(false, flag), dueCount: or(0, number) })),
  continueWatching: or(undefined, HomeContinueWatching),
});
const LibraryContinueWatchingItem = record({
  id: filledText,
  title: or(null, localizedText),
  cover_url: or(undefined, text),
  duration_seconds: or(0, number),
  watched_seconds: or(0, number),
  progress_percentage: or(0, number),
});
const LibraryWatchlistItem = record({
  id: filledText,
  title: or(null, localizedText),
  cover_url: or(undefined, text),
  level: or(undefined, text),
  status: or(undefined, filledText),
});
const LibraryUserStats = record({
  current_streak_days: or(0, number),
  daily_goal_minutes: or(0, number),
  daily_study_time_minutes: or(0, number),
});
/**
 * Missing statistics come out as a record of zeros and never as undefined, which works because
 * LibraryUserStats has a fallback for each of its numbers.
 */
const LibraryFeedResponse = record({
  continue_watching: or([], list(LibraryContinueWatchingItem)),
  my_watchlist: or([], list(LibraryWatchlistItem)),
  user_stats: orEmpty(LibraryUserStats),
});
const LibraryUpdates = record({ count: or(undefined, number) });
/**
 * Close to HomeBanner but not interchangeable with it: here `action_type` may be absent. `{
 * image_url: null, title: 'Soon' }` is a banner in the academy and none on the home feed.
 */
const FeedBanner = record({
  image_url: given(or(null, text)),
  badge: or(undefined, localizedText),
  title: or(null, localizedText),
  description: or(undefined, localizedText),
  action_type: or(undefined, text),
  action_payload: or(undefined, text),
  video_id: or(undefined, text),
  series_id: or(undefined, text),
});
/**
 * Unlike in HomeFeedResponse, `sections` may be undefined here, and so may `data` itself. A hero
 * that is a mere text, such as 'soon', becomes undefined and leaves the sections untouched.
 */
const AcademyFeedResponse = record({
  success: or(false, flag),
  data: or(
    undefined,
    record({
      hero: or(undefined, FeedBanner),
      sections: or(undefined, list(FeedSection)),
      discovery_blocks: or(undefined, list(DiscoveryBlock)),
    }),
  ),
});
/**
 * What counts is `mediaId`; the entry's own id may be empty. Of `[{ mediaId: 'a' }, { media_id: …
 * }]` the first is kept with `id: ''`, and the second is dropped.
 */
const WatchlistItem = record({
  id: or('', text),
  userId: or(undefined, text),
  mediaId: filledText,
  mediaType: or(undefined, filledText),
  createdAt: or(undefined, text),
  title: or(undefined, text),
});
const CatalogSeries = record({
  formatType: or(undefined, text),
  format_type: or(undefined, text),
  id: filledText,
  title: or(undefined, localizedText),
  description: or(undefined, localizedText),
  posterUrl: or(undefined, text),
  poster_url: or(undefined, text),
  backdropUrl: or(undefined, text),
  backdrop_url: or(undefined, text),
  releaseYear: or(undefined, number),
  ageRating: or(undefined, filledText),
  genres: or(undefined, list(filledText)),
});
/**
 * Hls address and processing status each come under two names, neither preferred here. An
 * undefined `isComingSoon` means that the backend has not said, which is not the same as false.
 */
const MobileEpisode = record({
  id: filledText,
  title: or(undefined, localizedText),
  cover_url: or(undefined, text),
  episode_number: or(undefined, number),
  duration: or(undefined, number),
  status: or(undefined, filledText),
  hlsUrl: or(undefined, text),
  hls_url: or(undefined, text),
  processingStatus: or(undefined, filledText),
  processing_status: or(undefined, filledText),
  isComingSoon: or(undefined, flag),
  target_vocab_count: or(undefined, number),
  phrasal_verb_count: or(undefined, number),
  idiom_count: or(undefined, number),
  collocation_count: or(undefined, number),
});
/**
 * A season without a number keeps its episodes and gets null, so anything that sorts or labels by
 * this number has to allow for null.
 */
const MobileSeason = record({ season_number: or(null, number), episodes: or([], list(MobileEpisode)) });
/**
 * The series is required, since seasons alone cannot be shown as anything: `{ seasons: [] }` makes
 * the request fail. Seasons without a list, by contrast, become an empty one.
 */
const MobileSeriesDetails = record({ series: CatalogSeries, seasons: or([], list(MobileSeason)) });
/**
 * A title may be a plain text or a record by language. In such a record `{ en: 'A Coffee to Go',
 * fa: 7, de: null }` becomes `{ en: 'A Coffee to Go', fa: '7' }`: the number turns into a text and
 * the null language is left out.
 */
const CatalogVideo = record({
  level: or(undefined, text),
  durationSeconds: or(undefined, number),
  contentType: or(undefined, filledText),
  seriesId: or(undefined, text),
  seasonNumber: or(undefined, number),
  episodeNumber: or(undefined, number),
  targetVocabCount: or(undefined, number),
  phrasalVerbCount: or(undefined, number),
  idiomCount: or(undefined, number),
  collocationCount: or(undefined, number),
  grammarPointCount: or(undefined, number),
  resolutions: or(undefined, list(either(text, number))),
  hlsUrl: or(undefined, text),
  processingStatus: or(undefined, filledText),
  isComingSoon: or(undefined, flag),
  id: filledText,
  title: or(undefined, localizedText),
  description: or(undefined, localizedText),
  posterUrl: or(undefined, text),
  poster_url: or(undefined, text),
  backdropUrl: or(undefined, text),
  backdrop_url: or(undefined, text),
  releaseYear: or(undefined, number),
  ageRating: or(undefined, filledText),
  genres: or(undefined, list(filledText)),
});
const SubtitleTrack = record({ id: filledText, language: or('', text), fileUrl: or(undefined, text) });
/**
 * The three parts fail apart from each other. A broken series leaves the video and its subtitles
 * in place, so a reader must be ready for any of them to be undefined.
 */
const VideoDetails = record({
  video: or(undefined, CatalogVideo),
  subtitles: or(undefined, list(SubtitleTrack)),
  series: or(undefined, CatalogSeries),
});
const CatalogVideoRow = record({
  id: filledText,
  title: or(undefined, localizedText),
  posterUrl: or(undefined, text),
  genres: or(undefined, list(filledText)),
  level: or(undefined, text),
  durationSeconds: or(undefined, number),
  contentType: or(undefined, filledText),
  seriesId: or(undefined, text),
  status: or(undefined, filledText),
  target_vocab_count: or(undefined, number),
  phrasal_verb_count: or(undefined, number),
  idiom_count: or(undefined, number),
  collocation_count: or(undefined, number),
});
const CatalogSeriesRow = record({
  id: filledText,
  title: or(undefined, localizedText),
  posterUrl: or(undefined, text),
  genres: or(undefined, list(filledText)),
  status: or(undefined, filledText),
  formatType: or(undefined, text),
  format_type: or(undefined, text),
});
/**
 * Both lists may be missing, so an empty record is a valid answer here and not a failure. Readers
 * have to take undefined for no hits.
 */
const SearchResults = record({
  movies: or(undefined, list(CatalogVideoRow)),
  series: or(undefined, list(CatalogSeriesRow)),
});
/**
 * Holds the fields of CatalogVideoRow and CatalogSeriesRow together, because films and series come
 * mixed in one list. A field added to either row is not added here by itself.
 */
const ExploreRow = record({
  id: filledText,
  title: or(undefined, localizedText),
  posterUrl: or(undefined, text),
  genres: or(undefined, list(filledText)),
  level: or(undefined, text),
  durationSeconds: or(undefined, number),
  contentType: or(undefined, filledText),
  seriesId: or(undefined, text),
  status: or(undefined, filledText),
  target_vocab_count: or(undefined, number),
  phrasal_verb_count: or(undefined, number),
  idiom_count: or(undefined, number),
  collocation_count: or(undefined, number),
  formatType: or(undefined, text),
  format_type: or(undefined, text),
});
/**
 * Every counter and flag has a fallback, and the two dates may be undefined. It has to stay so:
 * PathsHome and MissionCompletion build this record out of nothing through `orEmpty`, which a
 * required field would prevent.
 */
const PathStreak = record({
  currentCount: or(0, number),
  longestCount: or(0, number),
  freezesAvailable: or(0, number),
  atRisk: or(false, flag),
  advancedToday: or(false, flag),
  freezeConsumed: or(false, flag),
  lastActiveDate: or(undefined, text),
  aliveUntil: or(undefined, text),
});
/**
 * A value of the wrong kind costs its field only: `category: ['teen']` becomes an empty text, and
 * the challenge stays because its id is there.
 */
const ChallengeSummary = record({
  id: filledText,
  slug: or('', text),
  title: or(null, localizedText),
  description: or(null, localizedText),
  level: or('', text),
  category: or('', text),
  coverImageUrl: or(null, text),
  trackMinutes: or(null, number),
  pathKey: or(null, text),
  nodeCount: or(0, number),
  completedNodeCount: or(0, number),
  progressPercent: or(0, number),
});
/**
 * There is no fallback for `lockState`, as either guess would open or close a node wrongly; a node
 * without it is dropped from the roadmap. A null score means none yet, in contrast to a score of
 * 0.
 */
const RoadmapNode = record({
  id: filledText,
  orderIndex: or(0, number),
  nodeType: or(null, filledText),
  title: or(null, localizedText),
  thumbnailUrl: or(null, text),
  durationMs: or(0, number),
  lockState: filledText,
  firstAttemptPreScore: or(null, number),
});
const DayItemNode = record({
  id: or('', text),
  videoId: or('', text),
  title: or(null, localizedText),
  clipStartMs: or(0, number),
  clipEndMs: or(0, number),
  durationMs: or(0, number),
  thumbnailUrl: or(null, text),
});
const DayItemGrammar = record({
  conceptId: or(0, number),
  conceptKey: or('', text),
  title: or('', text),
  titleFa: or('', text),
});
/**
 * `correctIndex` counts places in `options`, so no option may be dropped on its own. With options
 * `['a', null, 'c']` and index 2, leaving out the null would put the answer past the end.
 * `wholeList` fails instead, and the lesson loses this one exercise.
 */
const PathGrammarExercise = record({
  id: number,
  type: or(undefined, filledText),
  promptEn: or('', text),
  options: wholeList(filledText),
  correctIndex: number,
  explanationFa: or('', text),
});
const PathGrammarClipLine = record({
  nodeId: or('', text),
  videoId: or('', text),
  text: or('', text),
  highlightEn: or('', text),
  noteFa: or('', text),
  atMs: or(0, number),
  startMs: or(0, number),
  endMs: or(0, number),
});
const PathGrammarLesson = record({
  conceptKey: or('', text),
  title: or('', text),
  titleFa: or('', text),
  level: or('', text),
  descriptionFa: or('', text),
  descriptionEn: or(null, text),
  structureEn: or('', text),
  examples: or([], list(record({ en: or('', text), fa: or('', text) }))),
  mistakes: or([], list(record({ mistakeFa: or('', text), wrongEn: or('', text), correctEn: or('', text) }))),
  exercises: or([], list(PathGrammarExercise)),
  clipLine: or(null, PathGrammarClipLine),
});
/**
 * An item needs an id and a type. Its content is spread over `node`, `grammar` and `lesson`, each
 * of which may fail alone, so the type does not promise that the matching part is there.
 */
const ChallengeDayItem = record({
  id: filledText,
  dayIndex: or(0, number),
  order: or(0, number),
  type: filledText,
  estMinutes: or(undefined, number),
  nodeId: or(null, text),
  completed: or(false, flag),
  node: or(null, DayItemNode),
  grammar: or(null, DayItemGrammar),
  lesson: or(undefined, PathGrammarLesson),
});
/**
 * The index is required because a fallback of 0 would pass for a real place among the days. A day
 * without items gets an empty list.
 */
const ChallengeDay = record({
  dayIndex: number,
  estMinutes: or(0, number),
  items: or([], list(ChallengeDayItem)),
  status: or(null, filledText),
  lockedBy: or(null, text),
  itemCount: or(0, number),
  completedItemCount: or(0, number),
});
/**
 * A missing streak is filled with zeros, so `streak.currentCount` can be read at once.
 * `activeChallenge` and `todayDay` are null when there is none, whereas `todayNode` is undefined.
 */
const PathsHome = record({
  streak: orEmpty(PathStreak),
  missionDoneToday: or(undefined, flag),
  activeChallenge: or(null, ChallengeSummary),
  todayNode: or(undefined, RoadmapNode),
  todayDay: or(null, ChallengeDay),
  xpTotal: or(0, number),
  serverNow: or(undefined, text),
});
const ChallengeTrack = record({
  trackMinutes: number,
  active: or(false, flag),
  available: or(false, flag),
  challengeId: or(null, text),
  dayCount: or(0, number),
  enrolled: or(false, flag),
  status: or(null, filledText),
  currentDayIndex: or(null, number),
  completedDays: or(0, number),
  progressPercent: or(0, number),
});
const PathCatalogEntry = record({
  pathKey: filledText,
  level: or('', text),
  title: or(null, localizedText),
  description: or(null, localizedText),
  category: or('', text),
  coverImageUrl: or(null, text),
  tracks: or([], list(ChallengeTrack)),
});
const ChallengeEnrollment = record({
  status: or(null, filledText),
  currentDayIndex: or(0, number),
  currentOrderIndex: or(null, number),
  startedAt: or('', text),
  lastActivityAt: or('', text),
  completedAt: or(null, text),
});
/**
 * The challenge itself is required. What follows from its lack depends on the endpoint: fetching a
 * challenge throws, while enrolling falls back to `data: undefined`, so that an enrolment that
 * went through is not taken for a failed one.
 */
const ChallengeDetail = record({
  challenge: ChallengeSummary,
  isDayModel: or(false, flag),
  dayCount: or(0, number),
  enrollment: or(null, ChallengeEnrollment),
  tracks: or([], list(ChallengeTrack)),
});
const ChallengeDayList = record({
  days: or([], list(ChallengeDay)),
  challengeId: or('', text),
  level: or('', text),
  trackMinutes: or(undefined, number),
  currentDayIndex: or(0, number),
  completed: or(false, flag),
  dayCount: or(0, number),
});
/**
 * The same fields as in ChallengeDayList, but with one required day. There a broken day is dropped
 * from the list; here nothing would be left to show, so the reply fails.
 */
const ChallengeDayReply = record({
  day: ChallengeDay,
  challengeId: or('', text),
  level: or('', text),
  trackMinutes: or(undefined, number),
  currentDayIndex: or(0, number),
  completed: or(false, flag),
  dayCount: or(0, number),
});
/**
 * Though each field has a fallback, an empty record is no answer here, and the request fails.
 * Otherwise a reply that says nothing would read as an item completed for 0 points.
 */
const DayItemCompletion = record({
  dayCompleted: or(false, flag),
  alreadyCompleted: or(false, flag),
  isFirstAttempt: or(false, flag),
  xpAwarded: or(0, number),
  xpTotal: or(0, number),
  results: or([], list(record({ exerciseId: number, correct: or(false, flag), answerEn: or('', text) }))),
});
const ChallengeRoadmap = record({
  challenge: or(null, ChallengeSummary),
  nodes: or([], list(RoadmapNode)),
  currentNodeId: or(null, text),
});
const HintBudget = record({ max: or(0, number), used: or(0, number) });
/**
 * Both times are required, since a fallback of 0 would play another stretch of the film. The clip
 * in turn is required by MissionAttempt, so an attempt without usable times fails as a whole.
 */
const MissionClip = record({ hlsUrl: or('', text), startMs: number, endMs: number, videoId: or('', text) });
/**
 * One broken option makes the whole question none, because the missing option might be the right
 * one. Of the questions `{ id: 'a' }` and `{ id: 'b', options: [{ id: 'c' }, null] }` neither is
 * left, and the list around them comes out empty.
 */
const MissionQuestion = record({
  id: filledText,
  prompt: or('', text),
  options: wholeList(record({ id: filledText, text: or('', text) })),
  replayHint: or(undefined, flag),
});
/**
 * `attemptId` is required because the later steps of an attempt are addressed by an id. The
 * content version may be a text or a number, so compare it with care.
 */
const MissionAttempt = record({
  attemptId: filledText,
  nodeType: or(null, filledText),
  contentVersion: or(null, either(text, number)),
  maxPlayCount: or(undefined, number),
  hints: or(null, HintBudget),
  clip: MissionClip,
  preQuestions: or([], list(MissionQuestion)),
  sceneIntroFa: or(null, text),
  replayed: or(false, flag),
});
const MissionQuestionResult = record({
  questionId: filledText,
  selectedOptionId: or('', text),
  correctOptionId: or('', text),
  isCorrect: or(false, flag),
  explanation: or('', text),
});
/**
 * A cue needs both its times, while a word of the vocabulary may do without one, as it can be
 * shown untimed. An empty record is not taken for a lesson without content: MissionPreResult then
 * has `learn: null`.
 */
const MissionLearn = record({
  cues: or(
    [],
    list(
      record({
        index: or(undefined, number),
        text: or('', text),
        textFa: or(undefined, text),
        startMs: number,
        endMs: number,
      }),
    ),
  ),
  vocab: or(
    [],
    list(
      record({
        term: filledText,
        meaningFa: or('', text),
        example: or(undefined, text),
        startMs: or(undefined, number),
      }),
    ),
  ),
  targetPhrase: or('', text),
  targetPhraseStartMs: or(undefined, number),
  targetPhraseEndMs: or(undefined, number),
});
const TrendPoint = record({ orderIndex: or(0, number), preScore: or(0, number) });
/**
 * Scores are null when unknown, so that they cannot be mistaken for a result of 0. The sums and
 * counts do fall back to 0, and the streak is filled up from its own fallbacks.
 */
const MissionCompletion = record({
  preScore: or(null, number),
  postScore: or(null, number),
  postResults: or(undefined, list(MissionQuestionResult)),
  correctAnswers: or(0, number),
  questionCount: or(0, number),
  xpAwarded: or(0, number),
  xpTotal: or(0, number),
  isFirstAttempt: or(false, flag),
  replayed: or(false, flag),
  dayCompleted: or(false, flag),
  completedDayIndex: or(null, number),
  challengeCompleted: or(false, flag),
  trend: or([], list(TrendPoint)),
  streak: orEmpty(PathStreak),
});
/**
 * `{ score: 4, learn: {} }` keeps its score and gets `learn: null` and `completion: null`.
 * `postQuestions` is undefined if it was not sent, but an empty list if every question in it was
 * broken.
 */
const MissionPreResult = record({
  score: or(0, number),
  results: or(undefined, list(MissionQuestionResult)),
  sceneContext: or(null, text),
  learn: or(null, MissionLearn),
  postQuestions: or(undefined, list(MissionQuestion)),
  nextStep: or('', text),
  completion: or(null, MissionCompletion),
  hints: or(undefined, HintBudget),
});
/**
 * The client's own id is what ties a result to the attempt it belongs to, so a result without it
 * is dropped. One without a completion stays and can still tell its status and code.
 */
const AttemptSyncResult = record({
  results: or(
    [],
    list(
      record({
        clientAttemptId: filledText,
        status: or('', text),
        code: or(undefined, text),
        completion: or(undefined, MissionCompletion),
      }),
    ),
  ),
});
const XpLedgerItem = record({
  id: filledText,
  amount: or(0, number),
  reason: or('', text),
  sourceId: or('', text),
  createdAt: or('', text),
});
const XpLedgerPage = record({
  xpTotal: or(0, number),
  items: or([], list(XpLedgerItem)),
  page: or(0, number),
  limit: or(0, number),
  totalCount: or(0, number),
  totalPages: or(0, number),
});
/**
 * A scene needs its film and both times to be played. `{ id: 's' }` has none of them, so the scene
 * is none and the reply holds `scene: undefined`.
 */
const DailyScene = record({
  id: filledText,
  videoId: filledText,
  seriesId: or(undefined, text),
  startMs: number,
  endMs: number,
  level: or('', text),
  phraseCount: or(0, number),
  sceneNumber: or(0, number),
  sceneTotal: or(0, number),
  title: or(null, localizedText),
  hook: or(null, localizedText),
  artworkUrl: or(null, text),
  durationMs: or(0, number),
});
/**
 * No scene for today and a scene that cannot be used look the same to a reader: both are
 * undefined, and neither fails the request.
 */
const DailySceneReply = record({ scene: or(undefined, DailyScene) });
const GrammarRoadmapConcept = record({
  concept_key: filledText,
  title: or('', text),
  title_fa: or('', text),
  cefr_level: or('', text),
  mastered: or(false, flag),
  quiz_passed: or(false, flag),
});
const GrammarRoadmapAct = record({ act_order: or(0, number), concepts: or([], list(GrammarRoadmapConcept)) });
const GrammarRoadmap = record({
  level: or(undefined, text),
  progress_percent: or(undefined, number),
  acts: or(undefined, list(GrammarRoadmapAct)),
});
const GrammarConceptExample = record({
  id: filledText,
  video_id: or('', text),
  video_title: or(null, localizedText),
  example_sentence: or('', text),
  highlight_en: or(null, text),
  note_fa: or(null, text),
  subtitle_timestamp: or(0, number),
});
/**
 * The two kinds of examples differ when absent: `examples` is an empty list, `curated_examples`
 * and `common_mistakes` are undefined. A mistake needs an id; a curated example has none.
 */
const GrammarConceptDetail = record({
  concept_key: or('', text),
  title: or('', text),
  title_fa: or('', text),
  description_fa: or(null, text),
  description_en: or(null, text),
  structure_en: or(null, text),
  example_en: or(null, text),
  curated_examples: or(undefined, list(record({ en: or('', text), fa: or('', text) }))),
  common_mistakes: or(
    undefined,
    list(record({ id: filledText, mistake_fa: or('', text), wrong_en: or('', text), correct_en: or('', text) })),
  ),
  examples: or([], list(GrammarConceptExample)),
});
const VideoGrammarPoint = record({
  id: filledText,
  subtitle_timestamp: or(0, number),
  note_fa: or(null, text),
  example_sentence: or('', text),
});
const VideoGrammarGroup = record({
  concept_key: or('', text),
  title: or('', text),
  title_fa: or('', text),
  explanation_fa: or(null, text),
  points: or([], list(VideoGrammarPoint)),
});
const VideoGrammar = record({ groups: or(undefined, list(VideoGrammarGroup)) });
/**
 * Start and end may stand on the card or in its `video`, and this shape does not reconcile them.
 * `nextReviewDate` is null when unknown, never an invented date.
 */
const ServerFlashcard = record({
  id: filledText,
  vocabulary: or(undefined, record({ word: or('', text), aiBaseTranslation: or('', text), pos: or(undefined, text) })),
  boxNumber: or(0, number),
  nextReviewDate: or(null, text),
  videoId: or(undefined, text),
  videoTimestamp: or(undefined, number),
  contextSentence: or(undefined, text),
  video: or(
    undefined,
    record({ hlsUrl: or(undefined, text), startTime: or(undefined, number), endTime: or(undefined, number) }),
  ),
  startTime: or(undefined, number),
  endTime: or(undefined, number),
  type: or(undefined, filledText),
  localMediaKey: or(undefined, text),
  localMediaTitle: or(undefined, text),
});
/**
 * `totalPages` stands beside `data` and not within it, so this shape describes the entire reply
 * and goes into the table below without a record around it.
 */
const FlashcardPage = record({ data: list(ServerFlashcard), totalPages: or(undefined, number) });
/**
 * The second is required: a fallback of 0 would look like a film not yet begun. An entry without
 * it is dropped.
 */
const VideoProgressEntry = record({ videoId: filledText, lastWatchedSecond: number, isCompleted: or(false, flag) });
const AiExplainResult = record({
  type: or(undefined, filledText),
  translation: filledText,
  explanation_fa: or('', text),
  explanation_en: or('', text),
  grammar_notes: or(undefined, text),
  example: or(undefined, text),
});
const AiUsage = record({ used: or(0, number), limit: or(0, number) });
/**
 * A number for an id is taken as text, 7 as '7', and a title that is a record becomes an empty
 * text. An action must match one of its two forms in full: `{ type: 'external' }` without a url
 * fits neither, so the message stays with `actionData: null`.
 */
const InboxNotification = record({
  id: filledText,
  title: or('', text),
  body: or('', text),
  isRead: or(false, flag),
  imageUrl: or(null, text),
  createdAt: or('', text),
  data: or(undefined, recordOf(text)),
  actionData: or(
    null,
    either(
      record({ type: word('external'), url: filledText }),
      record({
        type: word('internal'),
        screen: filledText,
        params: or(undefined, recordOf(text)),
        label: or(undefined, text),
      }),
    ),
  ),
  deepLinkData: or(
    null,
    record({ screen: or(undefined, text), videoId: or(undefined, text), seriesId: or(undefined, text) }),
  ),
});
const ActiveWordCheckNote = record({ from: or('', text), to: or('', text), why_fa: or('', text) });
const ActiveWordCheck = record({
  verdict: filledText,
  used_word: or(false, flag),
  corrected_en: or(null, text),
  natural_en: or('', text),
  feedback_fa: or('', text),
  notes: or([], list(ActiveWordCheckNote)),
});
const ActiveWordPrompt = record({ word: filledText, situation_fa: or('', text), question_en: or('', text) });
/**
 * Differs from AiExplainResult in one point: `type` is required here and optional there.
 */
const StreamedExplanation = record({
  type: filledText,
  translation: filledText,
  explanation_fa: or('', text),
  explanation_en: or('', text),
  grammar_notes: or(undefined, text),
  example: or(undefined, text),
});
const AiTranslateResponse = record({ translation: filledText, explanation: or(undefined, text) });
/**
 * A replay is whole or undefined, as one end of a stretch is of no use. The budget of hints is
 * filled with zeros when it is missing.
 */
const MissionHint = record({
  hintType: filledText,
  eliminatedOptionId: or(undefined, text),
  replay: or(undefined, record({ startMs: number, endMs: number })),
  hints: orEmpty(HintBudget),
  questionId: or('', text),
});
/**
 * A plain `list` is enough for the distractors, unlike the options of PathGrammarExercise: the
 * right answer stands apart in `answer_en`, so dropping a distractor moves nothing.
 */
const GrammarQuizItem = record({
  id: filledText,
  type: or(undefined, filledText),
  prompt_en: filledText,
  answer_en: filledText,
  distractors_en: or([], list(filledText)),
  explanation_fa: or('', text),
  difficulty: or('', text),
  source_example_id: or(undefined, text),
});
const ConceptQuiz = record({ items: or(undefined, list(GrammarQuizItem)) });
/**
 * Nearly everything is required, since a prompt without its message or button could not be shown.
 * A broken one comes out as `data: null`, just as when there is none.
 */
const NokPrompt = record({
  id: filledText,
  key: filledText,
  placement: filledText,
  message: filledText,
  buttonLabel: filledText,
  target: record({ kind: filledText, id: or(null, text) }),
});

/**
 * Every key is optional, so the compiler does not notice an endpoint without an entry: readReply
 * then passes its reply on unread under the promised type. Most shapes sit in a record with
 * `data`, because that wrapper is part of the reply. A required `data` makes its absence a
 * failure, while one with `or` makes it an answer. The keys must match the names in Endpoint to
 * the letter, placeholders included.
 */
export const replyShapes: { [Name in Endpoint]?: words.Shape } = {
  'GET /api/v1/home/feed': HomeFeedResponse,
  'GET /api/v1/feed/library': LibraryFeedResponse,
  'GET /api/user/library-updates': LibraryUpdates,
  'GET /api/v1/academy/feed': AcademyFeedResponse,
  'DELETE /api/v1/admin/home/banners/{id}': record({
    data: or(undefined, record({ mode: or(undefined, filledText) })),
    message: or(undefined, filledText),
  }),
  'DELETE /api/v1/admin/home/sections/{id}': record({
    data: or(undefined, record({ mode: or(undefined, filledText) })),
    message: or(undefined, filledText),
  }),
  'DELETE /api/v1/admin/academy/sections/{id}': record({
    data: or(undefined, record({ mode: or(undefined, filledText) })),
    message: or(undefined, filledText),
  }),
  'POST /api/v1/admin/academy/sections/{id}/items': record({ message: or(undefined, word('create')) }),
  'DELETE /api/v1/admin/academy/sections/{id}/items/{itemId}': record({ message: or(undefined, word('delete')) }),
  'DELETE /api/v1/admin/academy/banners/{id}': record({
    data: or(undefined, record({ mode: or(undefined, filledText) })),
    message: or(undefined, filledText),
  }),
  'GET /api/v1/watchlist': record({ data: list(WatchlistItem) }),
  'GET /api/v1/mobile/series/{id}/details': record({ data: MobileSeriesDetails }),
  'GET /api/v1/videos/{id}/details': record({ data: VideoDetails }),
  'GET /api/v1/videos/{id}': record({ data: CatalogVideo }),
  'GET /api/v1/series/{id}': record({ data: CatalogSeries }),
  'GET /api/v1/search': record({ data: SearchResults }),
  'GET /api/v1/videos/explore': record({ data: list(ExploreRow) }),
  'GET /api/v1/paths/home': record({ data: PathsHome }),
  'GET /api/v1/paths/catalog': record({ data: list(PathCatalogEntry) }),
  'POST /api/v1/paths/enroll': record({ data: or(undefined, ChallengeDetail) }),
  'GET /api/v1/challenges': record({ data: list(ChallengeSummary) }),
  'GET /api/v1/challenges/{id}': record({ data: ChallengeDetail }),
  'GET /api/v1/challenges/{id}/days': record({ data: ChallengeDayList }),
  'GET /api/v1/challenges/{id}/days/{dayIndex}': record({ data: ChallengeDayReply }),
  'POST /api/v1/challenges/{id}/days/{dayIndex}/items/{itemId}/complete': record({ data: DayItemCompletion }),
  'GET /api/v1/challenges/{id}/roadmap': record({ data: ChallengeRoadmap }),
  'POST /api/v1/nodes/{id}/attempts': record({ data: MissionAttempt }),
  'POST /api/v1/attempts/{id}/pre': record({ data: MissionPreResult }),
  'POST /api/v1/attempts/{id}/complete': record({ data: MissionCompletion }),
  'POST /api/v1/attempts/sync': record({ data: AttemptSyncResult }),
  'GET /api/v1/me/xp': record({ data: XpLedgerPage }),
  'GET /api/v1/me/daily-scene': record({ data: DailySceneReply }),
  'GET /api/v1/me/scenes/{id}': record({ data: DailySceneReply }),
  'GET /api/v1/grammar/roadmap': record({ data: GrammarRoadmap }),
  'GET /api/v1/grammar/concepts/{conceptKey}': record({ data: GrammarConceptDetail }),
  'GET /api/v1/videos/{videoId}/grammar': record({ data: VideoGrammar }),
  'GET /api/v1/me/flashcards': FlashcardPage,
  'POST /api/v1/me/flashcards': record({ data: record({ id: filledText }) }),
  'POST /api/v1/watch/sessions': record({ data: record({ sessionId: filledText }) }),
  'GET /api/v1/me/video-progress': record({ data: list(VideoProgressEntry) }),
  'POST /api/v1/ai/explain': record({ data: AiExplainResult }),
  'GET /api/v1/ai/usage': record({ data: AiUsage }),
  'GET /api/v1/me/notifications': record({ data: list(InboxNotification) }),
  'POST /api/auth/request-password-reset': or(null, record({ status: or(undefined, flag) })),
  'POST /api/v1/uploads': record({ data: record({ key: filledText }) }),
  'POST /api/v1/ai/active-words/check': record({ data: ActiveWordCheck }),
  'POST /api/v1/ai/active-words/prompts': record({ data: record({ items: or([], list(ActiveWordPrompt)) }) }),
  'POST /api/v1/ai/explain/stream': record({ data: StreamedExplanation }),
  'POST /api/v1/ai/speech/transcribe': record({ data: record({ text: or(undefined, text) }) }),
  'POST /api/v1/ai/translate': AiTranslateResponse,
  'POST /api/v1/attempts/{id}/hints': record({ data: MissionHint }),
  'POST /api/v1/auth/player-link': record({ data: record({ code: filledText }) }),
  'GET /api/v1/grammar/concepts/{conceptKey}/quiz': record({ data: ConceptQuiz }),
  'GET /api/v1/nok-prompts/current': record({ data: or(null, NokPrompt) }),
};
