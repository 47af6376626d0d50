import { lockAsync, OrientationLock, unlockAsync } from 'expo-screen-orientation';

/** Each rejects where the device cannot be locked, as in most browsers. */
export const lockLandscape = (): Promise<void> => lockAsync(OrientationLock.LANDSCAPE);
export const lockPortrait = (): Promise<void> => lockAsync(OrientationLock.PORTRAIT_UP);
export const unlockOrientation = (): Promise<void> => unlockAsync();

/** A phone leaves only when it is told to. */
export const onLandscapeLeft =
  (_listener: () => void): (() => void) =>
  () =>
    undefined;
