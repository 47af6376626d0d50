/** In tests nothing moves. */
export function afterInteractions(task: () => void): () => void {
  const waiting = setImmediate(task);
  return () => clearImmediate(waiting);
}
