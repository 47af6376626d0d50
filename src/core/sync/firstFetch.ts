import { useSyncExternalStore } from 'react';
import { createStore } from 'zustand/vanilla';
import type { Db } from '@/platform/databaseTypes';
import { useAuthStore } from '../session/authStore';
import { fetchedOnce, rememberFetchedOnce } from './fetchedOnce';

const AFTER_START_MS = 2_000;
/** After a fetch that did not get through; twice as long after each further one. */
const FIRST_RETRY_MS = 5_000;
const LONGEST_RETRY_MS = 10 * 60_000;

/** "Arriving" and "failed" speak of a device that has never had all of it: what stands in its tables is not everything. */
export type Arrival = 'arriving' | 'failed' | 'done';

/**
 * Brings what the learner has on the backend to this device: after each start and sign-in, until it has got through. That
 * it did so once is kept beside the data. From then on the device knows what the learner has, also without a network.
 */
export function createFirstFetch(name: string) {
  const tries = createStore(() => ({
    /** One is waiting or running. */
    isUnderWay: false,
    /** The session of the latest one, and how many in a row did not get through in it. */
    token: null as string | null,
    failureCount: 0,
  }));
  let retryTimer: ReturnType<typeof setTimeout> | undefined;
  let again = () => {};

  /** After a while. Dropped while another is waiting or running. `fetch` fails when it did not get through. */
  function start(db: Db, fetch: () => Promise<void>, delayMs = AFTER_START_MS): void {
    const { isUnderWay, token, failureCount } = tries.getState();
    if (isUnderWay) return;
    clearTimeout(retryTimer);
    const isNewSession = token !== useAuthStore.getState().accessToken;
    tries.setState({ isUnderWay: true, failureCount: isNewSession ? 0 : failureCount });
    again = () => start(db, fetch, 0);
    setTimeout(() => void run(db, fetch), delayMs);
  }

  async function run(db: Db, fetch: () => Promise<void>): Promise<void> {
    const token = useAuthStore.getState().accessToken;
    const isDone = await fetch().then(
      () => true,
      () => false,
    );
    // A sign-out ends the session before it deletes the data: what was fetched then is gone, or about to go.
    const isStillHere = () => token !== null && token === useAuthStore.getState().accessToken;
    if (isDone) await rememberFetchedOnce(db, name, isStillHere);
    const failureCount = isDone ? 0 : tries.getState().failureCount + 1;
    tries.setState({ isUnderWay: false, token, failureCount });
    const now = useAuthStore.getState();
    if (!now.isAuthenticated) return;
    // Whoever signed in meanwhile was turned away, and has nothing yet.
    if (now.accessToken !== token) again();
    else if (!isDone)
      retryTimer = setTimeout(again, Math.min(FIRST_RETRY_MS * 2 ** (failureCount - 1), LONGEST_RETRY_MS));
  }

  function arrival(): Arrival {
    const { hasBootstrapped, isAuthenticated, accessToken } = useAuthStore.getState();
    const isNobody = hasBootstrapped && !(isAuthenticated && accessToken);
    if (isNobody || fetchedOnce.getState().names.includes(name)) return 'done';
    return tries.getState().failureCount > 0 ? 'failed' : 'arriving';
  }

  function subscribe(listener: () => void): () => void {
    const stops = [useAuthStore, fetchedOnce, tries].map((store) => store.subscribe(listener));
    return () => stops.forEach((stop) => stop());
  }

  return {
    start,
    /** For when the network or the learner returns: the next try may be minutes away. */
    retryIfFailed: () => tries.getState().failureCount > 0 && again(),
    stopRetrying: () => clearTimeout(retryTimer),
    arrival,
    isTrying: () => tries.getState().isUnderWay,
    subscribe,
    /** Waits until everything is here, however long that takes; with `orFailure`, only until the first try has ended. */
    wait: ({ orFailure = false } = {}) =>
      new Promise<void>((resolve) => {
        const look = () => {
          const state = arrival();
          if (state === 'arriving' || (state === 'failed' && !orFailure)) return;
          stop();
          resolve();
        };
        const stop = subscribe(look);
        look();
      }),
  };
}

type FirstFetch = ReturnType<typeof createFirstFetch>;

export const useArrival = ({ subscribe, arrival }: FirstFetch): Arrival => useSyncExternalStore(subscribe, arrival);

/** Whether a list has to wait. What can't be had does not hide what is here: it is said above it that the rest is missing. */
export const isToCome = (arrival: Arrival, isEmpty: boolean): boolean =>
  arrival === 'arriving' || (arrival === 'failed' && isEmpty);

/** Whether another try is under way. */
export const useIsTrying = ({ subscribe, isTrying }: FirstFetch): boolean => useSyncExternalStore(subscribe, isTrying);
