/*
 * Shows how many items of each learning category a title holds, as small labelled cells. The
 * counts come in through learningStats, pass through the cell helper and end in StatCell, which
 * looks up the label, formats the number and decides whether the cell can be pressed. A press
 * sends the cell's category back up through onCategoryPress. Nothing is kept in state, so the
 * cells follow the props on each render.
 */
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { useAppInteger } from '@/shell/i18n/useAppInteger';
import { AppText } from '@/shell/kit/AppText';
import { learningCategoryLabelKey, type LearningCategory } from '../../model/learningCategories';
import type { MediaLearningStats } from '../../model/movieViewModel';

interface MediaLearningStatsGridProps {
  learningStats: MediaLearningStats;
  onCategoryPress?: (category: LearningCategory) => void;
}

/** How much of each kind a video teaches. A count leads to what it counts. */
export function MediaLearningStatsGrid({ learningStats, onCategoryPress }: MediaLearningStatsGridProps) {
  const { t } = useTranslation();
  const { targetVocabCount, phrasalVerbCount, idiomCount, collocationCount, grammarPointCount } = learningStats;
  // A null or missing count becomes 0 here, so StatCell can compare and format it as a plain
  // number. The first four categories keep their place even at 0; the grammar row is left out
  // unless its count is above 0.
  const cell = (category: LearningCategory, count: number | null | undefined) => (
    <StatCell category={category} count={count ?? 0} onPress={onCategoryPress} />
  );
  return (
    <View className="gap-2">
      <AppText className="text-xs font-semibold text-noka-text-secondary">
        {t('details.learning.section_title')}
      </AppText>
      <View className="flex-row gap-2">
        {cell('target_vocab', targetVocabCount)}
        {cell('phrasal_verb', phrasalVerbCount)}
      </View>
      <View className="flex-row gap-2">
        {cell('idiom', idiomCount)}
        {cell('collocation', collocationCount)}
      </View>
      {grammarPointCount > 0 && <View className="flex-row">{cell('grammar', grammarPointCount)}</View>}
    </View>
  );
}

interface StatCellProps {
  category: LearningCategory;
  count: number;
  onPress?: (category: LearningCategory) => void;
}

function StatCell({ category, count, onPress }: StatCellProps) {
  const { t } = useTranslation();
  const integer = useAppInteger();
  const label = t(learningCategoryLabelKey(category));
  const content = (
    <>
      <AppText
        numberOfLines={2}
        className="text-[10px] font-medium uppercase leading-[15px] tracking-wide text-noka-text-secondary"
      >
        {label}
      </AppText>
      <AppText
        numberOfLines={1}
        adjustsFontSizeToFit
        className={`text-lg font-bold ${
          count > 0 ? 'text-noka-text-primary' : 'text-noka-background-dark/38 dark:text-white/42'
        }`}
        style={EQUAL_DIGITS}
      >
        {integer(count)}
      </AppText>
    </>
  );
  // Both the plain and the pressable cell use these classes, so a cell keeps its size and look
  // whichever one is drawn.
  const look =
    'flex-1 justify-between gap-1 rounded-xl border border-noka-background-dark/8 bg-noka-background-dark/3 px-3 py-2.5 dark:border-[#e8dcc4]/16 dark:bg-white/4';
  // Without a count or a handler there is nowhere to lead, so the cell is a plain view and is not
  // announced as a button. With a handler, a count of 0 gives the view and 3 gives the button.
  if (count <= 0 || !onPress) return <View className={look}>{content}</View>;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('details.learning.card_accessibility', { label, count })}
      onPress={() => onPress(category)}
      className={`${look} active:opacity-70`}
    >
      {content}
    </Pressable>
  );
}

/**
 * Gives all digits the same width, so numbers in cells above each other line up.
 */
const EQUAL_DIGITS = { fontVariant: ['tabular-nums' as const] };
