/*
 * Describes the backend's endpoints as types alone: a key of method and path leads to what the
 * call sends and what it gets back. Most keys sit in tables grouped by tag, and a flat table
 * beside them holds the calls made without bindings. At the end the two kinds are joined into one
 * union, whose keys become the list of legal endpoint names, and two lookups lead from a name back
 * to its entry and to its reply. The file itself leaves no code at run time, so a wrong entry
 * shows up as a wrong promise to callers, not as an error here.
 */
import type { FilePart } from '@/platform/filePart';
import type { CreateVideoDtoStatus } from './model/createVideoDtoStatus';
import type { DeleteApiV1AdminAcademyBannersId200DataMode } from './model/deleteApiV1AdminAcademyBannersId200DataMode';
import type { DeleteApiV1AdminAcademyBannersId200Message } from './model/deleteApiV1AdminAcademyBannersId200Message';
import type { DeleteApiV1AdminAcademyBannersIdMode } from './model/deleteApiV1AdminAcademyBannersIdMode';
import type { DeleteApiV1AdminAcademySectionsId200DataMode } from './model/deleteApiV1AdminAcademySectionsId200DataMode';
import type { DeleteApiV1AdminAcademySectionsId200Message } from './model/deleteApiV1AdminAcademySectionsId200Message';
import type { DeleteApiV1AdminAcademySectionsIdItemsItemId200Message } from './model/deleteApiV1AdminAcademySectionsIdItemsItemId200Message';
import type { DeleteApiV1AdminAcademySectionsIdMode } from './model/deleteApiV1AdminAcademySectionsIdMode';
import type { DeleteApiV1AdminHomeBannersId200DataMode } from './model/deleteApiV1AdminHomeBannersId200DataMode';
import type { DeleteApiV1AdminHomeBannersId200Message } from './model/deleteApiV1AdminHomeBannersId200Message';
import type { DeleteApiV1AdminHomeBannersIdMode } from './model/deleteApiV1AdminHomeBannersIdMode';
import type { DeleteApiV1AdminHomeSectionsId200DataMode } from './model/deleteApiV1AdminHomeSectionsId200DataMode';
import type { DeleteApiV1AdminHomeSectionsId200Message } from './model/deleteApiV1AdminHomeSectionsId200Message';
import type { DeleteApiV1AdminHomeSectionsIdMode } from './model/deleteApiV1AdminHomeSectionsIdMode';
import type { GetApiV1AdminAnalyticsOverviewSort } from './model/getApiV1AdminAnalyticsOverviewSort';
import type { PostApiV1AdminAcademySectionsIdItems201Message } from './model/postApiV1AdminAcademySectionsIdItems201Message';
import type { PostApiV1AdminVideosImportBodyStatus } from './model/postApiV1AdminVideosImportBodyStatus';
import type { PostApiV1AdminVideosUploadBodyStatus } from './model/postApiV1AdminVideosUploadBodyStatus';
import type { FeedbackRequest, PasswordChangeRequest, ProfileUpdateRequest } from './shapes/account';
import type {
  ActiveWordCheck,
  ActiveWordCheckRequest,
  ActiveWordPrompt,
  ActiveWordPromptsRequest,
  AiExplainRequest,
  AiExplainResult,
  AiTranslateRequest,
  AiTranslateResponse,
  AiUsage,
  StreamedExplanation,
  TranscriptionRequest,
} from './shapes/ai';
import type {
  CatalogSeries,
  CatalogVideo,
  ExploreParams,
  ExploreRow,
  MobileSeriesDetails,
  SearchParams,
  SearchResults,
  VideoDetails,
  WatchlistItem,
  WatchlistToggleRequest,
} from './shapes/catalog';
import type { AcademyFeedResponse, HomeFeedResponse, LibraryFeedResponse, LibraryUpdates } from './shapes/feeds';
import type {
  FlashcardCreateRequest,
  FlashcardPage,
  FlashcardReviewRequest,
  FlashcardUpdateRequest,
} from './shapes/flashcards';
import type {
  ConceptProgressRequest,
  ConceptQuiz,
  GrammarConceptDetail,
  GrammarRoadmap,
  VideoGrammar,
} from './shapes/grammar';
import type {
  AttemptCompleteRequest,
  AttemptHintRequest,
  AttemptPreRequest,
  AttemptSyncResult,
  MissionAttempt,
  MissionCompletion,
  MissionHint,
  MissionPreResult,
  NodeAttemptRequest,
  PathAttemptQueueItem,
} from './shapes/missions';
import type { NokPrompt } from './shapes/nokPrompts';
import type { FcmTokenRequest, InboxNotification, NotificationPrefs } from './shapes/notifications';
import type {
  ChallengeDayList,
  ChallengeDayReply,
  ChallengeDetail,
  ChallengeRoadmap,
  ChallengeSummary,
  DayItemCompletion,
  DayItemCompletionRequest,
  PathCatalogEntry,
  PathEnrollRequest,
  PathsHome,
  XpLedgerPage,
} from './shapes/paths';
import type { Needed } from './shapes/needed';
import type { DailySceneReply } from './shapes/scenes';
import type {
  EndWatchSessionDto,
  PlaybackEventBatch,
  StartWatchSessionDto,
  UpdateWatchProgressDto,
  UpsertVideoProgressDto,
  VideoProgressEntry,
} from './shapes/watch';

/** The envelope of most replies. */
export type Data<T> = { data: Needed<T> };

/**
 * Both fields may be left out, so `{}` is a legal page. The type sets no range and does not say
 * whether counting starts at 0 or 1. The XP ledger, flashcards, video progress and notifications
 * share it, so a field added here is offered by all four.
 */
export type Page = { page?: number; limit?: number };

/**
 * Unlike `Data`, nothing here is required: `{}` fits, and so does a reply with a message and no
 * data. Code that reads the mode has to go through `data?.mode` and be ready for undefined.
 */
export type AdminReply<TMode, TMessage> = { data?: { mode?: TMode }; message?: TMessage };

/**
 * The endpoints that have bindings, by tag: `npx tsx scripts/api/generate.ts` makes a file of bindings from each tag.
 * `params` are query parameters, `body` is sent as JSON and `form` as a multipart form with its fields in this order.
 * `object` stands where nothing in the app builds the content. A reply that is `unknown` is not read: every status of
 * success is the backend's yes, whatever comes with it. Every other reply has to hold what its type says.
 */
export interface Operations {
  /**
   * Plain reads with no input. Their replies are not wrapped in `Data`, so each feed type has to
   * describe the whole body, envelope included. The library updates live under `/api/user`,
   * without the `v1` of their neighbours.
   */
  feeds: {
    'GET /api/v1/home/feed': { reply: HomeFeedResponse };
    'GET /api/v1/feed/library': { reply: LibraryFeedResponse };
    'GET /api/user/library-updates': { reply: LibraryUpdates };
    'GET /api/v1/academy/feed': { reply: AcademyFeedResponse };
  };

  /**
   * Home and academy have parallel sets of banners and sections. A reorder is a PUT on the fixed
   * word `reorder`, while an edit is a PATCH on `{id}`, so the method keeps the two apart even
   * though the paths have the same shape. Items hang under `{sectionId}` for home but under `{id}`
   * for academy; the bindings name their arguments after the placeholders, so the two are not
   * called alike.
   */
  feedsAdmin: {
    'GET /api/v1/admin/home/banners': { reply: unknown };
    'POST /api/v1/admin/home/banners': { body: object; reply: unknown };
    'PUT /api/v1/admin/home/banners/reorder': { body: object; reply: unknown };
    'PATCH /api/v1/admin/home/banners/{id}': { body: object; reply: unknown };
    'DELETE /api/v1/admin/home/banners/{id}': {
      /**
       * The mode travels in the query, since these deletes have no body. It is optional, so a call
       * without it compiles and leaves the choice to the backend.
       */
      params: { mode?: DeleteApiV1AdminHomeBannersIdMode };
      /**
       * The order of the arguments matters: first the mode found inside `data`, then the message
       * beside it. The reply's mode has a type of its own, apart from the one of the query
       * parameter.
       */
      reply: AdminReply<DeleteApiV1AdminHomeBannersId200DataMode, DeleteApiV1AdminHomeBannersId200Message>;
    };
    'GET /api/v1/admin/home/sections': { reply: unknown };
    'POST /api/v1/admin/home/sections': { body: object; reply: unknown };
    'PATCH /api/v1/admin/home/sections/{id}': { body: object; reply: unknown };
    'DELETE /api/v1/admin/home/sections/{id}': {
      /**
       * A separate type from the one for banners, so a mode added for sections does not become
       * legal for banners.
       */
      params: { mode?: DeleteApiV1AdminHomeSectionsIdMode };
      /**
       * This reply is read, while the other section calls for home leave theirs `unknown`. It must
       * therefore fit `AdminReply`, though an empty object is enough for that.
       */
      reply: AdminReply<DeleteApiV1AdminHomeSectionsId200DataMode, DeleteApiV1AdminHomeSectionsId200Message>;
    };
    'PUT /api/v1/admin/home/sections/reorder': { body: object; reply: unknown };
    'POST /api/v1/admin/home/sections/{sectionId}/items': { body: object; reply: unknown };
    'PUT /api/v1/admin/home/sections/{sectionId}/items/reorder': { body: object; reply: unknown };
    'DELETE /api/v1/admin/home/sections/{sectionId}/items/{itemId}': { reply: unknown };
    'GET /api/v1/admin/academy/sections': { reply: unknown };
    'POST /api/v1/admin/academy/sections': { body: object; reply: unknown };
    'PATCH /api/v1/admin/academy/sections/{id}': { body: object; reply: unknown };
    'DELETE /api/v1/admin/academy/sections/{id}': {
      /**
       * Typed apart from the mode for home sections: the two deletes can come to accept different
       * values without touching each other.
       */
      params: { mode?: DeleteApiV1AdminAcademySectionsIdMode };
      /**
       * Same shape as the reply for home sections, but with the academy's own values for mode and
       * message.
       */
      reply: AdminReply<DeleteApiV1AdminAcademySectionsId200DataMode, DeleteApiV1AdminAcademySectionsId200Message>;
    };
    'PUT /api/v1/admin/academy/sections/reorder': { body: object; reply: unknown };
    'POST /api/v1/admin/academy/sections/{id}/items': {
      /**
       * Any object passes the compiler here, so a missing or misspelt field is noticed only by the
       * backend.
       */
      body: object;
      /**
       * Only the message is described, and it may be absent. The same call for home sections has
       * an `unknown` reply, so code shared by both cannot count on a message.
       */
      reply: { message?: PostApiV1AdminAcademySectionsIdItems201Message };
    };
    'PUT /api/v1/admin/academy/sections/{id}/items/reorder': { body: object; reply: unknown };
    'DELETE /api/v1/admin/academy/sections/{id}/items/{itemId}': {
      /**
       * Removing an item takes no mode, unlike removing its section, and the reply has no `data`
       * to report one.
       */
      reply: { message?: DeleteApiV1AdminAcademySectionsIdItemsItemId200Message };
    };
    'GET /api/v1/admin/academy/banners': { reply: unknown };
    'POST /api/v1/admin/academy/banners': { body: object; reply: unknown };
    'PUT /api/v1/admin/academy/banners/reorder': { body: object; reply: unknown };
    'PATCH /api/v1/admin/academy/banners/{id}': { body: object; reply: unknown };
    'DELETE /api/v1/admin/academy/banners/{id}': {
      /**
       * The fourth delete that takes a mode, after home banners, home sections and academy
       * sections. The deletes of single items do not.
       */
      params: { mode?: DeleteApiV1AdminAcademyBannersIdMode };
      /**
       * A caller that gets no `data.mode` back cannot tell from the reply which mode was applied,
       * since both levels are optional.
       */
      reply: AdminReply<DeleteApiV1AdminAcademyBannersId200DataMode, DeleteApiV1AdminAcademyBannersId200Message>;
    };
  };

  /**
   * The toggle's reply is not read, so it does not tell whether the entry was added or removed.
   * That has to come from reading the list again.
   */
  watchlist: {
    'GET /api/v1/watchlist': { reply: Data<WatchlistItem[]> };
    'POST /api/v1/watchlist/toggle': { body: WatchlistToggleRequest; reply: unknown };
  };

  /**
   * A tag with a single endpoint still gets its own table, because the bindings are made tag by
   * tag.
   */
  mobileSeries: {
    'GET /api/v1/mobile/series/{id}/details': { reply: Data<MobileSeriesDetails> };
  };

  /**
   * `explore` stands where `/videos/{id}` has its id, so the two paths overlap in shape; the full
   * key, not the pattern, tells them apart here. The reads with a typed reply use `Data`, while
   * movies, the series list and subtitles are open on the reply side and promise nothing to a
   * caller.
   */
  catalog: {
    'GET /api/v1/videos/{id}/details': { reply: Data<VideoDetails> };
    'GET /api/v1/videos/{id}': { reply: Data<CatalogVideo> };
    'GET /api/v1/series/{id}': { reply: Data<CatalogSeries> };
    'GET /api/v1/search': { params: SearchParams; reply: Data<SearchResults> };
    'GET /api/v1/videos/explore': { params: ExploreParams; reply: Data<ExploreRow[]> };
    'GET /api/v1/movies': { params: object; reply: unknown };
    'GET /api/v1/series': { params: object; reply: unknown };
    'GET /api/v1/videos/{id}/subtitles': { reply: unknown };
  };

  /**
   * The tag covers both `/internal` and `/admin` paths. Creating a video checks `status` when it
   * is given and lets every other field through as unknown, so a misspelt name still compiles. The
   * import template is the one reply made of bytes: it is an `ArrayBuffer`, and treating it as
   * JSON would fail.
   */
  catalogAdmin: {
    'GET /api/v1/internal/videos': { params: object; reply: unknown };
    'GET /api/v1/internal/series': { params: object; reply: unknown };
    'POST /api/v1/admin/series': { body: object; reply: unknown };
    'PUT /api/v1/admin/series/{id}': { body: object; reply: unknown };
    'DELETE /api/v1/admin/series/{id}': { reply: unknown };
    'GET /api/v1/admin/videos': { params: object; reply: unknown };
    'POST /api/v1/admin/videos': { body: { status?: CreateVideoDtoStatus; [name: string]: unknown }; reply: unknown };
    'PUT /api/v1/admin/videos/{id}': { body: object; reply: unknown };
    'DELETE /api/v1/admin/videos/{id}': { reply: unknown };
    'GET /api/v1/admin/videos/import/template': { params: object; reply: ArrayBuffer };
    'POST /api/v1/admin/videos/import': {
      /**
       * No field is required, not even the file, so an empty form compiles. The fields are sent in
       * the order written here, which makes moving a line a change to the request.
       */
      form: {
        file?: FilePart;
        seriesId?: string;
        contentType?: string;
        level?: string;
        ageRating?: string;
        /**
         * The import and the single upload each have a status type of their own, separate again
         * from the one for creating a video, so a new value has to be added to each that should
         * take it.
         */
        status?: PostApiV1AdminVideosImportBodyStatus;
      };
      reply: unknown;
    };
    'POST /api/v1/admin/videos/upload': {
      /**
       * Mixes text, numbers and a file. A multipart form has no number type, so a `seasonNumber`
       * of 2 goes out as the text "2".
       */
      form: {
        file?: FilePart;
        title?: string;
        seriesId?: string;
        seasonNumber?: number;
        episodeNumber?: number;
        level?: string;
        status?: PostApiV1AdminVideosUploadBodyStatus;
        /**
         * Required, unlike the fields above: a call that leaves out the poster does not compile.
         * An empty string does satisfy the type.
         */
        posterUrl: string;
        /**
         * Required together with the poster; giving one without the other is an error for the
         * compiler.
         */
        backdropUrl: string;
        ageRating?: string;
        /**
         * One string and not a list. How several genres are written into it is not fixed by the
         * type.
         */
        genres?: string;
      };
      reply: unknown;
    };
    'GET /api/v1/admin/videos/processing': { params: object; reply: unknown };
    'GET /api/v1/admin/videos/{id}/processing': { reply: unknown };
    'POST /api/v1/admin/videos/{id}/retry-processing': { reply: unknown };
    'POST /api/v1/admin/videos/{id}/cancel-processing': { reply: unknown };
    'POST /api/v1/admin/videos/{id}/subtitles': {
      /**
       * Only the language has to be given. `strict` is a boolean to the caller but, like any
       * simple field of a multipart form, becomes text on the way; leaving it out and sending
       * false are different requests.
       */
      form: { file?: FilePart; language: string; strict?: boolean };
      reply: unknown;
    };
  };

  /**
   * An attempt runs through several calls: it is opened on a node's id, and the later `pre` and
   * `complete` calls take the attempt's id instead. `sync` sends many queued items in one body.
   * The catalog accepts just three levels, while the list of challenges takes any string as its
   * level.
   */
  paths: {
    'GET /api/v1/paths/home': { reply: Data<PathsHome> };
    'GET /api/v1/paths/catalog': { params: { level?: 'A2' | 'B1' | 'B2' }; reply: Data<PathCatalogEntry[]> };
    /** A reply that does not name the challenge is a yes all the same: the plan knows it, too. */
    'POST /api/v1/paths/enroll': { body: PathEnrollRequest; reply: { data?: ChallengeDetail } };
    'GET /api/v1/challenges': { params: { category?: string; level?: string }; reply: Data<ChallengeSummary[]> };
    'GET /api/v1/challenges/{id}': { reply: Data<ChallengeDetail> };
    'GET /api/v1/challenges/{id}/days': { reply: Data<ChallengeDayList> };
    'GET /api/v1/challenges/{id}/days/{dayIndex}': { reply: Data<ChallengeDayReply> };
    'POST /api/v1/challenges/{id}/days/{dayIndex}/items/{itemId}/complete': {
      /**
       * The path already says which challenge, day and item is meant; the body adds what the path
       * does not hold.
       */
      body: DayItemCompletionRequest;
      /**
       * This reply is read, so a success without `data` does not fit, in contrast to starting a
       * challenge, where the status alone counts.
       */
      reply: Data<DayItemCompletion>;
    };
    'GET /api/v1/challenges/{id}/roadmap': { reply: Data<ChallengeRoadmap> };
    'POST /api/v1/challenges/{id}/start': { reply: unknown };
    'POST /api/v1/nodes/{id}/attempts': { body: NodeAttemptRequest; reply: Data<MissionAttempt> };
    'POST /api/v1/attempts/{id}/pre': { body: AttemptPreRequest; reply: Data<MissionPreResult> };
    'POST /api/v1/attempts/{id}/complete': { body: AttemptCompleteRequest; reply: Data<MissionCompletion> };
    'POST /api/v1/attempts/sync': { body: { items: PathAttemptQueueItem[] }; reply: Data<AttemptSyncResult> };
    'GET /api/v1/me/xp': { params: Page; reply: Data<XpLedgerPage> };
  };

  /**
   * The daily scene and a scene asked for by id have the same reply type, so the code that shows
   * one can show the other. Starting and completing send no body: the id in the path is the whole
   * message.
   */
  scenes: {
    'GET /api/v1/me/daily-scene': { reply: Data<DailySceneReply> };
    'GET /api/v1/me/scenes/{id}': { reply: Data<DailySceneReply> };
    'POST /api/v1/me/scenes/{id}/start': { reply: unknown };
    'POST /api/v1/me/scenes/{id}/complete': { reply: unknown };
  };

  /**
   * The first id changes its meaning along the table: listing, creating and reordering go by
   * video, while editing, deleting, status and thumbnail go by scene alone. Extraction goes by
   * video again, and its job is looked up with that same video id, not with an id of the job.
   */
  scenesAdmin: {
    'GET /api/v1/admin/videos/{videoId}/scenes': { params: object; reply: unknown };
    'POST /api/v1/admin/videos/{videoId}/scenes': { body: object; reply: unknown };
    'PUT /api/v1/admin/videos/{videoId}/scenes/reorder': { body: object; reply: unknown };
    'PUT /api/v1/admin/scenes/{id}': { body: object; reply: unknown };
    'DELETE /api/v1/admin/scenes/{id}': { reply: unknown };
    'PATCH /api/v1/admin/scenes/{id}/status': { body: object; reply: unknown };
    'POST /api/v1/admin/scenes/{id}/regenerate-thumbnail': { reply: unknown };
    'POST /api/v1/admin/videos/{id}/extract-scenes': { body: object; reply: unknown };
    'GET /api/v1/admin/videos/{id}/scene-extraction-job': { reply: unknown };
  };

  /**
   * The tag and not the path decides where an endpoint belongs: the grammar of a video starts with
   * `/api/v1/videos` yet gets its binding here. Concepts are addressed by `{conceptKey}` instead
   * of an id.
   */
  grammar: {
    'GET /api/v1/grammar/roadmap': { params: object; reply: Data<GrammarRoadmap> };
    'GET /api/v1/grammar/concepts/{conceptKey}': { reply: Data<GrammarConceptDetail> };
    'POST /api/v1/grammar/concepts/{conceptKey}/progress': { body: ConceptProgressRequest; reply: unknown };
    'GET /api/v1/videos/{videoId}/grammar': { reply: Data<VideoGrammar> };
    'GET /api/v1/internal/grammar/concepts': { reply: unknown };
  };

  /**
   * The list's reply is not wrapped in `Data`, so `FlashcardPage` describes the whole body.
   * Creating a card has to return its id, which the update, delete and review paths then need.
   * `due` and `batch` are fixed words in the place of an id.
   */
  flashcards: {
    'GET /api/v1/me/flashcards': { params: Page; reply: FlashcardPage };
    'POST /api/v1/me/flashcards': { body: FlashcardCreateRequest; reply: Data<{ id: Needed<string> }> };
    'PUT /api/v1/me/flashcards/{id}': { body: FlashcardUpdateRequest; reply: unknown };
    'DELETE /api/v1/me/flashcards/{id}': { reply: unknown };
    'POST /api/v1/me/flashcards/{id}/review': { body: FlashcardReviewRequest; reply: unknown };
    'GET /api/v1/me/flashcards/due': { params: object; reply: unknown };
    'POST /api/v1/me/flashcards/batch': { body: object; reply: unknown };
  };

  /**
   * Bodies and replies are left open throughout, so the compiler checks little more than the path.
   * Code that starts to use one of these should give it real types first, or it gets `unknown`
   * back.
   */
  vocabularies: {
    'GET /api/v1/me/vocabularies': { params: object; reply: unknown };
    'POST /api/v1/me/vocabularies': { body: object; reply: unknown };
    'GET /api/v1/me/vocabularies/{id}': { reply: unknown };
    'PUT /api/v1/me/vocabularies/{id}': { body: object; reply: unknown };
    'DELETE /api/v1/me/vocabularies/{id}': { reply: unknown };
  };

  /**
   * Order matters: opening a session returns the `sessionId` that ending it needs in its path, so
   * a start whose reply lacks it is of no use. The PATCH on `/watch/progress` and the PUT on
   * `/me/video-progress` are two separate writes with different bodies; only the second path can
   * also be read.
   */
  watch: {
    'POST /api/v1/watch/sessions': { body: StartWatchSessionDto; reply: Data<{ sessionId: Needed<string> }> };
    'PATCH /api/v1/watch/progress': { body: UpdateWatchProgressDto; reply: unknown };
    'POST /api/v1/watch/sessions/{id}/end': { body: EndWatchSessionDto; reply: unknown };
    'PUT /api/v1/me/video-progress': { body: UpsertVideoProgressDto; reply: unknown };
    'GET /api/v1/me/video-progress': { params: Page; reply: Data<VideoProgressEntry[]> };
    'POST /api/v1/analytics/playback': { body: PlaybackEventBatch; reply: unknown };
    'GET /api/v1/watch/me': { params: object; reply: unknown };
  };

  /**
   * Read only: every endpoint here is a GET, and what narrows the figures goes in the query.
   */
  analyticsAdmin: {
    'GET /api/v1/admin/analytics/overview': {
      /**
       * The index signature lets any other parameter through as unknown. Only `sort` is checked: a
       * value outside its type is an error, but a misspelt name such as `srot` compiles.
       */
      params: { sort?: GetApiV1AdminAnalyticsOverviewSort; [name: string]: unknown };
      reply: unknown;
    };
    'GET /api/v1/admin/analytics/videos': { params: object; reply: unknown };
    'GET /api/v1/admin/analytics/videos/{id}': { params: object; reply: unknown };
    'GET /api/v1/admin/analytics/users/{id}': { params: object; reply: unknown };
    'GET /api/v1/admin/analytics/users/{id}/sessions': { params: object; reply: unknown };
  };

  /**
   * Just the two AI calls that have bindings. The streamed explanation takes the same request as
   * the one here but is listed in `PlainOperations`.
   */
  ai: {
    'POST /api/v1/ai/explain': { body: AiExplainRequest; reply: Data<AiExplainResult> };
    'GET /api/v1/ai/usage': { reply: Data<AiUsage> };
  };

  /**
   * One notification is marked with its id in the path, all of them with `read-all`; neither sends
   * a body. Removing the FCM token sends no body either, so the call itself does not say which
   * token is meant.
   */
  notifications: {
    'GET /api/v1/me/notifications': { params: Page; reply: Data<InboxNotification[]> };
    'PATCH /api/v1/me/notifications/{id}/read': { reply: unknown };
    'PATCH /api/v1/me/notifications/read-all': { reply: unknown };
    'PUT /api/v1/me/fcm-token': { body: FcmTokenRequest; reply: unknown };
    'DELETE /api/v1/me/fcm-token': { reply: unknown };
    'PATCH /api/v1/me/notification-prefs': { body: NotificationPrefs; reply: unknown };
  };

  /**
   * These paths start with `/api/auth`, without `v1`. The request for a password reset is the only
   * one whose reply is read, and three forms of it fit: null, an object without `status`, and an
   * object with a boolean one.
   */
  auth: {
    'POST /api/auth/sign-up/email': { body: object; reply: unknown };
    'POST /api/auth/sign-in/email': { body: object; reply: unknown };
    'GET /api/auth/get-session': { reply: unknown };
    'POST /api/auth/sign-out': { reply: unknown };
    'POST /api/auth/request-password-reset': { body: { email: string }; reply: { status?: boolean } | null };
    'POST /api/auth/reset-password': { body: object; reply: unknown };
  };

  /**
   * Two ways to reach a user: `/users/{id}` names one, while the `/me` paths carry no id. Only the
   * `/me` calls have typed bodies.
   */
  users: {
    'GET /api/v1/users': { params: object; reply: unknown };
    'POST /api/v1/users': { body: object; reply: unknown };
    'GET /api/v1/users/{id}': { reply: unknown };
    'PUT /api/v1/users/{id}': { body: object; reply: unknown };
    'DELETE /api/v1/users/{id}': { reply: unknown };
    'GET /api/v1/users/{id}/notifications': { params: object; reply: unknown };
    'GET /api/v1/users/{id}/leitner-stats': { reply: unknown };
    'POST /api/v1/me/change-password': { body: PasswordChangeRequest; reply: unknown };
    'PUT /api/v1/me/profile': { body: ProfileUpdateRequest; reply: unknown };
  };

  /**
   * The reply is not read, so a sender learns that the feedback arrived and nothing more.
   */
  feedback: {
    'POST /api/v1/feedback': { body: FeedbackRequest; reply: unknown };
  };

  /**
   * The reply has to hold the key, as that is all a caller has to refer to the upload later. The
   * file is optional to the compiler, so an empty form is not caught here.
   */
  uploads: {
    'POST /api/v1/uploads': { form: { file?: FilePart }; reply: Data<{ key: Needed<string> }> };
  };
}

/** The endpoints without bindings: `sendRequest` asks for them. */
export interface PlainOperations {
  'POST /api/v1/ai/active-words/check': { body: ActiveWordCheckRequest; reply: Data<ActiveWordCheck> };
  'POST /api/v1/ai/active-words/prompts': {
    /**
     * Named apart from the body of the check, since the two calls ask for different things.
     */
    body: ActiveWordPromptsRequest;
    /**
     * The list sits one level down, at `data.items`, and not in `data` itself. It may be empty.
     */
    reply: Data<{ items: ActiveWordPrompt[] }>;
  };
  /** Sent piece by piece as it is written, or whole. */
  'POST /api/v1/ai/explain/stream': { body: AiExplainRequest; reply: Data<StreamedExplanation> };
  'POST /api/v1/ai/speech/transcribe': { body: TranscriptionRequest; reply: Data<{ text?: string }> };
  'POST /api/v1/ai/translate': { body: AiTranslateRequest; reply: AiTranslateResponse };
  'POST /api/v1/attempts/{id}/hints': { body: AttemptHintRequest; reply: Data<MissionHint> };
  'POST /api/v1/auth/player-link': { body: { challenge: string }; reply: Data<{ code: Needed<string> }> };
  'GET /api/v1/grammar/concepts/{conceptKey}/quiz': {
    /**
     * Required, where the parameters of `Page` are optional: the quiz cannot be asked for without
     * saying how many.
     */
    params: { limit: number };
    reply: Data<ConceptQuiz>;
  };
  'POST /api/v1/institutes/{code}/attribute': { body: object; reply: unknown };
  'POST /api/v1/me/notifications/opened': { body: { qid: string }; reply: unknown };
  'GET /api/v1/nok-prompts/current': { params: { placement: string }; reply: Data<NokPrompt | null> };
  'POST /api/v1/nok-prompts/{id}/events': { body: { type: 'shown' | 'clicked' | 'dismissed' }; reply: unknown };
  'GET /api/v1/ping': { reply: unknown };
}

/**
 * `Operations` is indexed by its own keys to drop the tag names and keep the tables.
 * `PlainOperations` has no tags, so it joins the union as it is; indexing it too would yield
 * entries instead of a table.
 */
type Family = Operations[keyof Operations] | PlainOperations;

/** "GET /api/v1/home/feed" and all others. */
export type Endpoint = Family extends infer Each ? (Each extends unknown ? keyof Each : never) : never;

/**
 * Keeps the table that has the name as a key, then takes the entry. For 'GET /api/v1/ai/usage'
 * only the `ai` table is left, and its entry is `{ reply: Data<AiUsage> }`. A union of names from
 * different tables finds no table holding them all and ends in never, so pass one name at a time.
 */
export type OperationOf<Name extends Endpoint> = Extract<Family, Record<Name, unknown>>[Name];

/**
 * 'GET /api/v1/ai/usage' gives `Data<AiUsage>` and 'GET /api/v1/ping' gives `unknown`. An entry
 * written without a `reply` would give never, which makes its result unusable to callers.
 */
export type ReplyOf<Name extends Endpoint> = OperationOf<Name> extends { reply: infer Reply } ? Reply : never;
