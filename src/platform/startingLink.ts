import * as Linking from 'expo-linking';

let starting: Promise<string | null> | undefined;

/**
 * The link that starts the app, if one does; the router asks. A window that Android merely builds anew has none
 * (`withLinksOpenedOnce` in `app.config.js`).
 */
export function takeStartingLink(): Promise<string | null> {
  const latest = Linking.getLinkingURL();
  Linking.clearInitialURL();
  starting = latest ? Promise.resolve(latest) : keepInWindow(starting);
  return starting;
}

/** The same for everybody else. */
export const getStartingLink = (): Promise<string | null> => starting ?? takeStartingLink();

/** The running app was given a link: the next start has nothing to do with it. */
export const forgetLatestLink = (): void => Linking.clearInitialURL();

/** The router also asks when it is merely drawn anew. The window, which has its own link for good, is then the same. */
const keepInWindow = async (known: Promise<string | null> | undefined): Promise<string | null> =>
  (await Linking.getInitialURL()) && known ? known : null;
