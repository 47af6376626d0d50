import { usePathname } from 'expo-router';
import { useEffect, useState } from 'react';
import { sessionReplay } from '@/platform/analyticsClient';
import { createQueue } from '../queue';

const PAUSED_ROUTES = ['/media/player', '/review'];

/** Keeps films and reviews out of the recordings, in builds that record the screen. */
export function SessionReplayRoutePauser() {
  const path = usePathname();
  const [followRoute] = useState(createPauser);
  useEffect(() => followRoute(path), [followRoute, path]);
  return null;
}

/** Route changes are worked off one after the other; a failed step does not hold up the next. */
function createPauser() {
  let hasPaused = false;
  const queue = createQueue();

  async function follow(path: string) {
    const mustPause = PAUSED_ROUTES.some((route) => path === route || path.startsWith(`${route}/`));
    if (mustPause && !hasPaused && (await sessionReplay.isActive())) {
      hasPaused = true;
      await sessionReplay.stop();
    } else if (!mustPause && hasPaused) {
      hasPaused = false;
      await sessionReplay.resume();
    }
  }
  return (path: string) => void queue(() => follow(path)).catch(() => undefined);
}
