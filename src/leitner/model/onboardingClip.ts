/** The clip of the first run, which is stored in the app, is this stretch of a film on the server. */
export const ONBOARDING_BUNDLED_CLIP_TIMELINE = {
  videoId: '1ddd8301-9155-42d6-94cb-abf2abe8bb78',
  offsetMs: 447_500,
  lengthMs: 12_800,
};

/** A second of the stored clip as a second of its film; any other stays as it is. */
export function onboardingClipFilmSeconds(videoId: string, second: number | null): number | null {
  const { videoId: film, offsetMs, lengthMs } = ONBOARDING_BUNDLED_CLIP_TIMELINE;
  if (second === null || videoId !== film || second * 1000 > lengthMs + 1_000) return second;
  return second + offsetMs / 1000;
}

/** The same for a piece of the film, from one second to another: both move, or none. Null when it has no length. */
export function onboardingClipFilmRange(
  videoId: string,
  start: number | null,
  end: number | null,
): { start: number; end: number } | null {
  if (start === null || end === null || end <= start) return null;
  const moved = onboardingClipFilmSeconds(videoId, end) ?? end;
  return { start: start + moved - end, end: moved };
}
