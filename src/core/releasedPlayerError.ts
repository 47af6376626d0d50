const SIGNS = [
  'already released',
  'shared object',
  'err_using_released_shared_object',
  'cannot be cast to type expo.modules.video.player.videoplayer',
];

/**
 * True for what a player throws that was released while work on it was still under way. The app's film players keep quiet
 * then, but its sound player and recorder are released in the same way and throw.
 */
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
