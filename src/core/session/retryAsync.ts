interface RetryOptions<T> {
  task: () => Promise<T>;
  shouldRetry: (error: unknown, attempt: number) => boolean;
  /** As many attempts as there are entries; each is the wait after its failed attempt, so the last is never waited. */
  delaysMs: readonly number[];
  /** Looked at before each attempt. */
  signal?: AbortSignal;
}

export async function retryAsync<T>({ task, shouldRetry, delaysMs, signal }: RetryOptions<T>): Promise<T> {
  for (const [attempt, delay] of delaysMs.entries()) {
    if (signal?.aborted) throw Object.assign(new Error('Aborted'), { name: 'AbortError' });
    try {
      return await task();
    } catch (error) {
      if (attempt === delaysMs.length - 1 || !shouldRetry(error, attempt)) throw error;
    }
    await sleep(delay);
  }
  throw undefined;
}

export const sleep = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));
