/** Runs the action after each of the delays, in ms; returns what cancels those still to come. */
export function atTimes(delays: readonly number[], action: () => void): () => void {
  const timers = delays.map((delay) => setTimeout(action, delay));
  return () => timers.forEach(clearTimeout);
}
