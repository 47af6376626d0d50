/*
 * Draws the daily scene as one pressable card: the artwork with badge, level, progress dots and
 * length on it, and below it the title, an optional hook, the phrase count and a bar that looks
 * like a play button. Title and hook are picked by the content locale, the fixed texts come from
 * translations. The card keeps no state; a press is handed to the caller.
 */
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import type { DailyScene } from '@/api/shapes/scenes';
import { formatDuration } from '@/core/text/clocks';
import { pickLocalized } from '@/core/text/localizedText';
import { Scrim } from '@/platform/scrim';
import { useContentLocale } from '@/shell/direction/useAppRtl';
import { AppText } from '@/shell/kit/AppText';
import { Picture } from '@/shell/kit/Picture';
import { nokaPalette } from '@/shell/theme/nokaPalette';
import { useColors } from '@/shell/theme/useColors';
import { PlayGlyph } from './PlayGlyph';
import { useCatalogTexts } from './useCatalogTexts';

interface DailySceneCardProps {
  scene: DailyScene;
  /**
   * The play bar at the foot is a plain view without a handler, so a press on it arrives here like
   * one anywhere else on the card.
   */
  onPress: () => void;
}

/** Today's scene. The whole card is the button. */
export function DailySceneCard({ scene, onPress }: DailySceneCardProps) {
  // The phrase hint passes its number twice: i18next chooses the plural form by count, and value
  // carries the same number for the text. With 0 phrases the hint is left out.
  const { t } = useTranslation();
  const { locale } = useContentLocale();
  const { levelText } = useCatalogTexts();
  // The play glyph takes its colour as a prop and not from a class name, so the theme's value has
  // to be read here.
  const { onPrimary } = useColors();
  const title = pickLocalized(scene.title, locale);
  // When this comes out empty, its paragraph is left out and takes no gap.
  const hook = pickLocalized(scene.hook, locale);
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      className="overflow-hidden rounded-3xl border border-noka-background-dark/10 bg-noka-surface-containerLow active:opacity-95 dark:border-white/10"
    >
      <Picture
        source={scene.artworkUrl}
        className="aspect-video justify-between p-3"
        style={{ backgroundColor: nokaPalette.shared.heroPlaceholderTint }}
      >
        <Scrim colors={['rgba(10, 22, 40, 0)', 'rgba(10, 22, 40, 0.65)']} locations={[0.55, 1]} />
        <View className="flex-row gap-2">
          <View className="rounded-full bg-noka-primary px-3 py-1">
            <AppText className="text-xs font-bold text-noka-text-onPrimary">{t('daily_scene.badge')}</AppText>
          </View>
          <View className="rounded-full bg-black/55 px-3 py-1">
            <AppText className="text-xs font-medium text-white">{levelText(scene.level)}</AppText>
          </View>
        </View>
        <View className="flex-row items-end justify-between">
          <SceneDots scene={scene} />
          <View className="rounded-full bg-black/55 px-2.5 py-0.5">
            <AppText keepsLatinDigits className="text-xs text-white">
              {formatDuration(scene.durationMs)}
            </AppText>
          </View>
        </View>
      </Picture>
      <View className="gap-2 p-4">
        <AppText className="text-lg font-bold">{title}</AppText>
        {hook ? (
          <AppText numberOfLines={2} className="text-sm leading-[22px] text-noka-text-secondary">
            {hook}
          </AppText>
        ) : null}
        {scene.phraseCount > 0 && (
          <AppText className="text-[13px] font-medium text-noka-primary-dim dark:text-noka-primary">
            {t('daily_scene.phrases_hint', { count: scene.phraseCount, value: scene.phraseCount })}
          </AppText>
        )}
        <View className="mt-1 flex-row items-center justify-center gap-2 rounded-full bg-noka-primary py-3">
          <PlayGlyph size={16} color={onPrimary} />
          <AppText className="text-base font-bold text-noka-text-onPrimary">{t('daily_scene.play_scene_cta')}</AppText>
        </View>
      </View>
    </Pressable>
  );
}

const MOST_DOTS = 10;

/** Where the scene stands in its run; a long run would not fit. */
function SceneDots({ scene: { sceneNumber, sceneTotal } }: { scene: DailyScene }) {
  const { t } = useTranslation();
  // Written as a negated range so that a missing total or NaN fails it too. The empty view must
  // stay: the row spreads its children apart, and with the time pill as its only child the pill
  // would move to the start.
  if (!(sceneTotal >= 1 && sceneTotal <= MOST_DOTS)) return <View />;
  // The dots form one accessible element with a spoken label, as single bars would say nothing.
  // For scene 2 of 5, indexes 0 and 1 are below 2 and get the strong colour, the other three stay
  // faint.
  return (
    <View
      accessible
      accessibilityLabel={t('daily_scene.scene_of_total', { number: sceneNumber, total: sceneTotal })}
      className="flex-row gap-1 pb-1.5"
    >
      {Array.from({ length: sceneTotal }, (_, index) => (
        <View
          key={index}
          className={`h-1 w-4 rounded-full ${index < sceneNumber ? 'bg-noka-primary' : 'bg-white/30'}`}
        />
      ))}
    </View>
  );
}
