/*
 * Builds, when the module loads, a fixed list of made-up states of a learner's path, each with
 * home and roadmap data that belong together. States with missions go through makeNodes and then
 * scenario, which derives today's stop and the current node from the same nodes, so that both
 * answers name one stop. States with days come from DAY_SCENARIOS and are reshaped by fromDays,
 * with an empty list of nodes. findScenario picks one by its key and falls back to the first.
 */
import type { Data } from '@/api/operations';
import type { ChallengeRoadmap, ChallengeSummary, PathsHome, PathStreak, RoadmapNode } from '@/api/shapes/paths';
import { DAY_SCENARIOS, type DayScenario, type DayScenarioData } from './dayScenarios';

/** States of the whole path: those of a made-up trail of missions, and those of a challenge with days. */
export interface PathScenario {
  key: string;
  label: string;
  note: string;
  home: Data<PathsHome>;
  roadmap: Data<ChallengeRoadmap>;
  /** Of a challenge with days. */
  day?: DayScenarioData;
}

export const FIXTURE_CHALLENGE_ID = 'fx-challenge-corner-shop';

/**
 * The length sets the number of missions and the default nodeCount. The description and notes that
 * speak of eight, and the scenarios with done: 8, do not follow it, so a ninth title means
 * changing them too.
 */
const MISSION_TITLES = [
  { en: 'The shop opens late', fa: 'مغازه دیر باز می‌شود' },
  { en: 'Milk, bread and a secret', fa: 'شیر، نان و یک راز' },
  { en: 'Who ordered twelve umbrellas?', fa: 'کی دوازده تا چتر سفارش داده؟' },
  { en: 'The wrong change', fa: 'پول خرد اشتباهی' },
  { en: 'A phone under the counter', fa: 'گوشی زیر پیشخوان' },
  { en: 'Closing time', fa: 'وقت بستن' },
  { en: 'The neighbour comes back', fa: 'همسایه برمی‌گردد' },
  { en: 'One last customer', fa: 'آخرین مشتری' },
];
const ASSESSMENT_TITLE = { en: 'Level assessment', fa: 'آزمون پایانی سطح' };

interface NodeProgress {
  /** Finished missions. */
  done: number;
  assessmentAvailable?: boolean;
  allComplete?: boolean;
}

function makeNodes({ done, assessmentAvailable = false, allComplete = false }: NodeProgress): RoadmapNode[] {
  const missions = MISSION_TITLES.map((title, index): RoadmapNode => {
    const isDone = allComplete || index < done;
    // With done at 2, indexes 0 and 1 are completed, index 2 is available and the rest are locked.
    // With done at 8 no index matches, so the assessment becomes current only through its own
    // flag.
    const isNext = index === done && !assessmentAvailable;
    return {
      id: `fx-node-${index + 1}`,
      orderIndex: index,
      nodeType: 'mission',
      title,
      thumbnailUrl: null,
      durationMs: 45_000 + 4000 * index,
      lockState: isDone ? 'completed' : isNext ? 'available' : 'locked_progress',
      firstAttemptPreScore: isDone ? Math.min(92, 48 + 6 * index) : null,
    };
  });
  const assessment: RoadmapNode = {
    id: 'fx-node-assessment',
    orderIndex: missions.length,
    nodeType: 'assessment',
    title: ASSESSMENT_TITLE,
    thumbnailUrl: null,
    durationMs: 120_000,
    lockState: allComplete ? 'completed' : assessmentAvailable ? 'available' : 'locked_progress',
    firstAttemptPreScore: allComplete ? 88 : null,
  };
  return [...missions, assessment];
}

/**
 * Counts missions without the assessment: 3 of 8 is 37.5 and rounds to 38, and 8 of 8 is 100 even
 * while the assessment is still open. nodeCount divides, so it has to be above zero.
 */
const makeChallenge = (completedNodeCount: number, nodeCount = MISSION_TITLES.length): ChallengeSummary => ({
  id: FIXTURE_CHALLENGE_ID,
  slug: 'fx-corner-shop',
  title: { en: 'The Corner Shop', fa: 'مغازه‌ی سر کوچه' },
  description: {
    en: 'Eight short scenes over the counter, then a level assessment.',
    fa: 'هشت صحنه‌ی کوتاه پشت پیشخوان و بعد آزمون پایانی سطح.',
  },
  level: 'A2',
  category: 'sitcom',
  coverImageUrl: null,
  trackMinutes: null,
  pathKey: null,
  nodeCount,
  completedNodeCount,
  progressPercent: Math.round((completedNodeCount / nodeCount) * 100),
});

const makeStreak = (overrides?: Partial<PathStreak>): PathStreak => ({
  currentCount: 3,
  longestCount: 11,
  freezesAvailable: 1,
  atRisk: false,
  advancedToday: false,
  freezeConsumed: false,
  ...overrides,
});

interface NodeScenario {
  key: string;
  label: string;
  note: string;
  nodes: RoadmapNode[];
  /**
   * Has to equal the done given to makeNodes, or the progress of the challenge and the trail would
   * disagree.
   */
  done: number;
  streak?: Partial<PathStreak>;
  missionDoneToday?: boolean;
  challenge?: ChallengeSummary | null;
}

function scenario({ key, label, note, nodes, done, streak, ...state }: NodeScenario): PathScenario {
  // Only an undefined challenge gets the default. The null of the empty scenario passes through
  // and means that no challenge is active.
  const { missionDoneToday = false, challenge = makeChallenge(done) } = state;
  // makeNodes leaves at most one stop available, so the first match is the current one. A
  // completed or empty trail has none, which makes todayNode and currentNodeId null.
  const todayNode = nodes.find(({ lockState }) => lockState === 'available') ?? null;
  return {
    key,
    label,
    note,
    home: {
      data: {
        streak: makeStreak(streak),
        missionDoneToday,
        activeChallenge: challenge,
        todayNode,
        todayDay: null,
        xpTotal: 0,
      },
    },
    roadmap: { data: { challenge, nodes, currentNodeId: todayNode?.id ?? null } },
  };
}

/**
 * The first entry is also the fallback of findScenario, so moving it changes the default. The list
 * is filled while the module loads: makeChallenge and makeStreak, being constants, have to stand
 * above it, while fromDays is a hoisted function and may stand below.
 */
export const PATH_SCENARIOS: PathScenario[] = [
  scenario({
    key: 'mid',
    label: 'Mid-challenge',
    note: 'Two of eight are done and stop 3 is live',
    nodes: makeNodes({ done: 2 }),
    done: 2,
  }),
  scenario({
    key: 'fresh',
    label: 'Fresh start',
    note: 'Nothing done yet — the first stop is current, so the trail needs extra headroom',
    nodes: makeNodes({ done: 0 }),
    done: 0,
    streak: { currentCount: 0, freezesAvailable: 2 },
  }),
  scenario({
    key: 'done-today',
    label: 'Mission done today',
    note: 'The mission card gives way to the reminder card and the offer of one more stop',
    nodes: makeNodes({ done: 3 }),
    done: 3,
    streak: { currentCount: 7, advancedToday: true },
    missionDoneToday: true,
  }),
  scenario({
    key: 'at-risk',
    label: 'Streak at risk',
    note: 'No freezes left — the mission card takes the warning border',
    nodes: makeNodes({ done: 4 }),
    done: 4,
    streak: { currentCount: 12, freezesAvailable: 0, atRisk: true },
  }),
  scenario({
    key: 'assessment',
    label: 'Assessment next',
    note: 'All 8 missions done — the trophy stop is the current one',
    nodes: makeNodes({ done: 8, assessmentAvailable: true }),
    done: 8,
    streak: { currentCount: 9 },
  }),
  scenario({
    key: 'complete',
    label: 'Challenge complete',
    note: 'No current stop: green all the way, no start pill, no footer CTA',
    nodes: makeNodes({ done: 8, allComplete: true }),
    done: 8,
    streak: { currentCount: 14 },
  }),
  scenario({
    key: 'empty',
    label: 'Nothing picked / empty',
    note: 'No active challenge and an empty catalogue — both mascot empty states',
    nodes: [],
    done: 0,
    challenge: null,
  }),
  ...DAY_SCENARIOS.map(fromDays),
];

/** A challenge with days as a state of the whole path. */
export function fromDays({ key, label, note, data }: DayScenario): PathScenario {
  // todayNode comes after the spread so that null wins over whatever the day data holds. Home and
  // roadmap share one activeChallenge, and the untouched data goes along as day.
  return {
    key,
    label,
    note,
    home: { data: { ...data.home, todayNode: null } },
    roadmap: { data: { challenge: data.home.activeChallenge, nodes: [], currentNodeId: null } },
    day: data,
  };
}

/** The first one for a key that names none. */
export function findScenario(key: string): PathScenario {
  // With a repeated key the earlier scenario wins. The check after it can fail only for an empty
  // list, and it rules out undefined for the return type.
  const found = PATH_SCENARIOS.find((one) => one.key === key) ?? PATH_SCENARIOS[0];
  if (!found) throw new Error('There are no scenarios');
  return found;
}
