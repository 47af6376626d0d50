import { rightToLeftLayout } from '@/platform/layoutDirection';
import { reloadAppNow } from './reloadApp';

const RIGHT_TO_LEFT_LANGUAGES = new Set(['fa']);

const getLanguageCode = (code: string): string => (code.split('-')[0] ?? '').toLowerCase();

export const isRtlLanguage = (code: string): boolean => RIGHT_TO_LEFT_LANGUAGES.has(getLanguageCode(code));

/**
 * Keeps the phone's own layout direction left to right, whatever the language: the app lays out by itself.
 * A direction that had to be forced off applies from the next start of the scripts.
 */
export async function syncDirectionForLanguage(
  _language: string,
  { shouldReloadApp = true }: { shouldReloadApp?: boolean } = {},
): Promise<{ directionChanged: boolean }> {
  rightToLeftLayout.allow(false);
  rightToLeftLayout.swapLeftAndRight(false);
  const directionChanged = rightToLeftLayout.isOn();
  if (directionChanged) {
    rightToLeftLayout.force(false);
    if (shouldReloadApp) await reloadAppNow();
  }
  return { directionChanged };
}
