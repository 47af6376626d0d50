/*
 * Renders the hook with a blank id, which is trimmed to nothing and disables the query; loading
 * must then be false, or a screen would wait forever.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { renderHook } from '@testing-library/react-native';
import { useVideoDetails } from './videoDetails';

it('waits for no answer where nothing is asked', () => {
  const client = new QueryClient();
  const { result } = renderHook(() => useVideoDetails(' '), {
    wrapper: ({ children }) => <QueryClientProvider client={client}>{children}</QueryClientProvider>,
  });
  expect(result.current).toMatchObject({ isLoading: false, failure: null, streamAddress: '' });
});
