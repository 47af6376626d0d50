/** Runs `task` when nothing else wants the script thread, and at the latest a moment later. */
export function scheduleOnIdle(task: () => void): void {
  if (typeof requestIdleCallback === 'function') requestIdleCallback(() => task(), { timeout: 100 });
  else setTimeout(task, 0);
}
