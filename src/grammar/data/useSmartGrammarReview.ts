import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';
import { logger } from '@/core/logger';
import { useUserDatabase } from '@/core/userDatabase';
import {
  advance,
  countAnswer,
  isSessionDone,
  startSession,
  type ReviewSession,
  type SmartGrammarReviewEntry,
} from '../model/reviewSession';
import { computeNextSrsState, type SmartGrammarRow } from '../model/schedule';
import { grammarAnalytics } from './grammarAnalytics';
import { scheduleSmartGrammarPushSync, smartGrammarDueQueryKey } from './smartGrammarSync';
import {
  applySmartGrammarReview,
  deferSmartGrammarConcept,
  getDueSmartGrammarConcepts,
  smartGrammarStatsQueryKey,
} from './smartGrammarTable';

const SCOPE = 'SmartGrammarReview';

/** A review of the given concepts. Only the first answer to each reschedules it. */
export function useSmartGrammarReview(rows: SmartGrammarRow[], startedAtMs: number) {
  const db = useUserDatabase();
  const queryClient = useQueryClient();
  const [session, setSession] = useState(() => startSession(rows));
  // What the handlers see: two of them may come between two drawings.
  const latest = useRef(session);
  const change = (next: ReviewSession) => {
    latest.current = next;
    setSession(next);
  };

  const reschedule = async ({ row, retry }: SmartGrammarReviewEntry, isCorrect: boolean) => {
    if (retry) return;
    try {
      const written = await applySmartGrammarReview(db, row.concept_key, {
        ...computeNextSrsState({ intervalDays: row.interval_days, isCorrect }),
        last_result: isCorrect ? 'correct' : 'wrong',
      });
      if (!written) throw new Error('The concept is gone');
      scheduleSmartGrammarPushSync(db, queryClient);
    } catch (error) {
      // It keeps its old date and comes back sooner. The review goes on.
      logger.warn(SCOPE, 'result not written', error, { conceptKey: row.concept_key });
    }
  };

  const goOn = (index: number) => {
    if (latest.current.index !== index) return;
    change(advance(latest.current));
    for (const queryKey of [smartGrammarDueQueryKey, smartGrammarStatsQueryKey]) {
      void queryClient.invalidateQueries({ queryKey });
    }
  };

  const lastCounted = useRef(-1);
  const count = (index: number, isCorrect: boolean) => {
    const entry = latest.current.entries[index];
    if (!entry || latest.current.index !== index || lastCounted.current === index) return;
    lastCounted.current = index;
    void reschedule(entry, isCorrect);
    change(countAnswer(latest.current, isCorrect));
  };

  const skip = async (conceptKey: string) => {
    const { index } = latest.current;
    try {
      await deferSmartGrammarConcept(db, conceptKey);
    } catch (error) {
      logger.warn(SCOPE, 'concept not put off', error, { conceptKey });
      return;
    }
    goOn(index);
  };

  const isDone = isSessionDone(session);
  const hasTold = useRef(false);
  useEffect(() => {
    const tell = async (completed: boolean) => {
      const { answered, correct, wrong, retries } = latest.current;
      if (hasTold.current || answered === 0) return;
      hasTold.current = true;
      const durationSec = Math.max(0, Math.round((Date.now() - startedAtMs) / 1000));
      const dueRemaining = await getDueSmartGrammarConcepts(db).then(
        (due) => due.length,
        (error: unknown) => {
          logger.warn(SCOPE, 'due count for session event failed', error);
          return 0;
        },
      );
      grammarAnalytics.reviewSessionCompleted({
        completed,
        cardsReviewed: answered,
        correctCount: correct,
        wrongCount: wrong,
        retryCount: retries,
        durationSec,
        dueRemaining,
      });
    };
    if (isDone) void tell(true);
    return () => {
      if (!isDone) void tell(isSessionDone(latest.current));
    };
  }, [db, isDone, startedAtMs]);

  return {
    session,
    isDone,
    entry: session.entries[session.index],
    next: session.entries[session.index + 1],
    // All of them do nothing for an entry that has been left: a second tap may come before the next drawing.
    /** Counts a right answer; the learner goes on when they have read the explanation. */
    answerRight: (index: number) => count(index, true),
    /** Counts a wrong answer and goes on. */
    acknowledgeWrong(index: number) {
      count(index, false);
      goOn(index);
    },
    skip,
    goOn,
  };
}
