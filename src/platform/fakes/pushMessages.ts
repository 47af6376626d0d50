/*
 * Plays a push service whose token, launching message and listeners lie open in `pushService`.
 * Nothing here calls the listeners; a test does so through the two sets.
 */
import type { PushMessages } from '../pushMessages';

/** The push service of the fake phone. */
export const pushService = {
  token: 'token-1',
  launchingMessage: null as Record<string, string> | null,
  opened: new Set<(data: Record<string, string>) => void>(),
  refreshed: new Set<(token: string) => void>(),
};

const add = <T>(listeners: Set<T>, listener: T) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};

export const loadPushMessages = async (): Promise<PushMessages | null> => ({
  getToken: async () => pushService.token,
  onTokenRefresh: (listener) => add(pushService.refreshed, listener),
  onOpened: (listener) => add(pushService.opened, listener),
  // Reading doesn't use the message up: a second call gives it again.
  getLaunchingMessage: async () => pushService.launchingMessage,
});
