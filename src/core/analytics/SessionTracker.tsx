/*
 * Reports sessions once the auth store has bootstrapped: one at once, then one for each long
 * enough absence that ends while this component is mounted. Both go through startSession, which
 * registers the guest id, counts the session in storage and only then captures the event.
 */
import { useEffect } from 'react';
import { onAppStateChange } from '@/platform/appState';
import { ensureGuestId } from '../guestId';
import { useAuthStore } from '../session/authStore';
import { analytics } from './analytics';
import { recordSessionStart, type SessionStart } from './recordSessionStart';

const SESSION_GAP_MS = 1_800_000;

/** Reports a session at start, and another after half an hour away from the app. */
export function SessionTracker() {
  const hasBootstrapped = useAuthStore((state) => state.hasBootstrapped);

  useEffect(() => {
    // The event says whether the learner is signed in, so nothing is sent before the store has
    // settled that.
    if (!hasBootstrapped) return;
    void startSession('cold_start');
    let leftAt: number | null = null;
    return onAppStateChange((state) => {
      if (state === 'background') leftAt = Date.now();
      if (state !== 'active') return;
      // An absence of exactly 1_800_000 ms counts, one of 1_799_999 does not.
      if (leftAt !== null && Date.now() - leftAt >= SESSION_GAP_MS) void startSession('foreground');
      // Cleared on each return, so that a later 'active' without a 'background' before it cannot
      // count the same absence twice.
      leftAt = null;
    });
  }, [hasBootstrapped]);

  return null;
}

async function startSession(trigger: 'cold_start' | 'foreground'): Promise<void> {
  // Registered before the capture below, so that the event already carries the guest id.
  analytics.register({ guest_id: await ensureGuestId() });
  const session = await recordSessionStart(Date.now());
  // Read after the awaits, so it reflects the sign-in state at the moment of sending.
  const isAuthenticated = Boolean(useAuthStore.getState().user?.id);
  sessionAnalytics.started({ ...session, trigger, isAuthenticated });
}

const sessionAnalytics = {
  started(session: SessionStart & { trigger: 'cold_start' | 'foreground'; isAuthenticated: boolean }): void {
    analytics.capture('session_started', {
      trigger: session.trigger,
      session_index: session.sessionIndex,
      is_first_session: session.isFirstSession,
      is_authenticated: session.isAuthenticated,
      seconds_since_previous_session: session.secondsSincePreviousSession,
      days_since_first_session: session.daysSinceFirstSession,
    });
  },
};
