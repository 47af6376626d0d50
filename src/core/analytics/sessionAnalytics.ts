/*
 * Turns a recorded session start, with its trigger and sign-in state, into the session_started
 * event.
 */
import { analytics } from './analytics';
import type { SessionStart } from './recordSessionStart';

export const sessionAnalytics = {
  // In a first session the two gaps are null and are sent as null, not left out.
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
