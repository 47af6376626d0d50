import type { LocalizedText } from '@/core/text/localizedText';
import type { GrammarLessonPayloadDtoExercisesItemType } from '../model/grammarLessonPayloadDtoExercisesItemType';
import type { Needed, Whole } from './needed';

// A challenge belongs to one of two models: days with steps, or a trail of missions.
// The records carry the fields of both; those of the other model are null or empty.

export interface PathsHome {
  streak: PathStreak;
  missionDoneToday?: boolean;
  activeChallenge: ChallengeSummary | null;
  /** Node model only. */
  todayNode?: RoadmapNode | null;
  /** Day model only; null once the challenge is finished. */
  todayDay: ChallengeDay | null;
  xpTotal: number;
  serverNow?: string;
}

export interface PathStreak {
  /** 0 or less: no streak. */
  currentCount: number;
  longestCount: number;
  freezesAvailable: number;
  atRisk: boolean;
  advancedToday: boolean;
  freezeConsumed: boolean;
  /** Tehran day, as an ISO date. */
  lastActiveDate?: string | null;
  aliveUntil?: string | null;
}

export interface ChallengeSummary {
  id: Needed<string>;
  slug: string;
  title: LocalizedText;
  description: LocalizedText;
  level: string;
  category: string;
  coverImageUrl: string | null;
  /** Minutes a day; null in the node model. */
  trackMinutes: number | null;
  pathKey: string | null;
  /** Missions or days. */
  nodeCount: number;
  completedNodeCount: number;
  /** 0 to 100. */
  progressPercent: number;
}

export interface ChallengeDetail {
  challenge: Needed<ChallengeSummary>;
  isDayModel: boolean;
  dayCount: number;
  enrollment: ChallengeEnrollment | null;
  tracks: ChallengeTrack[];
}

export interface ChallengeEnrollment {
  status: 'active' | 'completed' | null;
  currentDayIndex: number;
  currentOrderIndex: number | null;
  startedAt: string;
  lastActivityAt: string;
  completedAt: string | null;
}

export interface ChallengeTrack {
  trackMinutes: Needed<number>;
  active: boolean;
  available: boolean;
  challengeId: string | null;
  /** 0 when none are published. */
  dayCount: number;
  enrolled: boolean;
  status: 'active' | 'completed' | null;
  currentDayIndex: number | null;
  completedDays: number;
  progressPercent: number;
}

export interface PathCatalogEntry {
  pathKey: Needed<string>;
  level: string;
  title: LocalizedText;
  description: LocalizedText;
  category: string;
  coverImageUrl: string | null;
  tracks: ChallengeTrack[];
}

interface ChallengeDaysHead {
  challengeId: string;
  level: string;
  trackMinutes?: number;
  currentDayIndex: number;
  completed: boolean;
  dayCount: number;
}

export interface ChallengeDayList extends ChallengeDaysHead {
  days: ChallengeDay[];
}

export interface ChallengeDayReply extends ChallengeDaysHead {
  day: Needed<ChallengeDay>;
}

export interface ChallengeDay {
  /** From 0. */
  dayIndex: Needed<number>;
  /** 0: no estimate. */
  estMinutes: number;
  /** In any order; `order` tells theirs. */
  items: ChallengeDayItem[];
  status: 'current' | 'completed' | 'locked' | null;
  /** "progress": an earlier day is still open. */
  lockedBy: string | null;
  /** Clips and grammar; review steps do not count. */
  itemCount: number;
  completedItemCount: number;
}

export interface ChallengeDayItem {
  id: Needed<string>;
  dayIndex: number;
  order: number;
  /** Only the first two are shown and opened. */
  type: Needed<'clip_node' | 'grammar_node' | 'leitner_review'>;
  estMinutes?: number;
  /** A clip without it cannot be played. */
  nodeId: string | null;
  completed: boolean;
  node: DayItemNode | null;
  /** A grammar item without it cannot be opened. */
  grammar: DayItemGrammar | null;
  lesson?: PathGrammarLesson;
}

export interface DayItemNode {
  id: string;
  videoId: string;
  title: LocalizedText;
  clipStartMs: number;
  clipEndMs: number;
  durationMs: number;
  thumbnailUrl: string | null;
}

export interface DayItemGrammar {
  conceptId: number;
  conceptKey: string;
  title: string;
  titleFa: string;
}

export interface PathGrammarLesson {
  conceptKey: string;
  title: string;
  titleFa: string;
  level: string;
  descriptionFa: string;
  descriptionEn: string | null;
  /** Sentence patterns with "|" between them. */
  structureEn: string;
  examples: { en: string; fa: string }[];
  mistakes: { mistakeFa: string; wrongEn: string; correctEn: string }[];
  exercises: PathGrammarExercise[];
  clipLine: PathGrammarClipLine | null;
}

export interface PathGrammarExercise {
  id: Needed<number>;
  type?: GrammarLessonPayloadDtoExercisesItemType;
  /** "___" marks the gap. */
  promptEn: string;
  options: Whole<string[]>;
  correctIndex: Needed<number>;
  explanationFa: string;
}

export interface PathGrammarClipLine {
  nodeId: string;
  videoId: string;
  text: string;
  highlightEn: string;
  noteFa: string;
  atMs: number;
  startMs: number;
  endMs: number;
}

export interface ChallengeRoadmap {
  challenge: ChallengeSummary | null;
  /** Missions in order, the assessment last. */
  nodes: RoadmapNode[];
  currentNodeId: string | null;
}

export interface RoadmapNode {
  id: Needed<string>;
  orderIndex: number;
  /** What is no assessment is a mission. */
  nodeType: 'mission' | 'assessment' | null;
  title: LocalizedText;
  thumbnailUrl: string | null;
  durationMs: number;
  /** "available" is the one to play next. Without it nobody knows whether the node may be opened. */
  lockState: Needed<'completed' | 'available' | 'locked_progress'>;
  /** 0 to 100; null before the first listening try. */
  firstAttemptPreScore: number | null;
}

export interface PathEnrollRequest {
  pathKey: string;
  trackMinutes: number;
}

export interface DayItemCompletionRequest {
  /** At most 20, one for each answered exercise. */
  answers: { exerciseId: number; answer: string }[];
}

export interface DayItemCompletion {
  dayCompleted: boolean;
  alreadyCompleted: boolean;
  isFirstAttempt: boolean;
  xpAwarded: number;
  xpTotal: number;
  results: { exerciseId: Needed<number>; correct: boolean; answerEn: string }[];
}

export interface XpLedgerPage {
  xpTotal: number;
  /** Newest first. */
  items: XpLedgerItem[];
  /** From 1. */
  page: number;
  limit: number;
  totalCount: number;
  totalPages: number;
}

export interface XpLedgerItem {
  id: Needed<string>;
  amount: number;
  /** "first_attempt_correct", "grammar_first_attempt", "day_completed" or another. */
  reason: string;
  sourceId: string;
  createdAt: string;
}
