// How loud and how long a recording is, for its picture beside the line it repeats. Levels are from 0 to 1.

const ENVELOPE_BARS = 44;
export const LIVE_BARS = 22;

const QUIETEST_DB = -50;
const LOUDEST_DB = -6;
const CURVE = 0.75;
const CLOSE_MS = 300;
const LIVE_HEADROOM = 1.3;

export function meteringToLevel(decibels: number | null | undefined): number {
  if (typeof decibels !== 'number' || !Number.isFinite(decibels)) return 0;
  const clamped = Math.min(LOUDEST_DB, Math.max(QUIETEST_DB, decibels));
  return ((clamped - QUIETEST_DB) / (LOUDEST_DB - QUIETEST_DB)) ** CURVE;
}

/** The loudest moment of each part of a recording. */
export function downsampleEnvelope(samples: readonly number[], bars = ENVELOPE_BARS): number[] {
  const { length } = samples;
  if (length === 0) return [];
  if (length <= bars) return [...samples, ...new Array<number>(bars - length).fill(0)];
  // Whole numbers are divided last: a rounded step would lose the final sample of some recordings.
  const bound = (bar: number) => Math.floor((bar * length) / bars);
  return Array.from({ length: bars }, (_, bar) => Math.max(0, ...samples.slice(bound(bar), bound(bar + 1))));
}

interface LengthComparison {
  kind: 'close' | 'longer' | 'shorter';
  deltaSeconds: number;
}

export function compareLength(takeMs: number, targetMs: number): LengthComparison | null {
  if (!Number.isFinite(takeMs) || !Number.isFinite(targetMs) || targetMs <= 0) return null;
  const delta = takeMs - targetMs;
  const deltaSeconds = Math.round(Math.abs(delta) / 100) / 10;
  if (Math.abs(delta) <= CLOSE_MS) return { kind: 'close', deltaSeconds };
  return { kind: delta > 0 ? 'longer' : 'shorter', deltaSeconds };
}

/** How much time the picture's width stands for. */
export function compareAxisMs(takeMs: number, targetMs: number, isLive = false): number {
  const [take, target] = [takeMs, targetMs].map((ms) => (Number.isFinite(ms) ? Math.max(0, ms) : 0)) as [
    number,
    number,
  ];
  if (target === 0) return Math.max(take, 1);
  return isLive ? Math.max(LIVE_HEADROOM * target, take) : Math.max(target, take, 1);
}

export const axisFraction = (ms: number, axisMs: number): number =>
  Number.isFinite(ms) && Number.isFinite(axisMs) && axisMs > 0 ? Math.min(1, Math.max(0, ms / axisMs)) : 0;

export function formatTakeClock(ms: number): string {
  const seconds = Math.max(0, Math.floor(ms / 1000));
  return `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`;
}
