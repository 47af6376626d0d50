import type { PathStreak } from '@/api/shapes/paths';

// What the backend tells of one try at a clip mission. Scores are from 0 to 100, positions in milliseconds of the film.

export interface MissionAttempt {
  attemptId: string;
  /** An assessment ends with its first questions. */
  nodeType: 'mission' | 'assessment';
  /** Kept with the try, never read. */
  contentVersion: unknown;
  /** How often the clip may be played before the first questions. */
  maxPlayCount: number;
  hints: HintBudget | null;
  clip: MissionClip;
  preQuestions: MissionQuestion[];
  sceneIntroFa: string | null;
  /** The learner has done this mission before. */
  replayed: boolean;
}

export interface MissionClip {
  hlsUrl: string;
  startMs: number;
  endMs: number;
  videoId: string;
}

export interface HintBudget {
  max: number;
  used: number;
}

export interface MissionQuestion {
  id: string;
  prompt: string;
  options: { id: string; text: string }[];
  /** Nok can play the place of the answer again. */
  replayHint?: boolean;
}

export interface MissionAnswer {
  questionId: string;
  optionId: string;
  /** Since the questions began. */
  answeredMs: number;
}

export interface MissionQuestionResult {
  questionId: string;
  selectedOptionId: string;
  correctOptionId: string;
  isCorrect: boolean;
  explanation: string;
}

export interface MissionPreResult {
  score: number;
  results?: MissionQuestionResult[];
  sceneContext: string | null;
  learn: MissionLearn | null;
  postQuestions?: MissionQuestion[];
  /** "done" when the try ends here. */
  nextStep: string;
  completion: MissionCompletion | null;
  hints?: HintBudget;
}

/** What the learner practises with. */
export interface MissionLearn {
  cues: { index?: number; text: string; textFa?: string; startMs: number; endMs: number }[];
  vocab: { term: string; meaningFa: string; example?: string; startMs?: number }[];
  /** The line to say and record. */
  targetPhrase: string;
  targetPhraseStartMs?: number;
  targetPhraseEndMs?: number;
}

export interface MissionHint {
  questionId: string;
  hintType: 'eliminate' | 'replay';
  eliminatedOptionId?: string;
  replay?: { startMs: number; endMs: number };
  hints: HintBudget;
}

export interface MissionCompletion {
  preScore: number;
  postScore: number | null;
  postResults?: MissionQuestionResult[];
  correctAnswers: number;
  questionCount: number;
  xpAwarded: number;
  xpTotal: number;
  isFirstAttempt: boolean;
  replayed: boolean;
  dayCompleted: boolean;
  /** The step that this try finished. */
  completedDayIndex: number | null;
  challengeCompleted: boolean;
  /** The first scores along the challenge. */
  trend: TrendPoint[];
  streak: PathStreak;
}

export interface TrendPoint {
  orderIndex: number;
  preScore: number;
}
