import { errorText } from './errorText';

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
  const message = errorText(error).toLowerCase();
  return SIGNS.some((sign) => message.includes(sign));
}
