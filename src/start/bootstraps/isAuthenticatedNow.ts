import { useAuthStore } from '@/core/session/authStore';

/** For work that outlives a render and asks at each trigger. */
export const isAuthenticatedNow = (): boolean => useAuthStore.getState().isAuthenticated;
