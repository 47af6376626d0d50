import type { ChallengeDay, ChallengeRoadmap, PathCatalogEntry, PathsHome } from '@/api/shapes/paths';
import { isPathFinished } from './finished';

/** What the learner's path asks of them today. */
export interface PathTodayState {
  /** The challenge is a row of steps, not a trail of missions. */
  isDayModel: boolean;
  day: ChallengeDay | null;
  /** Today's work is done. With steps, `day` is the next one then, if there is one. */
  doneToday: boolean;
  /** From 0, the step that was done today, else the one to do; null without steps, or when all are done. */
  stepIndex: number | null;
  /** Nothing is left of the challenge: there is no work for today, whether or not some was done. */
  finished: boolean;
}

export function pathTodayState(home: PathsHome | undefined): PathTodayState {
  const day = home?.todayDay ?? null;
  const isDayModel = day !== null || (home?.activeChallenge?.trackMinutes ?? null) !== null;
  const finished = home !== undefined && isPathFinished(home);
  const isMissionDone = home?.missionDoneToday === true;
  // After a step the backend names the following one, untouched.
  const isStepDone = isMissionDone && day !== null && day.completedItemCount === 0 && day.dayIndex > 0;
  return {
    isDayModel,
    day,
    doneToday: isDayModel && !finished ? isStepDone : isMissionDone,
    stepIndex: day && day.dayIndex - (isStepDone ? 1 : 0),
    finished,
  };
}

/** How far a trail of missions has come, and how well the learner understood each at first. */
export function missionTrail(roadmap: ChallengeRoadmap | undefined) {
  const missions = (roadmap?.nodes ?? []).filter(({ nodeType }) => nodeType !== 'assessment');
  const scores = missions.flatMap(({ firstAttemptPreScore: score }) => score ?? []);
  return {
    total: missions.length,
    completed: missions.filter(({ lockState }) => lockState === 'completed').length,
    next: roadmap?.nodes.find(({ lockState }) => lockState === 'available') ?? null,
    scores,
    gain: scores.length > 1 ? (scores.at(-1) ?? 0) - (scores[0] ?? 0) : 0,
  };
}

const SUGGESTIONS = 2;

/** The first paths that can be begun now. */
export const suggestedPaths = (catalog: readonly PathCatalogEntry[] | undefined): PathCatalogEntry[] =>
  (catalog ?? []).filter(({ tracks }) => tracks.some(({ available }) => available)).slice(0, SUGGESTIONS);

/** The plan that a suggested path begins with: the one that takes least time. */
export const easiestTrack = ({ tracks }: PathCatalogEntry) =>
  tracks.filter(({ available }) => available).sort((a, b) => a.trackMinutes - b.trackMinutes)[0];
