/*
 * Reads the installed package's name and versions once, when the module loads; each may be null.
 */
import * as Application from 'expo-application';

/** The installed package. */
export const APPLICATION_ID: string | null = Application.applicationId;
export const VERSION_NAME: string | null = Application.nativeApplicationVersion;
export const BUILD_NUMBER: string | null = Application.nativeBuildVersion;
