import { queryOptions, useQuery, type QueryClient } from '@tanstack/react-query';
import { sendRequest } from '@/api/sendRequest';
import type { GrammarQuizItem } from '@/api/shapes/grammar';

const MOST_ITEMS = 20;

export const grammarQuizQueryKey = (conceptKey: string) => ['grammar', 'concept-quiz', conceptKey] as const;

/** The questions that the backend has for a concept. */
export const useGrammarConceptQuiz = (conceptKey: string, enabled = true) =>
  useQuery({ ...quizOptions(conceptKey), enabled: enabled && conceptKey !== '' });

/** Has them ready for the next screen. Never rejects; the questions that are there outlive a failure unharmed. */
export async function prefetchGrammarConceptQuiz(queryClient: QueryClient, conceptKey: string): Promise<void> {
  const options = quizOptions(conceptKey);
  const before = queryClient.getQueryState(options.queryKey);
  await queryClient.prefetchQuery(options);
  const query = queryClient.getQueryCache().find({ queryKey: options.queryKey });
  const isInUse = query?.isActive() || query?.state.fetchStatus === 'fetching';
  if (before?.status === 'success' && query?.state.status === 'error' && !isInUse) {
    query.setState({ ...before, fetchStatus: 'idle' });
  }
}

const quizOptions = (conceptKey: string) =>
  queryOptions({
    queryKey: grammarQuizQueryKey(conceptKey),
    queryFn: () => fetchGrammarConceptQuiz(conceptKey),
    staleTime: 60_000,
  });

/** Without the query's signal: what a screen no longer waits for is there for the next one. */
async function fetchGrammarConceptQuiz(conceptKey: string): Promise<{ items: GrammarQuizItem[] }> {
  const variables = { conceptKey, params: { limit: MOST_ITEMS } };
  const { data } = await sendRequest('GET /api/v1/grammar/concepts/{conceptKey}/quiz', variables);
  return { items: data.items ?? [] };
}
