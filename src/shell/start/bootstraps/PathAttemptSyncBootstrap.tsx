/*
 * Starts the listeners when mounted and stops them when unmounted, drawing nothing. Each engine is
 * optional: one that is not set is skipped, and so is its stop function.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { engines } from './engines';
import { isAuthenticatedNow } from './isAuthenticatedNow';

/** The path's queues, the home-screen widget and the launcher icon. */
export function PathAttemptSyncBootstrap() {
  const queryClient = useQueryClient();
  useEffect(() => {
    // The session is passed as a function, so listeners can ask for its current state without
    // being set up again at each sign-in.
    const context = { queryClient, isAuthenticated: isAuthenticatedNow };
    const stopAttempts = engines.createPathAttemptSyncListeners?.(context);
    const stopGrammarQueue = engines.createGrammarQueueListeners?.(context);
    const stopWidget = engines.startWidgetSync?.(queryClient);
    const stopWidgetAnalytics = engines.startWidgetAnalytics?.();
    const stopAppIcon = engines.startAppIconSync?.();
    return () => {
      stopAppIcon?.();
      stopAttempts?.();
      stopGrammarQueue?.();
      stopWidget?.();
      stopWidgetAnalytics?.();
    };
  }, [queryClient]);
  return null;
}
