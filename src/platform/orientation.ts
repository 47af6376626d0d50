import { lockAsync, OrientationLock, unlockAsync } from 'expo-screen-orientation';
import { Dimensions } from 'react-native';

/** A phone that shows two apps at once does not turn at all. */
const LONGEST_TURN_MS = 1000;

/** Each rejects where the device cannot be locked, as in most browsers. */
export const lockLandscape = (): Promise<void> => lockAsync(OrientationLock.LANDSCAPE);
export const unlockOrientation = (): Promise<void> => unlockAsync();

/** Resolves once the window is upright: the system answers before it has turned the screen. */
export async function lockPortrait(): Promise<void> {
  await lockAsync(OrientationLock.PORTRAIT_UP);
  if (isUpright()) return;
  await new Promise<void>((resolve) => {
    const finish = () => {
      changes.remove();
      clearTimeout(timer);
      resolve();
    };
    const changes = Dimensions.addEventListener('change', () => isUpright() && finish());
    const timer = setTimeout(finish, LONGEST_TURN_MS);
  });
}

function isUpright(): boolean {
  const { width, height } = Dimensions.get('window');
  return height >= width;
}

/** A phone leaves only when it is told to. */
export const onLandscapeLeft =
  (_listener: () => void): (() => void) =>
  () =>
    undefined;
