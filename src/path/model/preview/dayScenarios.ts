/*
 * Builds matching backend answers for a challenge of days from a few numbers: the plan, the count
 * of days, the current day and the items done in it. `buildDayScenario` derives the days and the
 * summary first, then places the same objects in the catalog, the detail, the day replies and the
 * home, so that these agree with each other. Ids, dates and texts are fixed, which makes each
 * build repeatable. `DAY_SCENARIOS` runs the builder while the module loads and holds the ready
 * results.
 */
import type {
  ChallengeDay,
  ChallengeDayItem,
  ChallengeDayList,
  ChallengeDayReply,
  ChallengeDetail,
  ChallengeSummary,
  ChallengeTrack,
  PathCatalogEntry,
  PathGrammarLesson,
  PathsHome,
  PathStreak,
  XpLedgerPage,
} from '@/api/shapes/paths';
import { LESSON_PAST_SIMPLE, LESSON_ROADMAP_MINIMAL, SAMPLE_VIDEO_ID } from './sampleLessons';

// A made-up challenge of days in states that are worth looking at. The preview, the tests and the development backend
// show the same ones.

export const FIXTURE_DAY_CHALLENGE_ID = 'fx-day-harbour-lights';
/**
 * Shared by the catalog entry and the challenge summary, so that the two can be matched.
 */
const PATH_KEY = 'fx-harbour-path';
const TITLE = { en: 'Lights over the Harbour', fa: 'چراغ‌های بندر' };
const DESCRIPTION = {
  en: 'A night porter, a lost suitcase and the people who look for it.',
  fa: 'یک نگهبان شب، یک چمدان گم‌شده و آدم‌هایی که دنبالش می‌گردند.',
};

/**
 * Describes where the learner stands; the items, counts, statuses and percentages are worked out
 * from it.
 */
interface DayScenarioConfig {
  /** Minutes a day. */
  track: number;
  /**
   * Must be above 0, because the progress is divided by it.
   */
  dayCount: number;
  /**
   * Counts from 0 and should be below `dayCount`; beyond the last day there is no `todayDay`. It
   * has no effect when `finished` is set.
   */
  currentDayIndex: number;
  /** Finished steps of the current day. */
  doneToday: number;
  finished?: boolean;
}

/**
 * These change the home and the XP total but leave the days as the config made them.
 */
interface DayScenarioOverrides {
  /**
   * The default of 200 is the sum of `XP_ENTRIES`: 60 + 50 + 30 + 40 + 20.
   */
  xpTotal?: number;
  /**
   * Laid over the default streak, so `{ currentCount: 0 }` still leaves a longest count of 9.
   */
  streak?: Partial<PathStreak>;
  /**
   * For `pathTodayState` to see a finished step, the current day must be above 0 and have nothing
   * done.
   */
  missionDoneToday?: boolean;
}

/** What the backend answers in a scenario. */
export interface DayScenarioData {
  catalog: PathCatalogEntry[];
  detail: ChallengeDetail;
  days: ChallengeDayList;
  /**
   * One reply for each day, in the order of `days`, so the day index finds it.
   */
  dayDetails: ChallengeDayReply[];
  xp: XpLedgerPage;
  /**
   * Whoever needs a full `PathsHome` must add the two omitted fields.
   */
  home: Omit<PathsHome, 'todayNode' | 'serverNow'>;
}

export interface DayScenario {
  key: string;
  label: string;
  note: string;
  data: DayScenarioData;
}

export function buildDayScenario(
  config: DayScenarioConfig,
  { xpTotal = 200, streak, missionDoneToday = false }: DayScenarioOverrides = {},
): DayScenarioData {
  const { track, dayCount, finished = false } = config;
  // The list, the single replies and the home share these day objects, so changing one in place
  // would show in all three.
  const days = Array.from({ length: dayCount }, (_, dayIndex) => buildDay(config, dayIndex));
  const challenge = summary(config);
  // A finished challenge stays on its last day: index 7 of 8 days.
  const currentDayIndex = finished ? dayCount - 1 : config.currentDayIndex;
  const tracks = makeTracks(track, challenge.progressPercent, currentDayIndex, challenge.completedNodeCount);
  // The fields that the list of days and each single day reply have in common.
  const head = {
    challengeId: FIXTURE_DAY_CHALLENGE_ID,
    level: challenge.level,
    trackMinutes: track,
    currentDayIndex,
    completed: finished,
    dayCount,
  };
  const { title, description, category, level } = challenge;
  return {
    catalog: [
      { pathKey: PATH_KEY, level, title, description, category, coverImageUrl: null, tracks },
      {
        pathKey: 'fx-night-office-path',
        level: 'B1',
        title: { en: 'The Night Office' },
        description: { en: 'Work that only begins at ten.', fa: 'کاری که تازه ساعت ده شروع می‌شود.' },
        category: 'workplace',
        coverImageUrl: null,
        tracks: makeTracks(10, 0, 0, 0).map((one) => ({
          ...one,
          enrolled: false,
          status: null,
          currentDayIndex: null,
        })),
      },
    ],
    detail: {
      challenge,
      isDayModel: true,
      dayCount,
      enrollment: {
        status: finished ? 'completed' : 'active',
        currentDayIndex,
        currentOrderIndex: null,
        startedAt: '2026-09-20T10:00:00.000Z',
        lastActivityAt: '2026-09-26T19:02:00.000Z',
        completedAt: finished ? '2026-09-27T09:00:00.000Z' : null,
      },
      tracks,
    },
    days: { ...head, days },
    dayDetails: days.map((day) => ({ ...head, day })),
    xp: { xpTotal, items: XP_ENTRIES, page: 1, limit: 20, totalCount: XP_ENTRIES.length, totalPages: 1 },
    home: {
      streak: {
        currentCount: 3,
        longestCount: 9,
        freezesAvailable: 1,
        atRisk: false,
        advancedToday: false,
        freezeConsumed: false,
        ...streak,
      },
      missionDoneToday,
      activeChallenge: challenge,
      todayDay: finished ? null : (days[config.currentDayIndex] ?? null),
      xpTotal,
    },
  };
}

/**
 * A node stands for a day here. With day 2 of 8 current, two days are complete and progress is 25
 * percent; with day 1 it is 12.5, rounded to 13.
 */
function summary({ track, dayCount, currentDayIndex, finished }: DayScenarioConfig): ChallengeSummary {
  const completedNodeCount = finished ? dayCount : currentDayIndex;
  return {
    id: FIXTURE_DAY_CHALLENGE_ID,
    slug: `fx-harbour-lights-${track}`,
    title: TITLE,
    description: DESCRIPTION,
    level: 'A2',
    category: 'sitcom',
    coverImageUrl: null,
    trackMinutes: track,
    pathKey: PATH_KEY,
    nodeCount: dayCount,
    completedNodeCount,
    progressPercent: Math.round((completedNodeCount / dayCount) * 100),
  };
}

/**
 * Builds the items twice: once to count those that can be completed, then again with the right
 * number marked done. On the 30-minute plan, day 2 with one done has two clips, a review and a
 * lesson: `itemCount` is 3, `completedItemCount` is 1 and `estMinutes` is 10 + 10 + 3 + 10 = 33.
 */
function buildDay({ track, currentDayIndex, doneToday, finished }: DayScenarioConfig, dayIndex: number): ChallengeDay {
  const isFinished = finished === true || dayIndex < currentDayIndex;
  // In a finished challenge no day is current, since the line above already counts each one as
  // finished.
  const isCurrent = !isFinished && dayIndex === currentDayIndex;
  // The number done does not change which items a day has, so 0 serves for counting.
  const itemCount = dayItems(track, dayIndex, 0).filter(completable).length;
  // `doneToday` is taken as given and should not exceed `itemCount`.
  const completedItemCount = isFinished ? itemCount : isCurrent ? doneToday : 0;
  const items = dayItems(track, dayIndex, completedItemCount);
  return {
    dayIndex,
    estMinutes: items.reduce((sum, { estMinutes = 0 }) => sum + estMinutes, 0),
    items,
    status: isFinished ? 'completed' : isCurrent ? 'current' : 'locked',
    lockedBy: isFinished || isCurrent ? null : 'progress',
    itemCount,
    completedItemCount,
  };
}

const completable = ({ type }: ChallengeDayItem) => type !== 'leitner_review';

/** The steps of a day by its plan, the first `done` of them finished. Reviews are never counted. */
function dayItems(track: number, day: number, done: number): ChallengeDayItem[] {
  // Days count from 0, so the learner's first day is an even one.
  const isEven = day % 2 === 0;
  // Only the second day gets a review, which leaves one item to complete on each day of this plan.
  if (track === 10) return [clip(day, 0, done > 0), ...(day === 1 ? [review(day, 1)] : [])];
  if (track === 30) {
    const lesson = isEven ? LESSON_PAST_SIMPLE : LESSON_ROADMAP_MINIMAL;
    // The lesson is fourth in order but third to be completed, as the review between takes no
    // count; hence `done > 2`.
    return [clip(day, 0, done > 0), clip(day, 1, done > 1), review(day, 2), grammar(day, 3, done > 2, lesson)];
  }
  // Plans other than 10 and 30 come here. Day 1 with one item done has its clip finished and only
  // the lesson left.
  return [clip(day, 0, done > 0), isEven ? clip(day, 1, done > 1) : grammar(day, 1, done > 1, LESSON_ROADMAP_MINIMAL)];
}

/**
 * Node ids follow the pattern that `XP_ENTRIES` uses as a source, such as `fx-node-2-0`. Scene
 * numbers leave room for three clips a day, so day 2 with order 1 is scene 8.
 */
function clip(day: number, order: number, completed: boolean): ChallengeDayItem {
  const nodeId = `fx-node-${day}-${order}`;
  // Clips start a minute apart and last 45 seconds, so the second one runs from 60,000 to 105,000
  // ms and does not overlap the first.
  const clipStartMs = order * 60_000;
  return {
    id: `fx-item-${day}-${order}`,
    dayIndex: day,
    order,
    type: 'clip_node',
    estMinutes: 10,
    nodeId,
    completed,
    node: {
      id: nodeId,
      videoId: SAMPLE_VIDEO_ID,
      title: { en: `Scene ${day * 3 + order + 1} at the harbour` },
      clipStartMs,
      clipEndMs: clipStartMs + 45_000,
      durationMs: 45_000,
      thumbnailUrl: null,
    },
    grammar: null,
  };
}

/**
 * The item carries a short description of the lesson and the whole lesson too. `conceptId` is the
 * length of the key, so a lesson gets the same number in each build.
 */
const grammar = (day: number, order: number, completed: boolean, lesson: PathGrammarLesson): ChallengeDayItem => ({
  id: `fx-item-${day}-${order}-g`,
  dayIndex: day,
  order,
  type: 'grammar_node',
  estMinutes: 10,
  nodeId: null,
  completed,
  node: null,
  grammar: {
    conceptId: lesson.conceptKey.length,
    conceptKey: lesson.conceptKey,
    title: lesson.title,
    titleFa: lesson.titleFa,
  },
  lesson,
});

/**
 * Stays uncompleted even in a finished day, whose status comes from its position and not from its
 * items.
 */
const review = (day: number, order: number): ChallengeDayItem => ({
  id: `fx-item-${day}-${order}-l`,
  dayIndex: day,
  order,
  type: 'leitner_review',
  estMinutes: 3,
  nodeId: null,
  completed: false,
  node: null,
  grammar: null,
});

/** All plans of a path; the learner follows the one with `enrolled` minutes. */
function makeTracks(
  enrolled: number,
  progressPercent: number,
  currentDayIndex: number,
  completedDays: number,
): ChallengeTrack[] {
  return [10, 20, 30, 45].map((trackMinutes) => {
    // Being open and being enrolled are decided apart; just the 10 and 30 minute plans are open
    // and have a `challengeId`.
    const isOpen = trackMinutes === 10 || trackMinutes === 30;
    const isEnrolled = trackMinutes === enrolled;
    return {
      trackMinutes,
      active: isOpen,
      available: isOpen,
      challengeId: isOpen ? `${FIXTURE_DAY_CHALLENGE_ID}-${trackMinutes}` : null,
      dayCount: isOpen ? 8 : 0,
      enrolled: isEnrolled,
      status: isEnrolled ? 'active' : null,
      currentDayIndex: isEnrolled ? currentDayIndex : null,
      completedDays: isEnrolled ? completedDays : 0,
      progressPercent: isEnrolled ? progressPercent : 0,
    };
  });
}

/**
 * Newest first. The form of `sourceId` depends on the reason: a clip's node id for a first
 * attempt, or the challenge id and day index for a completed day.
 */
const XP_ENTRIES: XpLedgerPage['items'] = [
  {
    id: 'x1',
    amount: 60,
    reason: 'first_attempt_correct',
    sourceId: 'fx-node-2-0',
    createdAt: '2026-09-27T10:49:16.883Z',
  },
  {
    id: 'x2',
    amount: 50,
    reason: 'day_completed',
    sourceId: `${FIXTURE_DAY_CHALLENGE_ID}:1`,
    createdAt: '2026-09-26T19:02:00.000Z',
  },
  { id: 'x3', amount: 30, reason: 'grammar_first_attempt', sourceId: '4', createdAt: '2026-09-26T18:55:00.000Z' },
  {
    id: 'x4',
    amount: 40,
    reason: 'first_attempt_correct',
    sourceId: 'fx-node-1-0',
    createdAt: '2026-09-26T18:40:00.000Z',
  },
  // A reason that the history does not know.
  { id: 'x5', amount: 20, reason: 'streak_bonus', sourceId: 'fx', createdAt: '2026-09-24T08:00:00.000Z' },
];

/**
 * Must stay below the constants that the builder uses, such as `grammar`, `review` and
 * `XP_ENTRIES`, because it runs at load and they have no value before their own lines. In
 * `day-done-today`, day 2 is untouched and the mission is done, so `pathTodayState` reports step 1
 * as today's finished work.
 */
export const DAY_SCENARIOS: DayScenario[] = [
  {
    key: 'day-10-fresh',
    label: 'Day model · 10 min, day 1',
    note: 'Fresh enrollment on the launch track: one clip, nothing done',
    data: buildDayScenario(
      { track: 10, dayCount: 8, currentDayIndex: 0, doneToday: 0 },
      { streak: { currentCount: 0 }, xpTotal: 0 },
    ),
  },
  {
    key: 'day-30-mid',
    label: 'Day model · 30 min, part done',
    note: 'Day 3: 2 clips (1 done) + a leitner_review to skip + grammar with a clip line',
    data: buildDayScenario({ track: 30, dayCount: 8, currentDayIndex: 2, doneToday: 1 }),
  },
  {
    key: 'day-20-grammar-left',
    label: 'Day model · 20 min, only grammar left',
    note: 'Day 2: clip done, the roadmap lesson (no clip line, 1 exercise) finishes the day',
    data: buildDayScenario({ track: 20, dayCount: 8, currentDayIndex: 1, doneToday: 1 }),
  },
  {
    key: 'day-done-today',
    label: 'Day model · today done',
    note: "Yesterday… today's day finished; the next day is current and untouched",
    data: buildDayScenario(
      { track: 10, dayCount: 8, currentDayIndex: 2, doneToday: 0 },
      { missionDoneToday: true, streak: { currentCount: 7, advancedToday: true } },
    ),
  },
  {
    key: 'day-at-risk',
    label: 'Day model · streak at risk',
    note: 'Nothing done today and the streak is about to break',
    data: buildDayScenario(
      { track: 30, dayCount: 8, currentDayIndex: 1, doneToday: 0 },
      { streak: { currentCount: 12, atRisk: true, freezesAvailable: 0 } },
    ),
  },
  {
    key: 'day-finished',
    label: 'Day model · challenge finished',
    note: 'todayDay is null; the home shows the finished card',
    data: buildDayScenario({ track: 10, dayCount: 8, currentDayIndex: 7, doneToday: 0, finished: true }),
  },
];
