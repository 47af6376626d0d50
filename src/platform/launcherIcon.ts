import { requireOptionalNativeModule } from 'expo';

/** Changes the app's icon on the launcher by a timetable, also while the app does not run. */
export interface LauncherIcon {
  setSchedule(timetable: string, isInBackground: boolean): unknown;
  currentIcon(): string | null;
}

/** Null in a build without it, and in a browser. */
export const launcherIcon = requireOptionalNativeModule<LauncherIcon>('VuzoZezIcon');
