/*
 * Shows a row of season chips, the number of episodes in the chosen season, and a rail of cards
 * for them. The choice itself lives with the caller: a chip reports its index through
 * onSelectSeasonIndex, and the new selectedSeasonIndex comes back as a prop. From that index the
 * episodes are looked up, then counted and passed to the rail. Presses on a card or on its play
 * button go to the caller through separate callbacks.
 */
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView, View } from 'react-native';
import { useHorizontalListDirection } from '@/shell/direction/useAppRtl';
import { AppText } from '@/shell/kit/AppText';
import type { MediaEpisode, MediaSeason } from '../../model/seriesViewModel';
import { Rail } from '../Rail';
import { EPISODE_CARD_WIDTH, EpisodeCard } from './EpisodeCard';

interface SeriesSeasonEpisodesProps {
  /**
   * Their order is the order of the chips, and a season is known here by its place in this list.
   */
  seasons: MediaSeason[];
  /**
   * A position that starts at 0, not a season number: in a list that begins with season 3, that
   * season has index 0.
   */
  selectedSeasonIndex: number;
  onSelectSeasonIndex: (index: number) => void;
  /** The episode that a link points at. */
  focusVideoId?: string;
  onEpisodePress: (episode: MediaEpisode) => void;
  onEpisodePlayPress: (episode: MediaEpisode) => void;
}

/** The seasons of a series, and the episodes of the chosen one. */
export function SeriesSeasonEpisodes({
  seasons,
  selectedSeasonIndex,
  onSelectSeasonIndex,
  focusVideoId,
  onEpisodePress,
  onEpisodePlayPress,
}: SeriesSeasonEpisodesProps) {
  const { t } = useTranslation();
  const direction = useHorizontalListDirection();
  // An index outside the list falls back to the first season: index 5 with two seasons shows the
  // episodes of the first. With no seasons at all the list is empty, so the count reads 0 and the
  // rail gets no items.
  const episodes = (seasons[selectedSeasonIndex] ?? seasons[0])?.episodes ?? [];
  return (
    <View className="pt-6">
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        style={direction}
        contentContainerStyle={{ ...direction, gap: 8, paddingHorizontal: 16 }}
      >
        {seasons.map(({ seasonNumber }, index) => (
          <SeasonChip
            key={index}
            label={t('details.season_label', { n: String(seasonNumber) })}
            isSelected={index === selectedSeasonIndex}
            onPress={() => onSelectSeasonIndex(index)}
          />
        ))}
      </ScrollView>
      <AppText className="px-4 pb-3 pt-5 text-[13px] text-noka-text-secondary">
        {t('details.series.episode_count', { count: episodes.length })}
      </AppText>
      <Rail
        key={selectedSeasonIndex} // another season begins at its start
        items={episodes}
        itemWidth={EPISODE_CARD_WIDTH + 12}
        keyOf={({ id }) => id}
        renderItem={(episode) => (
          <EpisodeCard
            item={episode}
            highlighted={episode.id === focusVideoId}
            onEpisodePress={onEpisodePress}
            onEpisodePlayPress={onEpisodePlayPress}
          />
        )}
      />
    </View>
  );
}

/**
 * Keeps no choice of its own; isSelected drives the colours, the glow and the state told to screen
 * readers together.
 */
function SeasonChip({ label, isSelected, onPress }: { label: string; isSelected: boolean; onPress: () => void }) {
  return (
    <Pressable
      accessibilityRole="button"
      aria-selected={isSelected}
      onPress={onPress}
      className={`rounded-full border px-5 py-2 active:opacity-85 ${
        isSelected
          ? 'border-noka-primary-dim bg-noka-primary'
          : 'border-noka-background-dark/15 bg-white/50 dark:border-white/15 dark:bg-white/5'
      }`}
      style={isSelected ? CHIP_GLOW : undefined}
    >
      <AppText
        keepsLatinDigits
        className={`text-sm font-semibold ${isSelected ? 'text-white' : 'text-noka-text-primary dark:text-noka-text-secondary'}`}
      >
        {label}
      </AppText>
    </Pressable>
  );
}

/**
 * Given to the selected chip only, so it stands out by more than its colour.
 */
const CHIP_GLOW = { boxShadow: '0 2px 10px rgba(201, 169, 98, 0.34)' };
