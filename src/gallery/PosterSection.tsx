/*
 * Shows media cards in a horizontal row, then picture placeholders, then a sticky series header
 * over a picture. The cards share one set of props and differ in what they leave out or add, from
 * a full card with play and footnote to a bare poster. Button presses lead to an empty handler, so
 * nothing is saved or played.
 */
import { ScrollView, View } from 'react-native';
import { SeriesStickyScrollHeader } from '@/catalog/ui/details/SeriesStickyScrollHeader';
import { PremiumMediaCard } from '@/catalog/ui/PremiumMediaCard';
import { useHorizontalListDirection } from '@/shell/direction/useAppRtl';
import { Picture } from '@/shell/kit/Picture';
import { useIsDark } from '@/shell/theme/useIsDark';

const nothing = () => undefined;

export function PosterSection() {
  const isLight = !useIsDark();
  // The horizontal scroller takes its style from the app's reading direction, so the row's order
  // can follow the language.
  const direction = useHorizontalListDirection();
  const posterUrl = 'pictures/salt-and-lemon-poster.webp';
  // Spread first on each card, so props written after it win: the last card replaces the width of
  // 130 with 112. A new card should keep that order.
  const common = { isLight, width: 130, cardHeightMultiplier: 2.05, onPress: nothing, onPressSave: nothing };
  // The second and the last card have no posterUrl and show what stands in for a picture. The
  // episode card mixes a zero and a three-digit metric, lasts 754 seconds, which is 12 minutes 34
  // seconds, and has a play handler together with playDisabled. The four pictures have no source
  // and differ in their seed alone.
  return (
    <View className="gap-4">
      <ScrollView horizontal style={direction}>
        <PremiumMediaCard
          {...common}
          title="A long title that takes two lines"
          posterUrl={posterUrl}
          subtitle="Comedy • Drama • 2024"
          footnote="128"
          footnoteIcon="eye-outline"
          onPressPlay={nothing}
        />
        <PremiumMediaCard {...common} title="نمک و لیمو" badges={['به‌زودی']} isSaved />
        <PremiumMediaCard
          {...common}
          title="Episode"
          posterUrl={posterUrl}
          metrics={{ targetVocab: 12, phrasalVerb: 3, idiom: 0, collocation: 104 }}
          durationSeconds={754}
          level="B1"
          accent="British"
          onPressPlay={nothing}
          playDisabled
        />
        <PremiumMediaCard {...common} title="Poster alone" metaLayout="minimal" width={112} />
      </ScrollView>
      <View className="flex-row gap-3">
        {['a', 'b', 'c', 'd'].map((seed) => (
          <Picture key={seed} source={null} seed={seed} className="h-24 flex-1 rounded-xl" />
        ))}
      </View>
      <Picture source="pictures/salt-and-lemon-poster.webp" className="h-60 rounded-xl">
        <SeriesStickyScrollHeader
          topInset={24}
          title="A series with a name so long that it needs two lines and would like to have a third one, too"
          tint={isLight ? 'light' : 'dark'}
          isDark={!isLight}
          onBack={nothing}
          onAddWatchlist={nothing}
        />
      </Picture>
    </View>
  );
}
