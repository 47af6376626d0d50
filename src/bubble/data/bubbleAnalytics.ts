/*
 * Turns steps of the bubble's setup and events from over other apps into analytics events. The
 * first group reports at once, under event names fixed here, so callers pass only the part that
 * varies. The second empties the native queue, which gives its events up once, and sends each on
 * with the time it really happened.
 */
import { analytics } from '@/core/analytics/analytics';
import type { FlashcardType } from '@/leitner/model/leitnerWord';
import type { CaptionPackStatus } from '@/platform/nokaBubbleTypes';
import type { BubbleSetupStep } from '../model/bubbleSetup';
import { takeAnywhereEvents } from './anywhere';

export type LocalModelAction = 'download' | 'resume' | 'pause' | 'cancel' | 'delete';

/** What the learner does in the app to set the bubble and its captions up. */
export const bubbleAnalytics = {
  stepShown: (step: 'intro' | BubbleSetupStep) => analytics.capture('anywhere_bubble_permission_shown', { step }),
  stepGranted: (step: BubbleSetupStep) => analytics.capture('anywhere_bubble_permission_granted', { step }),
  gateShown: (gate: 'login', from: 'intro') => analytics.capture(`anywhere_bubble_${gate}_shown`, { from }),
  demo: (step: 'nok' | 'word' | 'save') => analytics.capture('anywhere_bubble_demo', { step }),
  captionsDemo: (step: 'hold' | 'word' | 'save') => analytics.capture('anywhere_bubble_captions_demo', { step }),
  captionPackShown: (status: CaptionPackStatus) => analytics.capture('anywhere_captions_pack_status', { status }),
  captionPackDownloadTapped: () => analytics.capture('anywhere_captions_pack_download_tapped'),
  captionModel: (action: LocalModelAction | 'installed') =>
    analytics.capture('anywhere_captions_local_model', { action }),
};

/** What happened over other apps, where nothing can be reported. */
export const anywhereAnalytics = {
  // Taking the events empties the queue, so one that is skipped or fails here does not come round
  // again.
  flushNativeQueue() {
    for (const { name, properties, at } of takeAnywhereEvents()) {
      // Names come from the native side as plain strings; the prefix keeps other names out of the
      // analytics.
      if (!name.startsWith('anywhere_')) continue;
      const time = new Date(at);
      // Capturing happens later than the event, hence `queued_at`. `toISOString` throws on an
      // invalid date, so a missing `at` leaves the field out: spreading `false` adds nothing.
      analytics.capture(name, { ...properties, ...(!isNaN(time.getTime()) && { queued_at: time.toISOString() }) });
    }
  },
  savedAfterLogin: ({ type }: { type?: FlashcardType }) => analytics.capture('anywhere_saved_after_login', { type }),
};
