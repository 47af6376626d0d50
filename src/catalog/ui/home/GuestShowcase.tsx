/*
 * Fills the home screen for a guest with fixed content: two picture tiles and a rail with two
 * films. Nothing is fetched here; titles and picture paths are constants, and the other texts come
 * from the translations. Taps on the films go to the parent through onOpen and onPlay.
 */
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { Scrim } from '@/platform/scrim';
import { AppText } from '@/shell/kit/AppText';
import { Picture } from '@/shell/kit/Picture';
import { useIsDark } from '@/shell/theme/useIsDark';
import { DISCOVERY_SHADE } from '../DiscoverySection';
import { FeedSectionHeader } from '../FeedSectionHeader';
import { PremiumMediaCard } from '../PremiumMediaCard';
import { Rail } from '../Rail';
import type { OpenableItem } from '../useSectionItemActions';

/** Two films that every backend has: the first is the one of the app's first lesson. */
const DEMONSTRATION_FILMS = [
  {
    kind: 'movie',
    id: '1ddd8301-9155-42d6-94cb-abf2abe8bb78',
    title: 'A Cake for Number Nine',
    posterUrl: 'pictures/a-cake-for-number-nine-poster.webp',
  },
  {
    kind: 'movie',
    id: '7ce92e67-498e-5081-8a37-4ee0f35238e6',
    title: 'The Biscuit and the Magic Words',
    posterUrl: 'pictures/the-biscuit-and-the-magic-words-poster.webp',
  },
];
/**
 * The rail is told 112 + 12 = 124 per item, so each card has 12 points to spare beside it. A
 * change of this width carries over to both numbers.
 */
const CARD_WIDTH = 112;

interface GuestShowcaseProps {
  /**
   * Gets the whole film record, so the entries in DEMONSTRATION_FILMS must keep the fields that
   * OpenableItem asks for.
   */
  onOpen: (item: OpenableItem) => void;
  /**
   * Separate from onOpen: the play button on a card calls this one, and the rest of the card calls
   * the other.
   */
  onPlay: (item: OpenableItem) => void;
}

/** What a guest sees in the place of a learner's own cards. */
export function GuestShowcase({ onOpen, onPlay }: GuestShowcaseProps) {
  const { t } = useTranslation();
  // The card takes the theme as a prop, so it is read here and passed on inverted as isLight.
  const isDark = useIsDark();
  return (
    <View className="gap-8 pt-8">
      <View>
        <FeedSectionHeader title={t('home.discoverySection')} />
        <View className="gap-3 px-4">
          <DiscoveryCollectionCard />
          <CategoryGlassTile />
        </View>
      </View>
      <View>
        <FeedSectionHeader title={t('home.animationClassics')} />
        <Rail
          items={DEMONSTRATION_FILMS}
          itemWidth={CARD_WIDTH + 12}
          keyOf={({ id }) => id}
          renderItem={(film) => (
            <PremiumMediaCard
              title={film.title}
              posterUrl={film.posterUrl}
              width={CARD_WIDTH}
              isLight={!isDark}
              metaLayout="minimal"
              onPress={() => onOpen(film)}
              onPressPlay={() => onPlay(film)}
              playAccessibilityLabel={t('details.actions.play')}
            />
          )}
        />
      </View>
    </View>
  );
}

/**
 * Shared by both tiles so that their border and corners stay alike. overflow-hidden is needed for
 * the rounded corners to cut the picture and the shade.
 */
const FRAME = 'overflow-hidden rounded-[10px] border border-noka-background-dark/10 dark:border-white/10';

/**
 * The shade comes before the texts because later siblings are drawn on top; placed after them it
 * would darken the words too. The tile has no press handler.
 */
function DiscoveryCollectionCard() {
  const { t } = useTranslation();
  return (
    <Picture source="pictures/the-crooked-spoon-backdrop.webp" className={`aspect-[2] justify-between p-3 ${FRAME}`}>
      <Scrim colors={DISCOVERY_SHADE} />
      <View className="self-start rounded bg-noka-danger px-2 py-0.5">
        <AppText className="text-[11px] font-bold uppercase text-white">{t('home.collectionTag')}</AppText>
      </View>
      <AppText numberOfLines={2} className="text-2xl font-bold text-white">
        {t('home.discoveryCollectionTitle')}
      </AppText>
    </Picture>
  );
}

/**
 * Like the tile above it, this is for show and takes no taps. The shade runs from clear to nearly
 * opaque, as the words stand at the bottom of the picture. The 120 is a fixed number passed to the
 * translation and is not counted from the catalogue.
 */
function CategoryGlassTile() {
  const { t } = useTranslation();
  return (
    <Picture
      source="pictures/the-lighthouse-that-snored-backdrop.webp"
      className={`aspect-square justify-end p-3 ${FRAME}`}
    >
      <Scrim colors={['rgba(10, 22, 40, 0)', 'rgba(10, 22, 40, 0.92)']} />
      <AppText numberOfLines={1} className="text-lg font-bold text-white">
        {t('home.categoryAnimation')}
      </AppText>
      <AppText numberOfLines={1} className="text-xs text-white/75">
        {t('home.titleCountPlus', { count: 120 })}
      </AppText>
    </Picture>
  );
}
