/*
 * Checks the clipboard for a referral when mounted, and flushes link attribution at each change to
 * signed in, or at once if already so.
 */
import { useEffect } from 'react';
import { useAuthStore } from '@/core/authStore';
import { checkClipboardReferralOnce, flushLinkAttribution } from './linkAttribution';

export function LinkAttributionBootstrap() {
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  // Takes the sign-in state straight from the store, so the effect needs no dependencies and does
  // not run again at sign-in.
  useEffect(() => void checkClipboardReferralOnce(useAuthStore.getState().isAuthenticated), []);
  useEffect(() => {
    if (isAuthenticated) void flushLinkAttribution();
  }, [isAuthenticated]);
  return null;
}
