import type { QueryClient } from '@tanstack/react-query';
import type { Db } from '@/platform/databaseTypes';

/** What sign-out needs of the mounted app. */
export interface LogoutLocalDeps {
  queryClient: QueryClient;
  db: Db;
  awaitLeitnerSyncIdle(): Promise<unknown>;
  awaitSmartGrammarSyncIdle(): Promise<unknown>;
  /** Uploads everything that the backend does not have yet. */
  flushPendingSync(): Promise<unknown>;
}

let localDeps: LogoutLocalDeps | null = null;

export function setLogoutLocalDeps(deps: LogoutLocalDeps | null): void {
  localDeps = deps;
}

export const getLogoutLocalDeps = () => localDeps;

export interface ClearContext {
  db: Db;
  /** Rows that the backend does not have yet stay for the same learner's next sign-in. */
  keepUnsent: boolean;
}

type ClearLearnerData = (context: ClearContext) => unknown;

/** The places where features plug into sign-out. */
export interface LogoutSteps {
  /** Closes what shows the learner's words right now. */
  openSheets: () => unknown;
  /** Runs while the learner is still signed in: afterwards the backend would refuse the request. */
  pushRegistration: () => unknown;
  flashcards: ClearLearnerData;
  smartGrammar: ClearLearnerData;
  activeWords: ClearLearnerData;
  playbackEvents: ClearLearnerData;
  /** The path's queues, the stored mission and the lesson answers. */
  path: ClearLearnerData;
  reminders: ClearLearnerData;
  dictionaries: ClearLearnerData;
}

/** In this order. */
export const LEARNER_DATA = [
  'flashcards',
  'smartGrammar',
  'activeWords',
  'playbackEvents',
  'path',
  'reminders',
  'dictionaries',
] as const satisfies readonly (keyof LogoutSteps)[];

export const logoutSteps: Partial<LogoutSteps> = {};

/**
 * A feature registers what it has to do when its learner leaves this device. A module runs only when something of it is
 * first used, so `features.ts` has to import the one that calls this (`import '@/leitner/data/…'`): else the data of a
 * learner who never opened the feature since the start would stay.
 */
export function registerLogoutStep<Place extends keyof LogoutSteps>(place: Place, step: LogoutSteps[Place]): void {
  logoutSteps[place] = step;
}
