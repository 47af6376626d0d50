/*
 * Draws the card for the title to be resumed: backdrop, title, progress bar, resume button and a
 * line with the time reached and the full length. It gets everything from the feed item and leaves
 * the playing to onPressResume.
 */
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import type { HomeContinueWatching } from '@/api/shapes/feeds';
import { pickCatalogBackdropUrl } from '@/core/objectStorage';
import { formatSceneTimestamp } from '@/core/text/clocks';
import { pickLocalized } from '@/core/text/localizedText';
import { useContentLocale } from '@/shell/direction/useAppRtl';
import { AppText } from '@/shell/kit/AppText';
import { Picture } from '@/shell/kit/Picture';
import { ProgressBar } from '@/shell/kit/ProgressBar';
import { useColors } from '@/shell/theme/useColors';
import { PlayGlyph } from '../PlayGlyph';

interface ContinueWatchingCardProps {
  item: HomeContinueWatching;
  /**
   * Fires from the resume button alone; the picture and the title don't react to a tap.
   */
  onPressResume: () => void;
}

/** The title that the learner watched last, and how far they got. */
export function ContinueWatchingCard({ item, onPressResume }: ContinueWatchingCardProps) {
  const { t } = useTranslation();
  const { locale } = useContentLocale();
  const { onPrimary } = useColors();
  // The defaults stand in for undefined. A duration of 0 then shows as '--:--' instead of a zero
  // length, while a missing position is formatted as second 0.
  const { durationSeconds = 0, lastWatchedSecond = 0 } = item;
  // The bar wants a fraction, so a progressPercent of 45 becomes 0.45. The bar and the time line
  // read different fields of the item, and nothing here works out one from the other. The time
  // line keeps Latin digits in each language.
  return (
    <View className="overflow-hidden rounded-[10px] border border-noka-background-dark/10 bg-noka-surface-containerLow dark:border-white/10">
      <Picture source={pickCatalogBackdropUrl(item)} seed={item.videoId} className="aspect-video" />
      <View className="gap-3 border-t border-noka-background-dark/10 p-4 dark:border-white/10">
        <AppText className="text-base font-bold">{pickLocalized(item.title, locale)}</AppText>
        <ProgressBar fraction={item.progressPercent / 100} height={4} />
        <View className="flex-row items-center justify-between">
          <Pressable
            accessibilityRole="button"
            hitSlop={6}
            onPress={onPressResume}
            className="flex-row items-center gap-2 rounded-full bg-noka-primary px-5 py-2 active:opacity-85"
          >
            <PlayGlyph size={14} color={onPrimary} />
            <AppText className="text-sm font-semibold text-noka-text-onPrimary">{t('home.resume')}</AppText>
          </Pressable>
          <AppText keepsLatinDigits className="text-xs text-noka-text-secondary">
            {t('home.timeRange', {
              elapsed: formatSceneTimestamp(lastWatchedSecond),
              duration: durationSeconds > 0 ? formatSceneTimestamp(durationSeconds) : '--:--',
            })}
          </AppText>
        </View>
      </View>
    </View>
  );
}
