/**
 * Records the addresses that the app opens and passes incoming ones to its listeners.
 */
export const openedUrls: string[] = [];
/** Addresses that nothing on the fake device opens. */
export const unopenableUrls = new Set<string>();
const listeners = new Set<(url: string) => void>();

export async function openUrl(url: string) {
  // A refused address isn't recorded.
  if (unopenableUrls.has(url)) return false;
  openedUrls.push(url);
  return true;
}

export function onIncomingUrl(listener: (url: string) => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

export function sendUrl(url: string) {
  // Walks over a copy, so listeners added during the round wait for the next address.
  for (const listener of [...listeners]) listener(url);
}

export const openAppSettings = async () => void openedUrls.push('app-settings:');
