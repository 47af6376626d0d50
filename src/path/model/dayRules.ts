/*
 * Answers questions about one challenge day: which steps can be opened, which comes next, how far
 * the learner is, and what its lesson holds. The step rules build on `playableItems`, while
 * progress relies on the day's own counts, so the two can differ. The functions keep no state and
 * leave their input unchanged.
 */
import type {
  ChallengeDay,
  DayItemGrammar,
  ChallengeDayItem,
  PathGrammarExercise,
  PathGrammarLesson,
} from '@/api/shapes/paths';

/** The kinds of items that the path opens and counts. */
export const KNOWN_DAY_ITEM_TYPES = ['clip_node', 'grammar_node'] as const;
const GRAMMAR_LESSON_MAX_EXERCISES = 8;

export const isClipItem = ({ type, node, nodeId }: ChallengeDayItem): boolean =>
  type === 'clip_node' && Boolean(node) && typeof nodeId === 'string';

export const isGrammarItem = ({ type, grammar }: ChallengeDayItem): boolean =>
  type === 'grammar_node' && Boolean(grammar);

/** The steps of a day that can be opened, in order. */
export const playableItems = (day: ChallengeDay | null | undefined): ChallengeDayItem[] =>
  [...(day?.items ?? [])].sort((a, b) => a.order - b.order).filter((item) => isClipItem(item) || isGrammarItem(item));

export const nextOpenItem = (day: ChallengeDay | null | undefined): ChallengeDayItem | null =>
  playableItems(day).find(({ completed }) => !completed) ?? null;

/** Whether only the day's lesson is left once this mission is done. */
export function isLessonLast(day: ChallengeDay | null | undefined, nodeId: string): boolean {
  // The mission just done may still be marked as open in `day`, so it is left out by its id.
  const left = playableItems(day).filter((item) => !item.completed && item.nodeId !== nodeId);
  // `every` is true for an empty list, hence the check of the length.
  return left.length === 1 && left.every(isGrammarItem);
}

/**
 * Goes by the type alone, so it can be true where `dayGrammar` gives null because the lesson's
 * content is absent.
 */
export const dayHasGrammar = (day: ChallengeDay | null | undefined): boolean =>
  day?.items.some(({ type }) => type === 'grammar_node') ?? false;

export const dayGrammar = (day: ChallengeDay | null | undefined): DayItemGrammar | null =>
  day?.items.find(isGrammarItem)?.grammar ?? null;

/** From 0 to 1. */
export function dayProgress(day: ChallengeDay | null | undefined): number {
  // Without this, 0 of 0 would give NaN.
  if (!day || day.itemCount <= 0) return 0;
  return Math.min(1, Math.max(0, day.completedItemCount / day.itemCount));
}

export function isDayDone(day: ChallengeDay | null | undefined): boolean {
  if (!day) return false;
  return day.status === 'completed' || (day.itemCount > 0 && day.completedItemCount >= day.itemCount);
}

/**
 * `||` rather than `??`, so that a name of blanks also falls through to the next.
 */
export const grammarTitle = (grammar: Partial<DayItemGrammar> | null | undefined): string =>
  grammar?.titleFa?.trim() || grammar?.title?.trim() || '';

/** The same entries in another order; `random` gives numbers from 0 up to 1. */
export function shuffled<T>(entries: readonly T[], random: () => number = Math.random): T[] {
  const result = [...entries];
  for (let last = result.length - 1; last > 0; last--) {
    // `last + 1` lets an entry stay in its place, which an even shuffle needs.
    const other = Math.floor(random() * (last + 1));
    [result[last], result[other]] = [result[other] as T, result[last] as T];
  }
  return result;
}

export const lessonExercises = ({ exercises }: PathGrammarLesson): PathGrammarExercise[] =>
  exercises.slice(0, GRAMMAR_LESSON_MAX_EXERCISES);

export const correctOption = ({ options, correctIndex }: PathGrammarExercise): string | null =>
  options[correctIndex] ?? null;

/**
 * Without a right option the left side is undefined, which equals no answer, not even an empty
 * one.
 */
export const isCorrectAnswer = (exercise: PathGrammarExercise, answer: string): boolean =>
  correctOption(exercise)?.trim().toLowerCase() === answer.trim().toLowerCase();
