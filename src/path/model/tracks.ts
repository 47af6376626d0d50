import type { ChallengeTrack } from '@/api/shapes/paths';

/** A plan that can be begun, or gone on with although new learners cannot begin it. */
export const isOpenable = (track: ChallengeTrack): boolean =>
  track.available || (track.enrolled && Boolean(track.challengeId));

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
