/** Marks and timings for development builds that want them; switched off, each costs one call. */
const perfEnabled: boolean = false;

interface PerfSummary {
  count: number;
  median: number;
  p90: number;
  max: number;
}

const samples = new Map<string, number[]>();
const openSpans = new Map<string, number>();

function perfMark(label: string, value: number): void {
  if (!perfEnabled) return;
  const known = samples.get(label);
  if (known) known.push(value);
  else samples.set(label, [value]);
}

/**
 * Spans are keyed by label alone, so a second start before the end replaces the first start time.
 */
export function perfSpanStart(label: string): void {
  if (perfEnabled) openSpans.set(label, performance.now());
}

export function perfSpanEnd(label: string): void {
  // While timings are switched off no span is opened, so the lookup finds nothing and the call
  // ends here. An end without a start is ignored in the same way.
  const start = openSpans.get(label);
  if (start === undefined) return;
  openSpans.delete(label);
  perfMark(label, performance.now() - start);
}

export function perfTime<T>(label: string, task: () => T): T {
  if (!perfEnabled) return task();
  const start = performance.now();
  try {
    return task();
  } finally {
    perfMark(label, performance.now() - start);
  }
}

export async function perfTimeAsync<T>(label: string, task: () => Promise<T>): Promise<T> {
  if (!perfEnabled) return task();
  const start = performance.now();
  try {
    // Without `await` the `finally` would run as soon as the promise exists and time only the
    // start of the task.
    return await task();
  } finally {
    perfMark(label, performance.now() - start);
  }
}

export function getPerfSummary(): Map<string, PerfSummary> {
  return new Map([...samples].map(([label, values]) => [label, summarize(values)]));
}

export function resetPerfSamples(): void {
  samples.clear();
  openSpans.clear();
}

function summarize(values: number[]): PerfSummary {
  const sorted = [...values].sort((a, b) => a - b);
  // Picks a real sample and never averages: of 4 values the median is index 2, the upper middle
  // one; of 10 the p90 is index 9, the largest. A fraction of 1 gives the length itself, hence the
  // cap.
  const at = (fraction: number) => sorted[Math.min(sorted.length - 1, Math.floor(fraction * sorted.length))] ?? 0;
  return { count: sorted.length, median: at(0.5), p90: at(0.9), max: at(1) };
}
