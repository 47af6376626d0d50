/*
 * Finds the Telegram channel for support in the remote configuration, and reports what is done
 * with feedback. The hook keeps its answer in the query cache and passes it through
 * `toSupportTelegram`, so that a screen has a channel to show before the first answer, too.
 */
import { useQuery } from '@tanstack/react-query';
import { analytics } from '@/core/analytics/analytics';
import { fetchConfigDocument } from '@/shell/config/readRemoteConfig';
import type { FeedbackKind } from '../model/feedback';
import { toSupportTelegram, type SupportTelegram } from '../model/supportTelegram';
import { CONFIG_FRESH_MS } from './siblingPlayer';

/** The support channel. It is never empty: until the configuration names one, it is the product's own account. */
export function useSupportTelegram(): SupportTelegram {
  const { data } = useQuery({
    queryKey: ['remote-app-config', 'support-telegram'],
    queryFn: async ({ signal }) => {
      // The document and the code that parses it are fetched together, so neither waits for the
      // other; if one fails, the query fails and is tried once more.
      const [document, { parseSupportTelegram }] = await Promise.all([
        fetchConfigDocument(signal),
        import('@/shell/config/parseRemoteConfig'),
      ]);
      return parseSupportTelegram(document);
    },
    staleTime: CONFIG_FRESH_MS,
    retry: 1,
  });
  return toSupportTelegram(data);
}

export const feedbackAnalytics = {
  sent: ({ kind }: { kind: FeedbackKind }) => analytics.capture('feedback_sent', { kind }),
  telegramOpened: ({ source }: { source: 'feedback' | 'feedback_sent' | 'profile' }) =>
    analytics.capture('feedback_telegram_opened', { source }),
};
