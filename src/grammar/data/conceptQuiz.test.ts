import { QueryClient } from '@tanstack/react-query';
import { grammarQuizQueryKey, prefetchGrammarConceptQuiz } from './conceptQuiz';

jest.mock('@/core/http/customInstance', () => ({ customInstance: () => Promise.reject(new Error('offline')) }));

it('keeps older questions usable when they cannot be renewed ahead of their use', async () => {
  const queryClient = new QueryClient({ defaultOptions: { queries: { retry: false, gcTime: Infinity } } });
  const queryKey = grammarQuizQueryKey('past-simple');
  queryClient.setQueryData(queryKey, { items: [] }, { updatedAt: Date.now() - 120_000 });
  const before = queryClient.getQueryState(queryKey);
  await prefetchGrammarConceptQuiz(queryClient, 'past-simple');
  expect(queryClient.getQueryState(queryKey)).toEqual(before);
});
