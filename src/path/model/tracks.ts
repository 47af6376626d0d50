import type { ChallengeTrack } from '@/api/shapes/paths';
import { isTrackFinished } from './finished';

/** A plan that can be begun, or gone on with although new learners cannot begin it. */
export const isOpenable = (track: ChallengeTrack): boolean =>
  track.available || (track.enrolled && Boolean(track.challengeId));

/** The plan for which a path's card speaks: the one that the learner has finished, else one that they have begun. */
export const ownTrack = (tracks: readonly ChallengeTrack[]): ChallengeTrack | undefined =>
  tracks.find(isTrackFinished) ?? tracks.find(({ enrolled }) => enrolled);

/** The text of the button that leads into a plan. */
export function trackEntryKey(track: ChallengeTrack | undefined) {
  if (!track?.enrolled) return 'path.catalog.startChallenge';
  return isTrackFinished(track) ? 'path.day.openRoadmap' : 'path.catalog.continueWithPercent';
}

/** The minutes that are picked when a learner comes to choose: those of the plan under way, else of one that is open. */
export function firstPick(tracks: readonly ChallengeTrack[], currentMinutes?: number | null): number | null {
  const pick =
    tracks.find(({ trackMinutes }) => trackMinutes === currentMinutes) ??
    tracks.find((track) => track.enrolled && isOpenable(track)) ??
    tracks.find(isOpenable);
  return pick?.trackMinutes ?? null;
}

/** The one height of the sheet with the plans: title, a row each and the button, but never the whole screen. */
export function trackSheetHeight(count: number, screen: { height: number; fontScale: number; bottom: number }): number {
  const content = (200 + 92 * count) * Math.max(1, screen.fontScale) + 84 + screen.bottom;
  return Math.min(Math.round(0.9 * screen.height), Math.round(content));
}
