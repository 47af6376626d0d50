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
    return link && !isWayBack(link) ? link : '/';
  }
  forgetLatestLink();
  return isWayBack(path) ? null : path;
}

/** The way back from a social sign-in is for the screen that waits for it. The router would close that screen. */
const isWayBack = (link: string) => /^vuzozez:\/\/\/?\?(.*&)?(cookie|error)=/.test(link);
