/** The longest change of screens; the system's animations say nothing of their end. */
const SCREEN_CHANGE_MS = 400;
/** On a phone that never comes to rest, the task runs all the same. */
const LATEST_MS = 2_000;

/** Runs `task` once the screen has settled and the scripts rest; the returned function cancels it. */
export function afterInteractions(task: () => void): () => void {
  let idle: ReturnType<typeof requestIdleCallback> | undefined;
  const settled = setTimeout(() => {
    // Some browsers do not tell when they rest.
    if (typeof requestIdleCallback === 'undefined') task();
    else idle = requestIdleCallback(() => task(), { timeout: LATEST_MS });
  }, SCREEN_CHANGE_MS);
  return () => {
    clearTimeout(settled);
    if (idle !== undefined) cancelIdleCallback(idle);
  };
}
