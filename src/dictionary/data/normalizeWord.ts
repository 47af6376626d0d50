import { logDictionaryDebug } from './dictionaryLog';

/** The form under which words are looked up and cached; empty when there is nothing to look up. */
export function normalizeWord(raw: string): string {
  const normalized = raw.trim().toLowerCase();
  if (!normalized) logDictionaryDebug('normalize_empty', { raw, normalized });
  return normalized;
}
