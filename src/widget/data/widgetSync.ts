import type { QueryClient } from '@tanstack/react-query';
import type { PathStreak } from '@/api/shapes/paths';

export const startWidgetSync = (_queryClient: QueryClient) => () => undefined;

/** The backend's streak after a mission that was uploaded late. */
export async function widgetOnAttemptSynced(_streak: PathStreak, _completedAt: string): Promise<void> {}

/** Today's mission is done, although the backend does not know of it yet. */
export async function widgetOnMissionQueuedOffline(): Promise<void> {}

/** The backend has just counted a mission. */
export async function widgetOnMissionCompleted(_streak: PathStreak): Promise<void> {}
