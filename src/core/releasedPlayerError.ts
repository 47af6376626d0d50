const SIGNS = [
  'already released',
  'shared object',
  'err_using_released_shared_object',
  'cannot be cast to type expo.modules.video.player.videoplayer',
];

/** True for what a video player throws once it was released while work on it was still under way. */
export function isReleasedVideoPlayerError(error: unknown): boolean {
  const message = toErrorMessage(error).toLowerCase();
  return SIGNS.some((sign) => message.includes(sign));
}

/** The words of whatever was thrown; none for nothing. */
export function toErrorMessage(error: unknown): string {
  if (error === undefined || error === null) return '';
  const message = typeof error === 'object' && 'message' in error ? error.message : error;
  return typeof message === 'string' ? message : String(error);
}
