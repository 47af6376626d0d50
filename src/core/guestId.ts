import { secureStore } from '@/platform/secureStore';
import { randomUuid } from '@/platform/uuid';
import { logger } from './logger';

const KEY = 'vuzozez_guest_id';

let loaded: string | null = null;
let loading: Promise<string> | null = null;

/** The identity of this installation, not of the user; made on the first run. All callers share one load. */
export function ensureGuestId(): Promise<string> {
  loading ??= loadOrCreate();
  return loading;
}

/** The identity once it is loaded; this never loads it. */
export const getCachedGuestId = (): string | null => loaded;

async function loadOrCreate(): Promise<string> {
  let stored: string | null;
  try {
    stored = await secureStore.getItemAsync(KEY);
  } catch (error) {
    // The stored identity may well be there: this run goes on with another one and leaves it alone.
    logger.warn('guest-id', 'failed to read stored guest id', error);
    return (loaded = createGuestId());
  }
  if (stored) return (loaded = stored);

  loaded = createGuestId();
  try {
    await secureStore.setItemAsync(KEY, loaded);
  } catch (error) {
    logger.warn('guest-id', 'failed to persist guest id', error);
  }
  return loaded;
}

function createGuestId(): string {
  const randomHex = () => Math.random().toString(16).slice(2);
  return randomUuid() ?? `${Date.now()}-${randomHex()}-${randomHex()}`;
}
