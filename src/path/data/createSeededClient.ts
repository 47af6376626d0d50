/*
 * Fills a React Query cache up front from one scenario, writing each reply under the key that
 * pathKeys gives for it, so that a view reading such a key finds its data at once. The refetch
 * switches keep mounting, focus and reconnecting from replacing a seeded reply. Seeded entries
 * have no observer at first, and the infinite gcTime keeps them from being collected while they
 * wait for one.
 */
import { QueryClient } from '@tanstack/react-query';
import { PATH_LEVELS } from '../model/pathLevel';
import { FIXTURE_DAY_CHALLENGE_ID } from '../model/preview/dayScenarios';
import { FIXTURE_CHALLENGE_ID, type PathScenario } from '../model/preview/pathScenarios';
import { pathKeys } from './pathCache';

/** A query cache of its own that holds all replies of a scenario, and never asks for others. */
export function createSeededClient(scenario: PathScenario): QueryClient {
  const client = new QueryClient({
    defaultOptions: {
      queries: {
        retry: false,
        refetchOnMount: false,
        refetchOnReconnect: false,
        refetchOnWindowFocus: false,
        gcTime: Infinity,
      },
    },
  });
  client.setQueryData(pathKeys.home(), scenario.home);
  seedDayModel(client, scenario);
  client.setQueryData(pathKeys.roadmap(FIXTURE_CHALLENGE_ID), scenario.roadmap);
  return client;
}

function seedDayModel(client: QueryClient, { day }: PathScenario): void {
  // Null is the list without a level filter. This runs even when the scenario has no day, so that
  // each level's key then holds an empty list instead of nothing.
  for (const level of [null, ...PATH_LEVELS]) {
    const data = (day?.catalog ?? []).filter((path) => level === null || path.level === level);
    client.setQueryData(pathKeys.catalog(level), { data });
  }
  if (!day) return;
  client.setQueryData(pathKeys.challenge(FIXTURE_DAY_CHALLENGE_ID), { data: day.detail });
  client.setQueryData(pathKeys.days(FIXTURE_DAY_CHALLENGE_ID), { data: day.days });
  for (const reply of day.dayDetails) {
    client.setQueryData(pathKeys.day(FIXTURE_DAY_CHALLENGE_ID, reply.day.dayIndex), { data: reply });
  }
  // An infinite query stores pages and their parameters side by side, so one page needs exactly
  // one parameter.
  client.setQueryData([...pathKeys.xp(), 'infinite'], { pages: [{ data: day.xp }], pageParams: [1] });
}
