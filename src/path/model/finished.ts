import type { ChallengeTrack, PathsHome, RoadmapNode } from '@/api/shapes/paths';

// Whether a path is finished, for all who ask. The backend has no one word for it: each of its records tells it otherwise.

/** Nothing is left of the challenge that the learner is in, for today or any other day. */
export function isPathFinished({ activeChallenge, todayDay, todayNode }: PathsHome): boolean {
  if (!activeChallenge || todayDay) return false;
  const hasDays = activeChallenge.trackMinutes !== null;
  return hasDays || (!todayNode && activeChallenge.progressPercent >= 100);
}

/** By the map of a trail. */
export function isTrailFinished(nodes: readonly RoadmapNode[]): boolean {
  const missions = nodes.filter(({ nodeType }) => nodeType !== 'assessment');
  const isNextOpen = nodes.some(({ lockState }) => lockState === 'available');
  return missions.length > 0 && !isNextOpen && missions.every(({ lockState }) => lockState === 'completed');
}

/** One plan of a path: each has an end of its own. */
export const isTrackFinished = ({ status }: ChallengeTrack): boolean => status === 'completed';
