/*
 * Watches the explanation sheet's store and answers whatever it is loading. An effect starts a
 * run, which tries the streamed endpoint first and the plain one after a failure, and writes
 * partial text, result or failure back to the store. Leaving the loading state ends the run, and
 * going back to it starts a new one, which is all that a retry does. A run checks its signal after
 * waiting, so that an aborted one leaves the sheet alone.
 */
import { type QueryClient, useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { getGetApiV1AiUsageQueryKey, postApiV1AiExplain } from '@/api/ai';
import type { AiExplainRequest, AiExplainResult } from '@/api/shapes/ai';
import { onboardingAnalytics } from '@/core/analytics/onboardingAnalytics';
import { errorText } from '@/core/errorText';
import { ensureGuestId } from '@/core/guestId';
import { logger } from '@/core/logger';
import { useAuthStore } from '@/core/session/authStore';
import { useOnboardingCoachStore } from '@/shell/coach/coachStore';
import { classifyAiExplainError } from '../model/explainErrors';
import { useAiScholarSheetStore } from './aiScholarSheetStore';
import { isExplainStreamAvailable, streamExplain } from './streamExplain';

const SCOPE = 'ai-scholar';

/**
 * Answers what the explanation sheet was opened for, as long as the caller is mounted. Closing the sheet and asking for
 * something else end an answer that is under way.
 */
export function useAiScholarExplain() {
  const queryClient = useQueryClient();
  const isAsked = useAiScholarSheetStore(({ open, status }) => open && status === 'loading');
  const selectedPhrase = useAiScholarSheetStore((state) => state.selectedPhrase).trim();
  // Compared by identity in the effect below: a new context object starts a new run even when the
  // phrase is the same.
  const context = useAiScholarSheetStore((state) => state.context);

  useEffect(() => {
    if (!isAsked || !selectedPhrase) return;
    const run = new AbortController();
    void explain({ selectedPhrase, context }, run.signal, queryClient);
    return () => run.abort();
  }, [isAsked, selectedPhrase, context, queryClient]);

  return { isLoading: isAsked, retry: () => useAiScholarSheetStore.getState().setStatus('loading') };
}

async function explain(request: AiExplainRequest, signal: AbortSignal, queryClient: QueryClient): Promise<void> {
  const { setPartial, setSuccess } = useAiScholarSheetStore.getState();
  // A function and not a value, because the learner may sign in or out while an answer is awaited.
  const isAuthenticated = () => useAuthStore.getState().isAuthenticated;
  const succeed = (result: AiExplainResult) => {
    setSuccess(result);
    if (isAuthenticated()) void queryClient.invalidateQueries({ queryKey: getGetApiV1AiUsageQueryKey() });
  };
  // The backend counts a guest's explanations by this identity.
  if (!isAuthenticated()) await ensureGuestId();
  // The sheet may have been closed, or asked for something else, while the identity was awaited.
  if (signal.aborted) return;

  if (isExplainStreamAvailable()) {
    try {
      const result = await streamExplain(request, {
        signal,
        onPartial: (partial) => {
          if (!signal.aborted) setPartial(partial);
        },
      });
      if (!signal.aborted) succeed(result);
      return;
    } catch (error) {
      // Without this, closing the sheet would look like a failed stream and send a plain request.
      // The stream's own timeout does not abort this signal, so after a timeout the plain request
      // does follow.
      if (signal.aborted) return;
      logger.info(SCOPE, 'explain stream failed; using the plain endpoint', { error: errorText(error) });
      // Takes away the half-written text, which the plain request does not continue.
      setPartial(null);
    }
  }
  try {
    // Gets no signal: once sent it runs to its end, and after an abort its outcome is dropped.
    const { data } = await postApiV1AiExplain(request);
    if (!signal.aborted) succeed(data);
  } catch (error) {
    if (!signal.aborted) showFailure(error, isAuthenticated());
  }
}

/**
 * Used-up allowances are handed over with their numbers, a needed sign-up has its own status, and
 * whatever else went wrong, a refusal of guests included, ends as a plain error.
 */
function showFailure(error: unknown, isAuthenticated: boolean): void {
  const { setQuota, setGuestQuota, setStatus } = useAiScholarSheetStore.getState();
  const failure = classifyAiExplainError(error, { isAuthenticated });
  if (failure.kind === 'quota') setQuota(failure.meta);
  else if (failure.kind === 'guest_quota') setGuestQuota(failure.meta);
  else if (failure.kind === 'signup_required') setStatus('signup_required');
  else {
    if (failure.kind === 'guest_not_allowed') {
      logger.warn(SCOPE, 'guest explain rejected (GUEST_NOT_ALLOWED)', error);
      const { clipConfigSource } = useOnboardingCoachStore.getState();
      if (clipConfigSource === 'fallback') onboardingAnalytics.guestExplainFailedOnFallback();
    }
    setStatus('error');
  }
}
