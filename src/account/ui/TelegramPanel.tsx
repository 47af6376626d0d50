/*
 * Draws a card that leads to the support channel: a title, a line of text and a button with the
 * channel's handle. The handle and address come in ready from the caller, so the panel loads
 * nothing and asks for no session. A press first records the event with its source and then passes
 * the address to openUrl.
 */
import Send from 'lucide-react-native/icons/send';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { openUrl } from '@/platform/links';
import { AppText } from '@/shell/kit/AppText';
import { Card } from '@/shell/kit/Card';
import { useColors } from '@/shell/theme/useColors';
import { feedbackAnalytics } from '../data/feedback';
import type { SupportTelegram } from '../model/supportTelegram';

interface TelegramPanelProps {
  telegram: SupportTelegram;
  /**
   * Goes into the analytics event alone; what is drawn does not depend on it.
   */
  source: 'feedback' | 'feedback_sent';
}

/** The way to the makers that needs no account. */
export function TelegramPanel({ telegram: { handle, url }, source }: TelegramPanelProps) {
  const { t } = useTranslation();
  const { primary } = useColors();
  // The event is recorded before the link is tried, so it counts presses, not successful openings.
  // Nobody waits for openUrl, and the card shows nothing of how it went.
  const open = () => {
    feedbackAnalytics.telegramOpened({ source });
    void openUrl(url);
  };
  return (
    <Card className="gap-3">
      <View className="flex-row items-center gap-3">
        <View className="size-11 items-center justify-center rounded-xl border border-noka-primary/30 bg-noka-primary/10">
          <Send size={20} strokeWidth={1.6} color={primary} />
        </View>
        <View className="flex-1 gap-0.5">
          <AppText className="text-base font-semibold">{t('feedback.telegramTitle')}</AppText>
          <AppText className="text-sm text-noka-text-secondary">{t('feedback.telegramBody')}</AppText>
        </View>
      </View>
      <Pressable
        accessibilityRole="link"
        onPress={open}
        style={{ direction: 'ltr' }}
        className="min-h-11 flex-row items-center justify-center gap-2 rounded-xl border border-noka-surface-outlineVariant px-4 py-2 active:opacity-70"
      >
        <AppText className="text-sm font-semibold">{t('feedback.telegramButton')}</AppText>
        <AppText className="shrink text-sm font-semibold text-noka-text-gold">@{handle}</AppText>
      </Pressable>
    </Card>
  );
}
