import * as Linking from 'expo-linking';
import { keyValueStore } from './keyValueStore';

/** The link that began the app's present task, once it was opened. */
const OPENED_KEY = 'noka-opened-starting-link';

let starting: Promise<string | null> | undefined;

/**
 * The link that starts the app, if one does; the router asks. Android hands out the link that began the app's task again
 * whenever it has ended the app in the background: only the first time counts.
 */
export function takeStartingLink(): Promise<string | null> {
  const latest = Linking.getLinkingURL();
  Linking.clearInitialURL();
  starting = findOut(latest, starting);
  return starting;
}

/** The same for everybody else. */
export const getStartingLink = (): Promise<string | null> => starting ?? takeStartingLink();

/** The running app was given a link: the next start has nothing to do with it. */
export const forgetLatestLink = (): void => Linking.clearInitialURL();

async function findOut(latest: string | null, known: Promise<string | null> | undefined): Promise<string | null> {
  const first = await Linking.getInitialURL();
  // The router also asks when it is merely drawn anew.
  if (first && !latest && known) return known;
  if (!first) {
    keyValueStore.removeItem(OPENED_KEY).catch(() => undefined);
    return latest;
  }
  const opened = await keyValueStore.getItem(OPENED_KEY).catch(() => null);
  if (first !== opened) keyValueStore.setItem(OPENED_KEY, first).catch(() => undefined);
  if (latest && latest !== first) return latest;
  return first === opened ? null : first;
}
