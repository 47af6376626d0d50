import { useSyncExternalStore } from 'react';
import { onAppStateChange } from '@/platform/appState';

/** Midnight at which the day began, in ms. A screen may stay open overnight: it is told when the learner returns. */
export const useToday = (): number => useSyncExternalStore(onAppStateChange, () => new Date().setHours(0, 0, 0, 0));
