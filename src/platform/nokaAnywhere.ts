import { requireOptionalNativeModule } from 'expo';

/**
 * Looks words up over other apps and saves them. It talks to the backend by itself, with the learner's own session.
 * What it leaves for the app it hands over once, as JSON. An older build may lack the optional functions.
 */
export interface NokaAnywhere {
  setSession(accessToken: string | null, userId: string | null): void;
  setConfig(apiAddress: string, channel: string): void;
  setRoutes?(otherApiAddress: string, isOtherInUse: boolean): void;
  takePendingSave(): string | null;
  takeBoxChanged?(): boolean;
  takeEvents(): string | null;
}

/** Null in a build without the floating bubble, and in a browser. */
export const nokaAnywhere = requireOptionalNativeModule<NokaAnywhere>('NokaAnywhere');
