import type { NokaAnywhere } from '../nokaAnywhere';

/** What the bubble over other apps was told, and what it has for the app. */
export const overOtherApps = {
  sessions: [] as [accessToken: string | null, userId: string | null][],
  config: [] as string[],
  routes: [] as [address: string, isInUse: boolean][],
  /** Handed over one at a time; the second is there when the first is gone. */
  saves: [] as (string | null)[],
  events: '[]' as string | null,
  hasChangedCards: false,
};

export const nokaAnywhere: NokaAnywhere | null = {
  setSession: (...session) => void overOtherApps.sessions.push(session),
  setConfig: (...config) => void overOtherApps.config.push(...config),
  setRoutes: (...routes) => void overOtherApps.routes.push(routes),
  takePendingSave: () => overOtherApps.saves.shift() ?? null,
  takeBoxChanged() {
    const hasChanged = overOtherApps.hasChangedCards;
    overOtherApps.hasChangedCards = false;
    return hasChanged;
  },
  takeEvents() {
    const { events } = overOtherApps;
    overOtherApps.events = '[]';
    return events;
  },
};
