/*
 * Checks how the acts of a course become levels of topics, which topic comes next and how progress
 * is counted. Courses are written as short strings that a builder expands. It hands over the acts
 * in reverse, so the expected order has to come from sorting by act number.
 */
import type { GrammarRoadmap } from '@/api/shapes/grammar';
import { findNextRoadmapTopic, mapGrammarRoadmapToLearningPath } from './roadmap';

/** "key:level", with "+" for a passed quiz and "*" for a mastered concept. */
const roadmap = (level: string | null, acts: Record<number, string>, progress_percent?: number): GrammarRoadmap => ({
  level,
  progress_percent,
  acts: Object.entries(acts)
    .reverse()
    .map(([act_order, concepts]) => ({
      act_order: Number(act_order),
      concepts: concepts.split(' ').map((text) => {
        const [concept_key = '', cefr_level = ''] = text.replace(/[+*]/, '').split(':');
        return {
          concept_key,
          title: concept_key,
          title_fa: '',
          cefr_level,
          mastered: text.endsWith('*'),
          quiz_passed: text.endsWith('+'),
        };
      }),
    })),
});

it('sorts the course into levels, in the order of its acts', () => {
  // `be` is mastered, which outranks being in the queue, and `odd` is left out because levels are
  // matched in upper case. A1 and C2 count as A2 and C1.
  const path = mapGrammarRoadmapToLearningPath(
    roadmap('B1', { 1: 'be:A1* past:B1 odd:b1', 2: 'can:A2 perfect:B2+ wish:C2' }),
    new Set(['be', 'past']),
  );
  const shown = Object.entries(path?.topicsByLevel ?? {}).map(([level, topics]) => [
    level,
    ...topics.map(({ id, status, locked }) => `${id} ${status}${locked ? ' locked' : ''}`),
  ]);
  expect(shown).toEqual([
    ['A2', 'be learned', 'can new'],
    ['B1', 'past reviewing'],
    ['B2', 'perfect reviewing locked'],
    ['C1', 'wish new locked'],
  ]);
  // One learned topic of five is 20 percent. `past` comes before `perfect` because the levels are
  // walked in order.
  expect(path).toMatchObject({ totalDone: 1, totalCount: 5, progressPercent: 20, nextTopic: { id: 'past' } });
});

it.each([
  ['a topic in review first, even a locked one', roadmap('A2', { 1: 'a:A2 c:C1+' }), 'c'],
  ['else the first new one of an open level', roadmap('A1', { 1: 'a:A2* b:B1' }), undefined],
  ['and any level is open when the learner has none', roadmap('X', { 1: 'a:A2* c:C1' }), 'c'],
])('continues with %s', (_rule, course, id) => expect(mapGrammarRoadmapToLearningPath(course)?.nextTopic?.id).toBe(id));

it('knows what follows a topic', () => {
  const path = mapGrammarRoadmapToLearningPath(roadmap('B1', { 1: 'a:A2 b:A2* c:B1 d:B2' }, 0));
  const after = (id: string) => path && findNextRoadmapTopic(path, id)?.id;
  // After a, the learned b is skipped. After c only d is left, and B2 is locked for a learner at
  // B1.
  expect([after('a'), after('b'), after('c'), after('nowhere')]).toEqual(['c', 'c', undefined, undefined]);
  // A given 0 is kept; counting one learned topic of four would have made it 25.
  expect(path?.progressPercent).toBe(0);
  expect(mapGrammarRoadmapToLearningPath(undefined)).toBeNull();
  expect(mapGrammarRoadmapToLearningPath({ acts: null })).toMatchObject({ totalCount: 0, progressPercent: 0 });
});
