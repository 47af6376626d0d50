import { keyValueStore } from '@/platform/keyValueStore';

/** The answers of a lesson that is not finished: exercise and answer, in the order in which they were given. */
export interface PathGrammarProgress {
  answers: [number, string][];
}

const PREFIX = 'noka-path-grammar-progress:';
const ignore = () => undefined;

/** Null when there is none, or none that can be read. */
export async function readGrammarProgress(itemId: string): Promise<PathGrammarProgress | null> {
  try {
    const stored = JSON.parse((await keyValueStore.getItem(PREFIX + itemId)) || 'null') as { answers?: unknown } | null;
    if (!Array.isArray(stored?.answers)) return null;
    const answers = stored.answers.filter(isAnswer);
    return answers.length > 0 ? { answers } : null;
  } catch {
    return null;
  }
}

const isAnswer = (entry: unknown): entry is [number, string] =>
  Array.isArray(entry) && typeof entry[0] === 'number' && typeof entry[1] === 'string';

// The lesson goes on whether or not the device can keep the answers.

export function writeGrammarProgress(itemId: string, answers: ReadonlyMap<number, string>): void {
  keyValueStore.setItem(PREFIX + itemId, JSON.stringify({ answers: [...answers] })).catch(ignore);
}

export function clearGrammarProgress(itemId: string): void {
  keyValueStore.removeItem(PREFIX + itemId).catch(ignore);
}
