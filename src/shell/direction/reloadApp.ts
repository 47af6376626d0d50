import { afterInteractions } from '@/platform/afterInteractions';
import { keyValueStore } from '@/platform/keyValueStore';
import { reloadScripts } from '@/platform/updates';

const RELOAD_MARK_KEY = 'noka.jsReload.at';
const RELOAD_MARK_FRESH_MS = 60_000;

let isReloading = false;

/** Restarts the app's scripts; false when that is not possible or already under way. */
export async function reloadAppNow(): Promise<boolean> {
  if (isReloading) return false;
  isReloading = true;
  try {
    await new Promise<void>((resolve) => void afterInteractions(resolve));
    if (!reloadScripts) return false;
    await markJsReload();
    await reloadScripts();
    return true;
  } catch {
    return false;
  } finally {
    isReloading = false;
  }
}

/** Notes that the app itself restarts its scripts, so that the next start does not take the launch link for a new one. */
export async function markJsReload(): Promise<void> {
  await keyValueStore.setItem(RELOAD_MARK_KEY, String(Date.now())).catch(() => undefined);
}

/** True once after a restart that the app started within the last minute. */
export async function takeJsReloadMark(): Promise<boolean> {
  try {
    const stored = await keyValueStore.getItem(RELOAD_MARK_KEY);
    if (stored === null) return false;
    await keyValueStore.removeItem(RELOAD_MARK_KEY);
    const age = Date.now() - Number(stored);
    return age >= 0 && age < RELOAD_MARK_FRESH_MS;
  } catch {
    return false;
  }
}
