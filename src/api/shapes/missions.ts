import type { Needed, Whole } from './needed';
import type { PathStreak } from './paths';

// The bodies and replies of the attempt endpoints. Clip positions are milliseconds of the video.

export interface NodeAttemptRequest {
  /** Also sent as "Idempotency-Key" with everything about the attempt. */
  clientAttemptId: string;
  /** Missing when the mission was not opened from a challenge, or not from a day. */
  challengeId?: string;
  dayIndex?: number;
}

export interface MissionAttempt {
  attemptId: Needed<string>;
  nodeType: 'mission' | 'assessment' | null;
  contentVersion: string | number | null;
  /** Plays before the first questions. */
  maxPlayCount?: number;
  /** Null: no hints in this attempt. */
  hints: HintBudget | null;
  clip: Needed<MissionClip>;
  preQuestions: MissionQuestion[];
  sceneIntroFa: string | null;
  /** The learner has finished this mission before. */
  replayed: boolean;
}

export interface HintBudget {
  max: number;
  used: number;
}

export interface MissionClip {
  hlsUrl: string;
  startMs: Needed<number>;
  endMs: Needed<number>;
  videoId: string;
}

export interface MissionQuestion {
  id: Needed<string>;
  prompt: string;
  options: Whole<{ id: Needed<string>; text: string }[]>;
  replayHint?: boolean;
}

export interface MissionAnswer {
  questionId: string;
  optionId: string;
  /** Milliseconds from the start of the question step. */
  answeredMs: number;
}

export interface AttemptPreRequest {
  answers: MissionAnswer[];
  playCount: number;
  /** For assessments, which end here. */
  clientCompletedAt?: string;
}

export interface MissionPreResult {
  /** 0 to 100. */
  score: number;
  results?: MissionQuestionResult[];
  sceneContext: string | null;
  learn: MissionLearn | null;
  postQuestions?: MissionQuestion[];
  /** "done" when the attempt ends here. */
  nextStep: string;
  completion: MissionCompletion | null;
  hints?: HintBudget;
}

export interface MissionQuestionResult {
  questionId: Needed<string>;
  selectedOptionId: string;
  correctOptionId: string;
  isCorrect: boolean;
  explanation: string;
}

export interface MissionLearn {
  cues: { index?: number; text: string; textFa?: string; startMs: Needed<number>; endMs: Needed<number> }[];
  vocab: { term: Needed<string>; meaningFa: string; example?: string; startMs?: number }[];
  /** The line to repeat and record. */
  targetPhrase: string;
  targetPhraseStartMs?: number;
  targetPhraseEndMs?: number;
}

export interface AttemptHintRequest {
  questionId: string;
  hintType: 'eliminate' | 'replay';
}

export interface MissionHint extends AttemptHintRequest {
  /** Tells which of the two parts below is the hint. */
  hintType: Needed<AttemptHintRequest['hintType']>;
  eliminatedOptionId?: string;
  replay?: { startMs: Needed<number>; endMs: Needed<number> };
  hints: HintBudget;
}

export interface AttemptCompleteRequest {
  answers: MissionAnswer[];
  shadowingRecorded: boolean;
  clientCompletedAt: string;
}

export interface MissionCompletion {
  /** Null: it stays as it was. */
  preScore: number | null;
  /** Null after an assessment. */
  postScore: number | null;
  postResults?: MissionQuestionResult[];
  correctAnswers: number;
  questionCount: number;
  xpAwarded: number;
  xpTotal: number;
  isFirstAttempt: boolean;
  replayed: boolean;
  dayCompleted: boolean;
  completedDayIndex: number | null;
  challengeCompleted: boolean;
  /** Scores of the first listening, in the order of the missions. */
  trend: TrendPoint[];
  streak: PathStreak;
}

export interface TrendPoint {
  orderIndex: number;
  preScore: number;
}

/** A mission that was finished without a network. */
export interface PathAttemptQueueItem {
  clientAttemptId: string;
  nodeId: string;
  challengeId?: string;
  dayIndex?: number;
  startedAt: string;
  completedAt: string;
  preAnswers: MissionAnswer[];
  /** Empty after an assessment. */
  postAnswers: MissionAnswer[];
  playCount: number;
  shadowingRecorded: boolean;
}

export interface AttemptSyncResult {
  results: {
    clientAttemptId: Needed<string>;
    /** "rejected", or another value for an accepted attempt. */
    status: string;
    code?: string;
    completion?: MissionCompletion;
  }[];
}
