/*
 * Hands a lesson's answers in and turns the result into an outcome for the screen. The hook's
 * submit raises a busy flag around send, which trims the answers, gives them to the completion
 * queue and, once that has taken them, clears the lesson's saved progress. A refusal goes through
 * takeRefusal, which refreshes the cached day before it touches the screen. A failed hand-in ends
 * in null, not in a rejection.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import type { DayItemCompletion } from '@/api/shapes/paths';
import { isNetworkError } from '@/core/http/httpError';
import { showAlert } from '@/platform/alert';
import { useIsStillHere } from '@/shell/routing/useIsStillHere';
import { widgetOnMissionQueuedOffline } from '@/widget/data/widgetSync';
import { pathBack } from '../model/pathHrefs';
import { handInLesson } from './grammarCompletionQueue';
import { clearGrammarProgress } from './grammarProgress';
import { pathKeys } from './pathCache';
import { extractPathErrorCode, showPathError } from './pathErrors';
import { countStepToday } from './stepsTodayStore';

const MOST_ANSWERS = 20;

/** What became of a lesson: the backend counted it, it waits for the network, or it was none of the learner's. */
export type LessonOutcome = { kind: 'server'; completion: DayItemCompletion } | { kind: 'pending' | 'sample' };

interface LessonPlace {
  challengeId: string;
  dayIndex: number;
  itemId: string;
}

/** Hands in the answers of a lesson. Without an outcome the lesson stays as it is, and can be handed in again. */
export function useLessonSubmission(place: LessonPlace) {
  const { t } = useTranslation();
  const router = useRouter();
  const queryClient = useQueryClient();
  const [isSubmitting, setIsSubmitting] = useState(false);
  const isStillHere = useIsStillHere();

  // The cached day is marked stale even if the learner has left, since other screens read it too;
  // the alert and the way back need them still here.
  const takeRefusal = (error: unknown) => {
    const code = extractPathErrorCode(error);
    if (code === 'CHALLENGE_DAY_NOT_FOUND' || code === 'CHALLENGE_DAY_ITEM_NOT_FOUND') {
      void queryClient.invalidateQueries({ queryKey: pathKeys.day(place.challengeId, place.dayIndex) });
      void queryClient.invalidateQueries({ queryKey: pathKeys.days(place.challengeId) });
    }
    if (!isStillHere()) return;
    showPathError(t, error);
    // A missing day shows the error but leaves the learner on the lesson; a missing item or one of
    // the wrong type also leads back.
    if (code === 'CHALLENGE_DAY_WRONG_ITEM_TYPE' || code === 'CHALLENGE_DAY_ITEM_NOT_FOUND') pathBack(router);
  };

  const send = async (given: ReadonlyMap<number, string>): Promise<LessonOutcome | null> => {
    // The map's insertion order decides what is kept: of 23 answers, the first 20 go out.
    const answers = [...given].slice(0, MOST_ANSWERS).map(([exerciseId, answer]) => ({ exerciseId, answer }));
    try {
      const completion = await handInLesson({ ...place, answers });
      // Reached only when the hand-in did not throw, so after a failure the saved progress is
      // still there for another try.
      clearGrammarProgress(place.itemId);
      if (!completion) {
        void widgetOnMissionQueuedOffline();
        return { kind: 'pending' };
      }
      // A lesson that leaves its day unfinished, or that was completed before, adds nothing to
      // today's count.
      if (completion.dayCompleted && !completion.alreadyCompleted)
        void countStepToday(place.challengeId, place.dayIndex);
      return { kind: 'server', completion };
    } catch (error) {
      // The device is full and the network gone: the answers stay in the lesson.
      if (isNetworkError(error)) isStillHere() && showAlert(t('path.errors.network'));
      else takeRefusal(error);
      return null;
    }
  };

  const submit = async (answers: ReadonlyMap<number, string>): Promise<LessonOutcome | null> => {
    setIsSubmitting(true);
    const outcome = await send(answers);
    setIsSubmitting(false);
    return outcome;
  };
  return { submit, isSubmitting };
}
