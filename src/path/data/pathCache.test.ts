/*
 * Runs the cache helpers of the path against a real `QueryClient`. One test writes a done step
 * into replies that were read earlier, the other checks exactly which cached keys each kind of
 * invalidation marks stale. Each case starts from a new client with seeded replies, so no case
 * sees the marks of another.
 */
import { QueryClient } from '@tanstack/react-query';
import { getGetApiV1FeedLibraryQueryKey } from '@/api/feeds';
import type { ChallengeDay, ChallengeDayItem } from '@/api/shapes/paths';
import { nokPromptQueryKey } from '@/mascot/data/nokPromptRequests';
import {
  invalidateAfterComplete,
  invalidateAfterEnroll,
  invalidateAfterSync,
  markStepDone,
  pathKeys,
} from './pathCache';

const day = (dayIndex: number, ...nodes: string[]) =>
  ({
    dayIndex,
    itemCount: nodes.length,
    completedItemCount: 0,
    items: nodes.map((nodeId) => ({ id: `item-${nodeId}`, nodeId, completed: false }) as ChallengeDayItem),
  }) as ChallengeDay;
const place = { challengeId: 'a', dayIndex: 2 };

let client: QueryClient;
// Node `x` stands in each seeded day beside a node that differs, so marking it must raise the
// count of each copy by exactly one.
beforeEach(() => {
  client = new QueryClient();
  client.setQueryData(pathKeys.day('a', 2), { data: { day: day(2, 'x', 'y') } as never });
  client.setQueryData(pathKeys.days('a'), { data: { days: [day(1, 'x'), day(2, 'x', 'z')] } as never });
  client.setQueryData(pathKeys.home(), { data: { todayDay: day(2, 'x', 'w') } as never });
});

it('has a step done in all that was read before', () => {
  markStepDone(client, { id: 'x', doneOn: '2027-01-03' }, place);
  // This challenge was never read. The home reply is restated a second time, yet its count must
  // stay at 1, and no entry may appear for the unknown challenge.
  markStepDone(client, { id: 'x', doneOn: '2027-01-03' }, { challengeId: 'unknown', dayIndex: 9 });
  const days = client.getQueryData(pathKeys.days('a'))?.data.days;
  const copies = [
    client.getQueryData(pathKeys.day('a', 2))?.data.day,
    days?.at(-1),
    client.getQueryData(pathKeys.home())?.data.todayDay,
  ];
  expect(copies.map((entry) => entry?.completedItemCount)).toEqual([1, 1, 1]);
  expect(client.getQueryData(pathKeys.days('unknown'))).toBeUndefined();
});

it.each([
  [
    'a step',
    () => invalidateAfterComplete(client, place),
    ['home', 'xp', 'streak', 'prompt', 'days', 'detail', 'roadmap', 'day 2', 'day 3'],
  ],
  ['a mission outside any challenge', () => invalidateAfterComplete(client, {}), ['home', 'xp', 'streak', 'prompt']],
  ['an enrolment', () => invalidateAfterEnroll(client, 'a'), ['home', 'catalog', 'catalog B1', 'days']],
  [
    'late uploads',
    () => invalidateAfterSync(client, ['a', 'a']),
    ['home', 'xp', 'streak', 'prompt', 'days', 'detail', 'roadmap', 'day 2', 'day 3', 'day 4'],
  ],
  ['late uploads of no challenge', () => invalidateAfterSync(client, []), ['home', 'xp', 'streak', 'prompt']],
])('reads anew after %s what it may have changed', async (_case, invalidate, expected) => {
  // The expected lists follow the order of these entries. `day of another` is in none of them: its
  // id `ab` begins with `a`, so it would turn stale if ids were compared without the slash after
  // them.
  const keys = {
    home: pathKeys.home(),
    xp: [...pathKeys.xp(), 'infinite'],
    streak: getGetApiV1FeedLibraryQueryKey(),
    prompt: nokPromptQueryKey('home'),
    catalog: pathKeys.catalog(''),
    'catalog B1': pathKeys.catalog('B1'),
    days: pathKeys.days('a'),
    detail: pathKeys.challenge('a'),
    roadmap: pathKeys.roadmap('a'),
    'day 2': pathKeys.day('a', 2),
    'day 3': pathKeys.day('a', 3),
    'day 4': pathKeys.day('a', 4),
    'day of another': pathKeys.day('ab', 2),
  };
  for (const queryKey of Object.values(keys)) client.setQueryData(queryKey, {});
  await invalidate();
  // Nothing observes these queries, so invalidating them starts no request and the flag can still
  // be read here.
  const stale = Object.entries(keys).filter(([, queryKey]) => client.getQueryState(queryKey)?.isInvalidated);
  expect(stale.map(([name]) => name)).toEqual(expected);
});
