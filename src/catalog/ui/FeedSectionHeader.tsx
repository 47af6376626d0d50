/*
 * Draws a section's title with an optional subtitle and, if the caller passes a handler, a "see
 * all" button at the end. The text column may shrink and the button may not, so a long title wraps
 * before it pushes the button out.
 */
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { ForwardChevronIcon } from '@/shell/header/DirectionalChevron';
import { AppText } from '@/shell/kit/AppText';
import { useColors } from '@/shell/theme/useColors';

interface FeedSectionHeaderProps {
  title: string;
  /**
   * Left out or empty, it takes no line.
   */
  subtitle?: string;
  /** Offers "see all". */
  onSeeAll?: () => void;
}

/** The heading of a rail or of a block of cards. */
export function FeedSectionHeader({ title, subtitle, onSeeAll }: FeedSectionHeaderProps) {
  const { t } = useTranslation();
  // The chevron needs its colour as a prop, while the label beside it gets its gold from a class
  // name.
  const { goldText } = useColors();
  return (
    <View className="flex-row items-center gap-3 px-4 pb-3">
      <View className="shrink flex-grow gap-0.5">
        <AppText accessibilityRole="header" className="text-lg font-bold">
          {title}
        </AppText>
        {subtitle ? (
          <AppText numberOfLines={2} className="text-[13px] text-noka-text-secondary">
            {subtitle}
          </AppText>
        ) : null}
      </View>
      {onSeeAll && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('home.seeAll')}
          hitSlop={12}
          onPress={onSeeAll}
          className="shrink-0 flex-row items-center gap-0.5 active:opacity-70"
        >
          <AppText className="text-[13px] font-semibold text-noka-text-gold">{t('home.seeAll')}</AppText>
          <ForwardChevronIcon size={14} strokeWidth={2.5} color={goldText} />
        </Pressable>
      )}
    </View>
  );
}
