import type { QueryClient } from '@tanstack/react-query';

export const startWidgetSync = (_queryClient: QueryClient) => () => undefined;
