import { analytics } from '@/core/analytics/analytics';

interface ReviewSession {
  /** False when the learner left before the end. */
  completed: boolean;
  cardsReviewed: number;
  correctCount: number;
  wrongCount: number;
  retryCount: number;
  durationSec: number;
  dueRemaining: number;
}

interface ReportedItem {
  conceptKey: string;
  itemId: string;
  chosenAnswer: string;
  correctAnswer: string;
  source: string;
}

/** A learner's way through the grammar course and its reviews. */
export const grammarAnalytics = {
  conceptOpened: (event: { conceptKey: string; isEnrolled: boolean; hasVideoExamples: boolean }) =>
    analytics.capture('grammar_concept_opened', {
      concept_key: event.conceptKey,
      is_enrolled: event.isEnrolled,
      has_video_examples: event.hasVideoExamples,
    }),

  conceptCompleted: (event: { conceptKey: string; itemId: string; hasNextTopic: boolean }) =>
    analytics.capture('grammar_concept_completed', {
      concept_key: event.conceptKey,
      item_id: event.itemId,
      has_next_topic: event.hasNextTopic,
    }),

  reviewSessionCompleted: (session: ReviewSession) =>
    analytics.capture('grammar_review_session_completed', {
      completed: session.completed,
      cards_reviewed: session.cardsReviewed,
      correct_count: session.correctCount,
      wrong_count: session.wrongCount,
      retry_count: session.retryCount,
      duration_sec: session.durationSec,
      due_remaining: session.dueRemaining,
    }),

  quizItemReported: (item: ReportedItem) =>
    analytics.capture('grammar_quiz_item_reported', {
      concept_key: item.conceptKey,
      item_id: item.itemId,
      chosen_answer: item.chosenAnswer,
      correct_answer: item.correctAnswer,
      source: item.source,
    }),
};
