/*
 * Puts a learner at the start of a path, signs in to the backend as them, and builds two addresses
 * from the ids in their path's home. The page comes back without having gone to either.
 */
import type { Data } from '@/api/operations';
import type { PathsHome } from '@/api/shapes/paths';
import { learners } from '../../backend/seed/learners';
import { inBrowser } from './inBrowser';
import { ownApp } from './ownApp';

/** A page, and the addresses of today's mission and lesson of its learner, who has done neither. */
export async function openPathPage() {
  const { backend, openPage } = await inBrowser(ownApp());
  const { email } = learners.midway;
  // Has to come before the home is read, as the addresses are made from the day that this sets.
  await backend.control('PUT', 'path', { email, challenge: 'crooked-spoon-20', steps: 0 });
  const token = await backend.signIn(email);
  const { data } = (await backend.ask<Data<PathsHome>>('GET', '/api/v1/paths/home', undefined, token)).body;
  const items = data?.todayDay?.items ?? [];
  // Day 0 goes with the zero steps set above.
  const place = `challengeId=${data?.activeChallenge?.id}&dayIndex=0`;
  return {
    page: await openPage({ learner: 'midway', preferences: { language: 'en' } }),
    mission: `/path-mission?nodeId=${items.find(({ nodeId }) => nodeId)?.nodeId}&${place}`,
    lesson: `/path-grammar?itemId=${items.find(({ grammar }) => grammar)?.id}&${place}`,
  };
}
