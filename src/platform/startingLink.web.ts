/*
 * Both ways of asking read the page's address anew, and forgetting does nothing.
 */
import * as Linking from 'expo-linking';

/** The page's address. */
export const getStartingLink = (): Promise<string | null> => Linking.getInitialURL();

export const takeStartingLink = getStartingLink;

export const forgetLatestLink = (): void => undefined;
