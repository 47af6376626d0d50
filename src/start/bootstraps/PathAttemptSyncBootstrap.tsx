/*
 * One effect starts six services and keeps the stop function of each. The query client is its one
 * dependency, so the services live as long as the component keeps the same client; the two queues
 * ask for the session through isAuthenticatedNow instead of being started again at each sign-in.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { createGrammarQueueListeners } from '@/path/data/grammarCompletionQueue';
import { createPathAttemptSyncListeners } from '@/path/data/pathAttemptQueue';
import { keepPathHome } from '@/path/data/storedPathHome';
import { startAppIconSync } from '@/widget/data/appIconSync';
import { startWidgetAnalytics } from '@/widget/data/widgetAnalytics';
import { startWidgetSync } from '@/widget/data/widgetSync';
import { isAuthenticatedNow } from './isAuthenticatedNow';

/** The path's summary and queues, the home-screen widget and the launcher icon. */
export function PathAttemptSyncBootstrap() {
  const queryClient = useQueryClient();
  useEffect(() => {
    const stopKeepingHome = keepPathHome(queryClient);
    const stopAttempts = createPathAttemptSyncListeners(queryClient, isAuthenticatedNow);
    const stopGrammarQueue = createGrammarQueueListeners(queryClient, isAuthenticatedNow);
    const stopWidget = startWidgetSync(queryClient);
    const stopWidgetAnalytics = startWidgetAnalytics();
    const stopAppIcon = startAppIconSync();
    // Whatever is started above needs its stop call here, or it would go on beside its successor
    // after a remount.
    return () => {
      stopAppIcon();
      stopKeepingHome();
      stopAttempts();
      stopGrammarQueue();
      stopWidget();
      stopWidgetAnalytics();
    };
  }, [queryClient]);
  return null;
}
