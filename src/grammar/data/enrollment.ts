import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { getGetApiV1GrammarRoadmapQueryKey } from '@/api/grammar';
import { logger } from '@/core/logger';
import { useUserDatabase } from '@/core/userDatabase';
import { flushPendingSmartGrammarProgress, smartGrammarDueQueryKey } from './smartGrammarSync';
import { getSmartGrammarByConcept, smartGrammarStatsQueryKey, upsertSmartGrammarConcept } from './smartGrammarTable';

const smartGrammarEnrollmentQueryKey = (conceptKey: string) => ['smart-grammar', 'enrollment', conceptKey] as const;

/** The concept's place in the learner's queue; null when it is not in it. */
export function useSmartGrammarEnrollment(conceptKey: string) {
  const db = useUserDatabase();
  return useQuery({
    queryKey: smartGrammarEnrollmentQueryKey(conceptKey),
    queryFn: () => getSmartGrammarByConcept(db, conceptKey),
    enabled: conceptKey !== '',
  });
}

/** Adds a concept to the queue. It is there at once; the mutation lasts until it has been uploaded as well. */
export function useEnrollSmartGrammarConcept() {
  const db = useUserDatabase();
  const queryClient = useQueryClient();
  return useMutation({
    mutationFn: async (conceptKey: string) => {
      await upsertSmartGrammarConcept(db, conceptKey);
      for (const queryKey of [
        smartGrammarDueQueryKey,
        smartGrammarStatsQueryKey,
        smartGrammarEnrollmentQueryKey(conceptKey),
      ]) {
        void queryClient.invalidateQueries({ queryKey });
      }
      try {
        await flushPendingSmartGrammarProgress(db);
        void queryClient.invalidateQueries({ queryKey: getGetApiV1GrammarRoadmapQueryKey() });
      } catch (error) {
        logger.warn('SmartGrammarEnroll', 'Progress push failed; pending sync will retry', error, { conceptKey });
      }
      return conceptKey;
    },
  });
}
