/*
 * Holds at most one waiting referral, as JSON under a single key. A write replaces what was there;
 * a read checks the fields again, because stored text carries no types, and may itself delete the
 * record.
 */
import { keyValueStore } from '@/platform/keyValueStore';

const KEY = 'noka:link-attribution-pending';
const MAX_AGE_MS = 2_592_000_000;

export interface PendingLinkAttribution {
  code: string;
  source: 'clipboard' | 'deep_link';
  visitorId: string | null;
  savedAt: number;
}

/** The referral that waits for a signed-in learner. One that is too old or has no sense is deleted. */
export async function readPending(): Promise<PendingLinkAttribution | null> {
  const text = await keyValueStore.getItem(KEY);
  if (text === null) return null;
  let stored: unknown;
  try {
    stored = JSON.parse(text);
  } catch {
    return null;
  }
  const pending = asPending(stored);
  if (!pending) await deletePending();
  return pending;
}

export const writePending = (pending: PendingLinkAttribution): Promise<void> =>
  keyValueStore.setItem(KEY, JSON.stringify(pending));

export const deletePending = (): Promise<void> => keyValueStore.removeItem(KEY);

function asPending(value: unknown): PendingLinkAttribution | null {
  // `Object()` turns null or a number into an object without own fields, so destructuring works
  // for whatever JSON held and the checks below reject it.
  const { code, source, visitorId, savedAt }: Record<string, unknown> = { ...Object(value) };
  if (typeof code !== 'string' || typeof savedAt !== 'number' || Date.now() - savedAt > MAX_AGE_MS) return null;
  if (source !== 'clipboard' && source !== 'deep_link') return null;
  // A visitor id of the wrong type becomes null; the code is still worth sending without it.
  return { code, source, visitorId: typeof visitorId === 'string' ? visitorId : null, savedAt };
}
