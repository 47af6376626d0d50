import { isWayBackFromSignIn } from '@/core/session/sessionKeys';
import { forgetLatestLink, takeStartingLink } from '@/platform/startingLink';

interface SystemLink {
  path: string;
  /** The app is starting. */
  initial: boolean;
}

/** Where a link leads that the system hands to the router. */
export async function redirectSystemPath({ path, initial }: SystemLink): Promise<string | null> {
  if (initial) {
    const link = await takeStartingLink();
    return link && !isWayBackFromSignIn(link) ? link : '/';
  }
  forgetLatestLink();
  // It is for the screen that waits for it. The router would close that screen.
  return isWayBackFromSignIn(path) ? null : path;
}
