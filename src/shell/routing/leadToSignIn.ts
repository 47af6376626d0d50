import type { ImperativeRouter } from 'expo-router';

/**
 * Opens the sign-in with nothing but the tabs below: no way back leads to a screen of somebody who has left. The first
 * step is for where a link has opened the app: the tabs are not at the bottom there, and `dismissAll` ends the innermost
 * row of screens only.
 */
export function leadToSignIn(router: Pick<ImperativeRouter, 'dismissAll' | 'dismissTo' | 'push'>): void {
  router.push('/auth');
  router.dismissAll();
  router.dismissTo('/');
  router.push('/auth');
}
