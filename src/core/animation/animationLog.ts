const LIMIT = 40;

let entries: readonly string[] = [];
const listeners = new Set<() => void>();

/** A short list, in memory, of what happened to the animations; each text stands in it once. */
export function logAnimation(text: string): void {
  if (entries.includes(text)) return;
  entries = [...entries, text].slice(-LIMIT);
  queueMicrotask(() => {
    for (const listener of [...listeners]) listener();
  });
}

export const getAnimationLog = (): readonly string[] => entries;

export function subscribeAnimationLog(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
