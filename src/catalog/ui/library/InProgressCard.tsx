/*
 * Draws a fixed-width card for a title in progress: the cover with a play mark, the minutes left
 * and a progress bar, and the title below. Pressing is left to the caller, which decides where the
 * card leads.
 */
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import type { LibraryContinueWatchingItem } from '@/api/shapes/feeds';
import { formatMediaTitle } from '@/core/text/localizedText';
import { Scrim } from '@/platform/scrim';
import { useContentLocale } from '@/shell/direction/useAppRtl';
import { AppText } from '@/shell/kit/AppText';
import { Picture } from '@/shell/kit/Picture';
import { ProgressBar } from '@/shell/kit/ProgressBar';
import { minutesLeft } from '../../model/library';
import { PlayGlyph } from '../PlayGlyph';

/**
 * Exported because LibraryShelf derives the rail's item width from it: 232 + 12 = 244. A change
 * here reaches both the card and the rail, whereas a width set only in the card would put the two
 * out of step.
 */
export const IN_PROGRESS_CARD_WIDTH = 232;

/** A title that was begun, with what is left of it. The whole card plays it on. */
export function InProgressCard({ item, onPress }: { item: LibraryContinueWatchingItem; onPress: () => void }) {
  const { t } = useTranslation();
  const { locale } = useContentLocale();
  const title = formatMediaTitle(item.title, locale);
  // Null means that no remaining time can be given, and the label is then left out; 0 is not null
  // and would still be shown. The bar does not depend on this value: it uses progress_percentage,
  // so 45 becomes 0.45, and an absent percentage counts as 0.
  const left = minutesLeft(item);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={title}
      onPress={onPress}
      className="me-3 gap-2 active:opacity-90"
      style={{ width: IN_PROGRESS_CARD_WIDTH }}
    >
      <Picture source={item.cover_url} seed={item.id} className="aspect-video justify-end rounded-xl">
        <Scrim colors={['rgba(10, 22, 40, 0)', 'rgba(10, 22, 40, 0.8)']} locations={[0.5, 1]} />
        <View className="flex-row items-center justify-between p-2.5">
          <View className="size-9 items-center justify-center rounded-full bg-white/90 ps-0.5">
            <PlayGlyph size={16} color="#0a1628" />
          </View>
          {left !== null && (
            <AppText className="text-xs font-medium text-white">
              {t('library.minutesLeft', { count: left, value: left })}
            </AppText>
          )}
        </View>
        <ProgressBar fraction={(item.progress_percentage || 0) / 100} height={3} leastWidth={8} isOnPicture />
      </Picture>
      <AppText numberOfLines={1} className="text-sm font-semibold">
        {title}
      </AppText>
    </Pressable>
  );
}
