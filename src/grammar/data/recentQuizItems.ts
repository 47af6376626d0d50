import { logger } from '@/core/logger';
import { keyValueStore } from '@/platform/keyValueStore';

// The questions that were asked of each concept lately, so that its next review asks another one.

const KEY = 'smart-grammar:recent-quiz-items:v1';
const SCOPE = 'SmartGrammarRecentItems';
const MOST_ITEMS = 4;
const MOST_CONCEPTS = 150;

/** Item ids by concept, the latest first. The concepts stand in the order in which they were first added. */
export type RecentGrammarQuizItems = Record<string, string[]>;

/** Never fails: without a readable record it begins anew. */
export async function loadRecentGrammarQuizItems(): Promise<RecentGrammarQuizItems> {
  try {
    const stored: unknown = JSON.parse((await keyValueStore.getItem(KEY)) ?? '{}');
    if (typeof stored !== 'object' || stored === null || Array.isArray(stored)) return {};
    return Object.fromEntries(
      Object.entries(stored).flatMap(([conceptKey, ids]) =>
        Array.isArray(ids) ? [[conceptKey, ids.filter((id) => typeof id === 'string').slice(0, MOST_ITEMS)]] : [],
      ),
    );
  } catch (error) {
    logger.warn(SCOPE, 'read failed; starting empty', error);
    return {};
  }
}

/** The record with one more item; it is written in the background. */
export function rememberGrammarQuizItem(
  recent: RecentGrammarQuizItems,
  conceptKey: string,
  itemId: string,
): RecentGrammarQuizItems {
  const ids = [itemId, ...(recent[conceptKey] ?? []).filter((id) => id !== itemId)].slice(0, MOST_ITEMS);
  const next = Object.fromEntries(Object.entries({ ...recent, [conceptKey]: ids }).slice(-MOST_CONCEPTS));
  keyValueStore.setItem(KEY, JSON.stringify(next)).catch((error: unknown) => logger.warn(SCOPE, 'write failed', error));
  return next;
}
