/*
 * Holds the place of a title's page while its details load. It is built from the frames that the
 * page's own parts export, the hero frame, the info card and the dock's place, and fills them with
 * placeholders. The picture and the name left by the tap are shown for real when they are there. A
 * row of episodes is added for a series only. It fetches nothing: size, theme and the way back
 * come from the parent.
 */
import { useTranslation } from 'react-i18next';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { pickLocalized } from '@/core/text/localizedText';
import { useContentLocale } from '@/shell/direction/useAppRtl';
import { AppText } from '@/shell/kit/AppText';
import { Skeleton } from '@/shell/kit/Skeleton';
import { SkeletonGroup } from '@/shell/kit/SkeletonGroup';
import type { TitlePreview } from '../../data/titlePreview';
import type { MediaKind } from '../../model/mediaDetailsHref';
import { EPISODE_CARD_WIDTH } from './EpisodeCard';
import { HeroBackButton, HeroFrame } from './SeriesCinematicHero';
import { DOCK_ROOM, DockPlace } from './SeriesFloatingActionDock';
import { InfoCard } from './SeriesInfoDeck';

interface MediaDetailsSkeletonProps {
  kind: MediaKind;
  /** What the learner has just tapped. */
  preview?: TitlePreview;
  /**
   * Has to be the width that the real hero gets afterwards, or the picture would jump when the
   * page takes over.
   */
  width: number;
  isDark: boolean;
  onBack: () => void;
}

/** The shape of a title's page while its details load. Only the way back works. */
export function MediaDetailsSkeleton({ kind, preview, width, isDark, onBack }: MediaDetailsSkeletonProps) {
  const { t } = useTranslation();
  const { locale } = useContentLocale();
  const { top, bottom } = useSafeAreaInsets();
  // If no name comes out of the preview, a bar of 70% stands in its place.
  const name = pickLocalized(preview?.title, locale);
  // The whole view is announced as one labelled progress bar. The bottom padding is the same sum
  // as on the real page, so the content ends equally clear of the dock. The text bars use their
  // width class as key, so no two may be alike, and the classes are written out whole because
  // Tailwind finds them by scanning the source. Inside that map, width is the class and not the
  // prop.
  return (
    <View
      accessibilityRole="progressbar"
      accessibilityLabel={t('details.loading_media')}
      accessibilityLiveRegion="polite"
      className="flex-1 bg-noka-background"
    >
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={{ paddingBottom: bottom + DOCK_ROOM }}>
        <HeroFrame
          previewUrl={preview?.pictureUrl}
          width={width}
          topInset={top}
          isDark={isDark}
          start={<HeroBackButton isDark={isDark} onPress={onBack} />}
          end={<Skeleton isDark={isDark} rounded="full" className="size-11" />}
        >
          <Skeleton isDark={isDark} rounded="full" className="size-[72px]" />
        </HeroFrame>
        <InfoCard>
          {name ? (
            <AppText numberOfLines={3} className="text-xl font-bold">
              {name}
            </AppText>
          ) : (
            <Skeleton isDark={isDark} className="h-6 w-[70%]" />
          )}
          <SkeletonGroup style={{ gap: 8 }}>
            <View className="mb-3 flex-row flex-wrap gap-2">
              <Skeleton isDark={isDark} rounded="full" className="h-7 w-[72px]" />
              <Skeleton isDark={isDark} rounded="full" className="h-7 w-14" />
              <Skeleton isDark={isDark} rounded="full" className="h-7 w-16" />
            </View>
            {['w-full', 'w-[96%]', 'w-[88%]', 'w-[72%]'].map((width) => (
              <Skeleton key={width} isDark={isDark} rounded="md" className={`h-3.5 ${width}`} />
            ))}
          </SkeletonGroup>
        </InfoCard>
        {kind === 'series' && <EpisodesSkeleton isDark={isDark} />}
      </ScrollView>
      <DockPlace>
        <Skeleton isDark={isDark} rounded="full" className="h-[62px]" />
      </DockPlace>
    </View>
  );
}

/**
 * Three cards of 158 take 474 before any gap, so the row may run past the screen: shrink-0 keeps
 * the sizes and the hidden overflow cuts off the rest. The card width is shared with EpisodeCard,
 * but the picture height of 88 is written out again here and must be changed together with
 * THUMB_HEIGHT there.
 */
const EpisodesSkeleton = ({ isDark }: { isDark: boolean }) => (
  <SkeletonGroup style={{ paddingTop: 24, paddingHorizontal: 16, overflow: 'hidden' }}>
    <View className="flex-row gap-2">
      {[0, 1, 2, 3].map((index) => (
        <Skeleton key={index} isDark={isDark} rounded="full" className="h-9 w-[88px] shrink-0" />
      ))}
    </View>
    <Skeleton isDark={isDark} rounded="md" className="mb-3 mt-5 h-[18px] w-[30%]" />
    <View className="flex-row gap-3">
      {[0, 1, 2].map((index) => (
        <View key={index} className="shrink-0" style={{ width: EPISODE_CARD_WIDTH }}>
          <Skeleton isDark={isDark} rounded="xl" className="h-[88px]" />
          <Skeleton isDark={isDark} rounded="md" className="mt-2.5 h-3.5 w-[88%]" />
          <Skeleton isDark={isDark} rounded="md" className="mt-1.5 h-3 w-[62%]" />
        </View>
      ))}
    </View>
  </SkeletonGroup>
);
