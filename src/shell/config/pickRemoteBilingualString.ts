import type { LocalizedMessage } from './remoteAppConfig';

/** English stands in for a Persian text that was left empty. */
export function pickRemoteBilingualString(message: LocalizedMessage, language: string): string {
  const picked = language === 'fa' ? message.fa : message.en;
  return picked.trim() || message.en.trim();
}
