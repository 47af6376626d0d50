import { expo } from '../../app.json';

/** A page has no installed package: it names itself after the one that the same sources make. */
export const APPLICATION_ID: string | null = expo.android.package;
export const VERSION_NAME: string | null = expo.version;
export const BUILD_NUMBER: string | null = String(expo.android.versionCode);
