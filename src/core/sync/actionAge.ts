import { keyValueStore } from '@/platform/keyValueStore';

// What could not be sent at once says later how long ago it was. The device's clock may have been set meanwhile, and
// whatever it told before is worth nothing then. The backend's answers tell the time as well: as long as both clocks run
// side by side, this one can be believed.

const KEY = 'noka.clock';
/** An answer can be half a minute on its way. */
const TOLERANCE_MS = 60_000;

interface Clock {
  /** How far this device's clock is ahead of the backend's. */
  aheadMs: number;
  /** When it was last found to have been set, by its own time. */
  setAt: number;
}

let clock: Promise<Clock | null> | undefined;

const readClock = () =>
  (clock ??= keyValueStore
    .getItem(KEY)
    .then((text) => JSON.parse(text ?? 'null') as Clock | null)
    .catch(() => null));

/** Takes the time from an answer of the backend, unless that is old news: a phone that has slept reads it hours late. */
export function compareClocks(date: string | null, askedAt: number): void {
  const now = Date.now();
  const aheadMs = now - Date.parse(date ?? '');
  if (Number.isNaN(aheadMs) || now - askedAt > TOLERANCE_MS) return;
  clock = readClock().then((known) => {
    if (known && Math.abs(aheadMs - known.aheadMs) < TOLERANCE_MS) return known;
    const changed = { aheadMs, setAt: known ? now : 0 };
    keyValueStore.setItem(KEY, JSON.stringify(changed)).catch(() => undefined);
    return changed;
  });
}

/**
 * How many seconds ago something was done. Since nobody knows how old it is when the clock was set after it, it then
 * counts as done when that was found out: too young, it still takes effect, but too old, it would give way to what was
 * there before it.
 */
export async function secondsSince(time: string | null): Promise<number> {
  if (time === null) return 0;
  const setAt = (await readClock())?.setAt ?? 0;
  const now = Date.now();
  const doneAt = Date.parse(time);
  // A time that is still to come was told before the clock was set back.
  const since = doneAt > now && setAt > 0 ? setAt : Math.max(doneAt, setAt);
  return Math.max(0, Math.floor((now - since) / 1_000));
}

/** So that what is sent late does not undo what another device has done since, and counts from when it was done. */
export const ageHeader = (seconds: number): Record<string, string> =>
  seconds > 0 ? { 'X-Action-Age': String(seconds) } : {};
