import { HttpError, isCanceled, isNetworkError } from '../http/httpError';

/** What a refusal is about that each further request would meet, too: the session, or how much was asked of late. */
const REFUSALS_OF_ALL = [401, 429];
/** A single request may have been stopped on its way for what it says. */
const MOST_WITHOUT_ANSWER = 2;

/**
 * Uploads one after the other, past those that fail. It ends where that leads nowhere, with a false: the session is refused,
 * or nobody answers.
 */
export async function uploadEach<Item>(
  items: readonly Item[],
  upload: (item: Item) => Promise<unknown>,
): Promise<boolean> {
  let withoutAnswer = 0;
  for (const item of items) {
    try {
      await upload(item);
      withoutAnswer = 0;
    } catch (error) {
      if (isCanceled(error) || REFUSALS_OF_ALL.includes(statusOf(error))) return false;
      withoutAnswer = isNetworkError(error) ? withoutAnswer + 1 : 0;
      if (withoutAnswer === MOST_WITHOUT_ANSWER) return false;
    }
  }
  return true;
}

const statusOf = (error: unknown): number => (error instanceof HttpError && error.response?.status) || 0;
