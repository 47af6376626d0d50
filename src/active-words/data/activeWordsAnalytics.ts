import { analytics } from '@/core/analytics/analytics';
import type { ActiveTask, ActiveVerdict } from '../model/practiceRules';

interface Answered {
  task: ActiveTask;
  verdict: ActiveVerdict;
  passed: boolean;
  input: 'text' | 'voice';
  /** What recognised the speech; "none" for typed answers. */
  engine: string;
  /** The second try. */
  retry: boolean;
  usedHint: boolean;
  stageBefore: number;
  /** How long the learner waited for the check. */
  latencyMs: number | null;
  checkFailed: boolean;
}

interface SessionCompleted {
  /** False when the learner left before the end. */
  completed: boolean;
  cards: number;
  passed: number;
  activated: number;
  voiceAnswers: number;
  durationSec: number;
}

interface SpeechCaptured {
  engine: string;
  durationMs: number;
  /** Length of what was understood. */
  chars: number;
  /** The backend understood something else than the device. */
  corrected: boolean;
  error: string | null;
}

/** A learner's way through the practice of active words. */
export const activeWordsAnalytics = {
  opened: (event: { locked: boolean; masteredCount: number; activeCount: number; source: string }) =>
    analytics.capture('active_words_opened', {
      locked: event.locked,
      mastered_count: event.masteredCount,
      active_count: event.activeCount,
      source: event.source,
    }),

  sessionStarted: (event: { words: number; newWords: number; dueWords: number }) =>
    analytics.capture('active_words_session_started', {
      words: event.words,
      new_words: event.newWords,
      due_words: event.dueWords,
    }),

  answered: (event: Answered) =>
    analytics.capture('active_word_answered', {
      task: event.task,
      verdict: event.verdict,
      passed: event.passed,
      input: event.input,
      engine: event.engine,
      retry: event.retry,
      used_hint: event.usedHint,
      stage_before: event.stageBefore,
      latency_ms: event.latencyMs,
      check_failed: event.checkFailed,
    }),

  sessionCompleted: (event: SessionCompleted) =>
    analytics.capture('active_words_session_completed', {
      completed: event.completed,
      cards: event.cards,
      passed: event.passed,
      activated: event.activated,
      voice_answers: event.voiceAnswers,
      duration_sec: event.durationSec,
    }),

  speechCaptured: (event: SpeechCaptured) =>
    analytics.capture('speech_captured', {
      engine: event.engine,
      duration_ms: event.durationMs,
      chars: event.chars,
      corrected: event.corrected,
      error: event.error,
    }),
};
