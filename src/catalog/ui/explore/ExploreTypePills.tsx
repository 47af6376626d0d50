/*
 * Draws the row of content types that scrolls sideways above the explore results. It keeps no
 * choice of its own: the parent says which type is selected and gets the tapped one through
 * onSelect.
 */
import BookOpen from 'lucide-react-native/icons/book-open';
import Clapperboard from 'lucide-react-native/icons/clapperboard';
import Film from 'lucide-react-native/icons/film';
import GraduationCap from 'lucide-react-native/icons/graduation-cap';
import ListVideo from 'lucide-react-native/icons/list-video';
import Music from 'lucide-react-native/icons/music';
import Sparkles from 'lucide-react-native/icons/sparkles';
import { useTranslation } from 'react-i18next';
import { ScrollView } from 'react-native';
import { useHorizontalListDirection } from '@/shell/direction/useAppRtl';
import { EXPLORE_TYPES, type ExploreTypeFilter } from '../../model/exploreParams';
import { FilterPill } from './FilterPill';

/**
 * Only a lookup table: the order of the pills comes from EXPLORE_TYPES. Since it is indexed by
 * that list's types, a type added there without an entry here fails the type check. `as const`
 * keeps the label keys as exact strings instead of plain `string`.
 */
const LOOKS = {
  all: { icon: Sparkles, labelKey: 'explore.types.all' },
  movies: { icon: Film, labelKey: 'explore.types.movies' },
  series: { icon: Clapperboard, labelKey: 'explore.types.series' },
  playlist: { icon: ListVideo, labelKey: 'explore.types.playlist' },
  courses: { icon: BookOpen, labelKey: 'explore.types.courses' },
  music_video: { icon: Music, labelKey: 'explore.types.musicVideo' },
  tutorial: { icon: GraduationCap, labelKey: 'explore.types.tutorial' },
} as const;

interface ExploreTypePillsProps {
  selected: ExploreTypeFilter;
  /**
   * Also called for a tap on the type that is already selected.
   */
  onSelect: (type: ExploreTypeFilter) => void;
}

export function ExploreTypePills({ selected, onSelect }: ExploreTypePillsProps) {
  const { t } = useTranslation();
  // Given to the scroll view and to its content container, as these are two separate views and the
  // pills are laid out by the inner one.
  const direction = useHorizontalListDirection();
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={direction}
      contentContainerStyle={{ ...direction, gap: 8, paddingHorizontal: 16, paddingVertical: 4 }}
    >
      {EXPLORE_TYPES.map((type) => (
        <FilterPill
          key={type}
          icon={LOOKS[type].icon}
          label={t(LOOKS[type].labelKey)}
          isActive={type === selected}
          onPress={() => onSelect(type)}
        />
      ))}
    </ScrollView>
  );
}
