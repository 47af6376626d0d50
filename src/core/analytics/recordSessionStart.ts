/*
 * Keeps a small session counter in the key-value store and derives from it how the present session
 * relates to earlier ones. Each call reads the state, writes the raised count back and returns
 * figures based on what was stored before. Storage failures are logged, not thrown, so the caller
 * gets an answer either way.
 */
import { keyValueStore } from '@/platform/keyValueStore';
import { logger } from '../logger';

const KEY = 'noka_analytics_session_state_v1';
const DAY_MS = 86_400_000;

interface AnalyticsSessionState {
  /** How many sessions have started on this installation. */
  count: number;
  /**
   * In epoch milliseconds, like lastAt; carried over unchanged from one session to the next.
   */
  firstAt: number;
  lastAt: number;
}

/**
 * Both gaps are null in a first session. Otherwise seconds are rounded and days rounded down, so
 * 36 hours are 1 day, and neither falls below 0 when the device clock has been set back.
 */
export interface SessionStart {
  sessionIndex: number;
  isFirstSession: boolean;
  secondsSincePreviousSession: number | null;
  daysSinceFirstSession: number | null;
}

/** Counts one more session on this installation. */
export async function recordSessionStart(now: number): Promise<SessionStart> {
  // Null stands for a missing, unreadable or malformed state alike, and the count then starts
  // again at 1.
  const stored = await readState();
  const count = (stored?.count ?? 0) + 1;
  await writeState({ count, firstAt: stored?.firstAt ?? now, lastAt: now });
  return {
    sessionIndex: count,
    isFirstSession: stored === null,
    secondsSincePreviousSession: stored && Math.max(0, Math.round((now - stored.lastAt) / 1_000)),
    daysSinceFirstSession: stored && Math.max(0, Math.floor((now - stored.firstAt) / DAY_MS)),
  };
}

async function readState(): Promise<AnalyticsSessionState | null> {
  let text: string | null;
  try {
    text = await keyValueStore.getItem(KEY);
  } catch (error) {
    logger.warn('analytics', 'failed to read session state', error);
    return null;
  }
  try {
    // The two fallbacks turn a missing entry or a stored null into an empty object, since
    // destructuring null would throw.
    const { count, firstAt, lastAt } = JSON.parse(text ?? 'null') ?? {};
    // One missing or non-numeric field discards the whole state, because the gaps could come out
    // as NaN.
    const isValid = [count, firstAt, lastAt].every((value) => typeof value === 'number');
    return isValid ? { count, firstAt, lastAt } : null;
  } catch {
    return null;
  }
}

async function writeState(state: AnalyticsSessionState): Promise<void> {
  try {
    await keyValueStore.setItem(KEY, JSON.stringify(state));
  } catch (error) {
    logger.warn('analytics', 'failed to persist session state', error);
  }
}
