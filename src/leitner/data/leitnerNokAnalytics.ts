/*
 * Turns what happens around the card hub into analytics events. Hub views are held to one per
 * local day by a module variable, so a restart of the app can count the same day again; the other
 * events go out at each call.
 */
import { analytics } from '@/core/analytics/analytics';
import { localDateKey } from '@/core/text/dates';

let reportedDay: string | null = null;

/** How learners get on with Nok around their cards. */
export const leitnerNokAnalytics = {
  /** Counts once a day. */
  hubViewed(hub: { dueCount: number; streak: number | null; nokEnabled: boolean; moment: string | null }): void {
    const today = localDateKey();
    if (today === reportedDay) return;
    // Noted before the event goes out; a later view on the same day also leaves the registered
    // setting alone.
    reportedDay = today;
    analytics.register({ leitner_nok_enabled: hub.nokEnabled });
    analytics.capture('leitner_hub_viewed', {
      due_count: hub.dueCount,
      streak_days: hub.streak,
      nok_enabled: hub.nokEnabled,
      nok_moment: hub.moment,
    });
  },

  nokToggled({ enabled }: { enabled: boolean }): void {
    analytics.register({ leitner_nok_enabled: enabled });
    analytics.capture('leitner_nok_toggled', { enabled });
  },

  milestoneShown: (shown: { kind: string; milestone: number; count: number }) =>
    analytics.capture('leitner_milestone_shown', shown),

  milestoneShared: ({ milestone, shared }: { milestone: number; shared: boolean }) =>
    analytics.capture('leitner_milestone_shared', { kind: 'saved', milestone, shared }),
};
