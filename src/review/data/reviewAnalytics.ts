/*
 * Names the analytics events of a review and turns their camelCase fields into the snake_case
 * properties that are sent. Callers pass finished numbers; nothing is counted, stored or checked
 * here. Each method makes one capture call, and the two session events share a helper for the
 * properties they have in common.
 */
import { analytics } from '@/core/analytics/analytics';
import type { LeitnerBucket } from '@/leitner/model/leitnerWord';
import type { SceneClip } from '@/leitner/model/sceneClip';
import type { ReviewStyle } from '@/shell/preferences/appStore';
import type { ReviewMode } from '../model/reviewParams';

interface Session {
  mode: ReviewMode;
  box: LeitnerBucket | null;
  limit: number | null;
  source: string | null;
  nokEnabled: boolean;
  /** Null where scenes have no place in the session. */
  style: ReviewStyle | null;
  styleSource: 'chosen' | 'assigned' | null;
}

/**
 * Spread into both the start and the end event, so the two can be compared by the same five keys.
 * A property added here reaches both.
 */
const sessionProperties = (session: Session) => ({
  limit: session.limit,
  source: session.source,
  nok_enabled: session.nokEnabled,
  review_style: session.style,
  review_style_source: session.styleSource,
});

/** How learners review their cards. */
export const reviewAnalytics = {
  sessionStarted: (session: Session & { cards: number }) =>
    analytics.capture('review_session_started', {
      mode: session.mode,
      box: session.box,
      cards: session.cards,
      ...sessionProperties(session),
    }),

  sessionCompleted: (
    session: Session & {
      /** False when the learner left before the last card. */
      completed: boolean;
      /**
       * Counts grades, not cards: one card graded again and later good, beside another graded
       * easy, gives 3 here, 2 unique cards, 2 correct and 1 wrong.
       */
      cardsReviewed: number;
      uniqueCards: number;
      correctCount: number;
      wrongCount: number;
      durationSec: number;
      boxesTouched: LeitnerBucket[];
      /**
       * Null is sent on as it is, so it stays distinct from 0, which says that no card is due.
       */
      dueRemaining: number | null;
    },
  ) =>
    analytics.capture('review_session_completed', {
      mode: session.mode,
      box: session.box,
      completed: session.completed,
      cards_reviewed: session.cardsReviewed,
      unique_cards: session.uniqueCards,
      correct_count: session.correctCount,
      wrong_count: session.wrongCount,
      duration_sec: session.durationSec,
      boxes_touched: session.boxesTouched,
      due_remaining: session.dueRemaining,
      ...sessionProperties(session),
    }),

  scenePlayed: (scene: { waitMs: number; autoplay: boolean; ready: boolean; clipSource: SceneClip['source'] }) =>
    analytics.capture('review_scene_played', {
      wait_ms: scene.waitMs,
      autoplay: scene.autoplay,
      ready: scene.ready,
      clip_source: scene.clipSource,
    }),

  sceneVideoRestarted: ({ waitMs }: { waitMs: number }) =>
    analytics.capture('review_scene_video_restarted', { wait_ms: waitMs }),

  sceneReplayed: ({ replayIndex }: { replayIndex: number }) =>
    analytics.capture('review_scene_replayed', { replay_index: replayIndex }),

  sceneUnavailable: (scene: { reason: 'no_stream' | 'load_failed' | 'timeout' | 'no_picture'; waitMs: number }) =>
    analytics.capture('review_scene_unavailable', { reason: scene.reason, wait_ms: scene.waitMs }),

  // Known leaves out hard and again: good, easy, hard, again, good gives 3 of 5. With a sixth card
  // waiting and the forgotten one back in the queue, dueRemaining is 2.
  roundCompleted: (round: { roundIndex: number; known: number; total: number; dueRemaining: number }) =>
    analytics.capture('review_round_completed', {
      round_index: round.roundIndex,
      known: round.known,
      total: round.total,
      due_remaining: round.dueRemaining,
    }),

  nextRoundTapped: (round: { roundIndex: number; dueRemaining: number }) =>
    analytics.capture('review_next_round_tapped', { round_index: round.roundIndex, due_remaining: round.dueRemaining }),

  // The object goes out unchanged because its keys are single words; a camelCase key added to it
  // would be sent under that spelling.
  styleChosen: (choice: { style: ReviewStyle; previous: ReviewStyle; where: 'entry' | 'settings' }) =>
    analytics.capture('review_style_chosen', choice),
};
