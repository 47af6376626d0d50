import { buildContactUrl, TELEGRAM_HOST, telegramName } from './contactUrl';

/** The support account, without "@". */
const FALLBACK_SUPPORT_TELEGRAM = 'noka_support';

export interface SupportTelegram {
  /** Shown after "@". */
  handle: string;
  url: string;
}

/** The support channel from what the remote configuration says of it, which may be nothing. */
export function toSupportTelegram(configured: string | null | undefined): SupportTelegram {
  const source = configured?.trim() || FALLBACK_SUPPORT_TELEGRAM;
  return {
    handle: telegramName(source),
    url: buildContactUrl('telegram', source) ?? `https://${TELEGRAM_HOST}/${FALLBACK_SUPPORT_TELEGRAM}`,
  };
}
