import type { ImperativeRouter } from 'expo-router';

/** Opens the sign-in with nothing but the tabs below: no way back leads to a screen of somebody who has left. */
export function leadToSignIn(router: Pick<ImperativeRouter, 'canDismiss' | 'dismissTo' | 'push' | 'replace'>): void {
  if (!router.canDismiss()) return router.replace('/auth');
  router.dismissTo('/');
  router.push('/auth');
}
