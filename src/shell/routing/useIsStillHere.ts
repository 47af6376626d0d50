import { NavigationContext } from 'expo-router/react-navigation';
import { use } from 'react';

/**
 * Tells whether the learner is still at the screen around the caller. Who has waited for an answer asks before going on to
 * another screen: what the learner wanted counts, but nothing opens over the place to which they have gone meanwhile.
 */
export function useIsStillHere(): () => boolean {
  const screen = use(NavigationContext);
  return () => screen?.isFocused() ?? true;
}
