import * as Application from 'expo-application';
import Constants from 'expo-constants';

/** The installed package; in a browser the values of the app's configuration. */
export const APPLICATION_ID: string | null =
  Application.applicationId ?? Constants.expoConfig?.android?.package ?? null;
export const VERSION_NAME: string | null =
  Application.nativeApplicationVersion ?? Constants.expoConfig?.version ?? null;
export const BUILD_NUMBER: string | null =
  Application.nativeBuildVersion ?? Constants.expoConfig?.android?.versionCode?.toString() ?? null;
