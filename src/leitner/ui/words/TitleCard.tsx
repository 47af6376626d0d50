/*
 * Draws a group of cards as a row to press, and settles under what name and icon a group appears.
 * The name and icons are exported so that the filter above the list of words shows a group in the
 * same manner. A press hands back only the key of the group; what opens is up to the caller.
 */
import Book from 'lucide-react-native/icons/book-open';
import Film from 'lucide-react-native/icons/film';
import Tv from 'lucide-react-native/icons/tv';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { useAppInteger } from '@/shell/i18n/useAppInteger';
import { AppText } from '@/shell/kit/AppText';
import { Picture } from '@/shell/kit/Picture';
import { useColors } from '@/shell/theme/useColors';
import { LEITNER_BUCKETS } from '../../model/leitnerWord';
import type { LeitnerTitleGroup } from '../../model/titleGroups';
import { LEITNER_LEVEL_DOT } from '../levelDot';

/**
 * The keys are the values of a group's kind, by which TitleCard picks its icon directly. A new
 * kind needs an entry here and a text under 'leitner_words.group_kind_'.
 */
export const TITLE_ICONS = { series: Tv, movie: Film, none: Book };

/** What a group of cards is called while, and after, its title is looked up. */
export function useTitleName(): (group: LeitnerTitleGroup) => string {
  const { t } = useTranslation();
  // The kind is checked first, because a group without a title has a fixed name whatever its
  // titleState says. After that, any state other than 'ready' and 'loading' reads as unavailable.
  return ({ kind, title, titleState }) => {
    if (kind === 'none') return t('leitner_words.group_no_title');
    if (titleState === 'ready') return title;
    return t(titleState === 'loading' ? 'leitner_words.group_loading' : 'leitner_words.group_unavailable');
  };
}

interface TitleCardProps {
  group: LeitnerTitleGroup;
  onPress: (key: string) => void;
}

/** A film or series with the number of words saved from it, and how well they are known. */
export function TitleCard({ group, onPress }: TitleCardProps) {
  const { t } = useTranslation();
  const { textSecondary } = useColors();
  const integer = useAppInteger();
  const name = useTitleName()(group);
  const Icon = TITLE_ICONS[group.kind];
  // The bar takes its proportions from flex: 6 new, 3 learning and 1 mastered card fill 60, 30 and
  // 10 per cent of it. Levels without cards are left out, and the order is that of
  // LEITNER_BUCKETS, so the colours stand in the same order on each card. Without a poster, the
  // icon of the kind fills a box of the same size, which keeps the rows aligned.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${name}، ${t('leitner_words.result_count', { count: group.count })}`}
      onPress={() => onPress(group.key)}
      className="flex-row items-center gap-3 border-b border-noka-surface-outlineVariant/40 px-5 py-3 active:opacity-60"
    >
      {group.posterUrl ? (
        <Picture source={group.posterUrl} seed={group.key} className="h-[72px] w-[50px] rounded-lg" />
      ) : (
        <View className="h-[72px] w-[50px] items-center justify-center rounded-lg bg-noka-text-secondary/15">
          <Icon size={22} color={textSecondary} />
        </View>
      )}
      <View className="flex-1 gap-1.5">
        <View className="flex-row items-center gap-1.5">
          <Icon size={13} color={textSecondary} />
          <AppText numberOfLines={1} className="shrink text-xs text-noka-text-secondary">
            {t(`leitner_words.group_kind_${group.kind}`)}
          </AppText>
        </View>
        <AppText numberOfLines={1} className="text-base font-semibold">
          {name}
        </AppText>
        <View className="h-1.5 flex-row overflow-hidden rounded-full">
          {LEITNER_BUCKETS.filter((level) => group.byLevel[level] > 0).map((level) => (
            <View key={level} style={{ flex: group.byLevel[level], backgroundColor: LEITNER_LEVEL_DOT[level] }} />
          ))}
        </View>
      </View>
      <View className="min-w-12 items-center">
        <AppText className="text-lg font-bold">{integer(group.count)}</AppText>
        <AppText className="text-xs text-noka-text-secondary">
          {t('leitner_words.group_words', { count: group.count })}
        </AppText>
      </View>
    </Pressable>
  );
}
