/*
 * Checks the rules of a challenge day against small hand-made days. The builders give a valid clip
 * step, lesson or day, and each case overrides just the fields it is about. No case changes what
 * another one reads, so their order does not matter.
 */
import type { ChallengeDay, ChallengeDayItem, PathGrammarExercise } from '@/api/shapes/paths';
import {
  dayProgress,
  grammarTitle,
  isCorrectAnswer,
  isDayDone,
  isLessonLast,
  nextOpenItem,
  playableItems,
  shuffled,
} from './dayRules';

const clip = (order: number, rest: Partial<ChallengeDayItem> = {}): ChallengeDayItem => ({
  id: `item-${order}`,
  dayIndex: 0,
  order,
  type: 'clip_node',
  nodeId: `node-${order}`,
  completed: false,
  node: {
    id: `node-${order}`,
    videoId: 'v',
    title: '',
    clipStartMs: 0,
    clipEndMs: 1,
    durationMs: 1,
    thumbnailUrl: null,
  },
  grammar: null,
  ...rest,
});
/**
 * Its null `nodeId` keeps it from being taken for the mission just done, and order 9 puts it after
 * the clips.
 */
const lesson = clip(9, {
  type: 'grammar_node',
  nodeId: null,
  grammar: { conceptId: 1, conceptKey: 'k', title: 'Articles', titleFa: '' },
});
/**
 * The counts do not follow `items`: a case about progress has to set them itself.
 */
const day = (rest: Partial<ChallengeDay> = {}): ChallengeDay => ({
  dayIndex: 0,
  estMinutes: 5,
  items: [],
  status: 'current',
  lockedBy: null,
  itemCount: 0,
  completedItemCount: 0,
  ...rest,
});

it('orders the steps that can be opened, and skips reviews and clips that lack their film', () => {
  // Order 4 lacks its film and order 5 its node id, so 3 and 1 are left and must come out sorted.
  const items = [clip(4, { node: null }), clip(3), clip(5, { nodeId: null }), clip(1, { completed: true })];
  const mixed = day({ items: [...items, clip(2, { type: 'leitner_review' })] });
  expect(playableItems(mixed).map(({ order }) => order)).toEqual([1, 3]);
  expect(nextOpenItem(mixed)?.order).toBe(3);
  expect(nextOpenItem(day({ items: [clip(1, { completed: true })] }))).toBeNull();
});

// In the last row nothing is left at all, which is not the same as only the lesson being left.
it.each([
  ['another clip', [clip(2), lesson], false],
  ['only the lesson', [clip(2, { completed: true }), lesson], true],
  ['nothing', [{ ...lesson, completed: true }], false],
])('knows when %s is left beside the mission that was just done', (_what, others, expected) => {
  expect(isLessonLast(day({ items: [clip(1), ...others] }), 'node-1')).toBe(expected);
});

// Three done of two would be 1.5 and is capped at 1; a status of "completed" wins even at progress
// 0.
it.each([
  ['nothing counts', { itemCount: 0 }, 0, false],
  ['more is done than counts', { itemCount: 2, completedItemCount: 3 }, 1, true],
  ['the backend says so', { itemCount: 2, status: 'completed' as const }, 0, true],
  ['half is done', { itemCount: 2, completedItemCount: 1 }, 0.5, false],
])('judges a day when %s', (_case, rest, progress, isDone) => {
  expect([dayProgress(day(rest)), isDayDone(day(rest))]).toEqual([progress, isDone]);
});

it('names a lesson in English where the Persian name is blank', () => {
  expect(grammarTitle({ conceptId: 1, conceptKey: 'k', title: ' Past simple ', titleFa: '  ' })).toBe('Past simple');
});

it('takes an answer whatever its case and blanks, and none where no option is right', () => {
  const exercise: PathGrammarExercise = {
    id: 1,
    type: 'cloze',
    promptEn: '',
    options: ['was', 'were'],
    correctIndex: 1,
    explanationFa: '',
  };
  expect(isCorrectAnswer(exercise, ' WERE ')).toBe(true);
  expect(isCorrectAnswer({ ...exercise, correctIndex: 7 }, 'were')).toBe(false);
});

it('shuffles a copy that keeps every entry', () => {
  const entries = [1, 2, 3, 4];
  // With 0 each swap is with the first place: 4231, then 3241, then 2341.
  expect(shuffled(entries, () => 0)).toEqual([2, 3, 4, 1]);
  expect(entries).toEqual([1, 2, 3, 4]);
});
