import { Platform } from 'react-native';

/** The phone's version of Android as its API counts it: 29 is Android 10, 33 is Android 13. */
export const androidApiLevel = (): number => Number(Platform.Version);
