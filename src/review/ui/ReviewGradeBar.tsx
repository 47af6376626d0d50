/*
 * Draws one button for each entry of REVIEW_GRADES and passes the pressed grade up through
 * onGrade; nothing is stored here. The bar builds the buttons once and then chooses a frame for
 * them by variant. Each button derives its return interval from the card's level and its own
 * grade, takes its measurements from two tables keyed by variant, and gets its colours from
 * useGradeLook. A new variant therefore needs an entry in both tables and a place in the frame and
 * colour branches.
 */
import { useTranslation } from 'react-i18next';
import { Pressable, useWindowDimensions, View } from 'react-native';
import type { LeitnerBucket } from '@/leitner/model/leitnerWord';
import { AttentionRing } from '@/shell/coach/AttentionRing';
import { OnboardingCoachArrow } from '@/shell/coach/OnboardingCoachArrow';
import { AppText } from '@/shell/kit/AppText';
import { nokaPalette } from '@/shell/theme/nokaPalette';
import { useColors } from '@/shell/theme/useColors';
import { useIsDark } from '@/shell/theme/useIsDark';
import { fitLine } from '../model/fitWord';
import { REVIEW_GRADES, reviewIntervalLabel, type ReviewGrade } from '../model/grades';
import { useAccent } from './accent';
import { GlassSurface } from './GlassSurface';

type Variant = 'primary' | 'row' | 'bordered' | 'pairs';

interface ReviewGradeBarProps {
  /** Of the card: it decides when the card would come back. */
  level: LeitnerBucket;
  onGrade: (grade: ReviewGrade) => void;
  /** Points a new learner to this one. */
  highlightGrade?: ReviewGrade | null;
  /**
   * False dims the buttons and blocks presses, but the names and intervals stay readable.
   */
  gradesEnabled?: boolean;
  variant?: Variant;
}

/** Four answers to "how well did it come back?", each with the day on which the card would return. */
export function ReviewGradeBar({
  level,
  onGrade,
  highlightGrade = null,
  gradesEnabled = true,
  variant = 'row',
}: ReviewGradeBarProps) {
  const { t } = useTranslation();
  // Built before the variant is looked at, because all the frames below hold the same buttons in
  // the same order.
  const buttons = REVIEW_GRADES.map((grade) => (
    <GradeButton
      key={grade}
      grade={grade}
      level={level}
      variant={variant}
      isEnabled={gradesEnabled}
      isHighlighted={grade === highlightGrade}
      onPress={() => onGrade(grade)}
    />
  ));
  // This variant and the next one leave out the question; only the last two show it above the
  // buttons.
  if (variant === 'primary') return <View className="flex-row gap-2">{buttons}</View>;
  if (variant === 'row') {
    return (
      <GlassSurface style={{ borderRadius: 26, elevation: 0 }}>
        <View className="flex-row gap-1.5 p-1.5">{buttons}</View>
      </GlassSurface>
    );
  }
  // Only bordered and pairs get this far. Pairs wraps its buttons into two rows and sets the
  // question in a tinted pill.
  const isPaired = variant === 'pairs';
  return (
    <View className="gap-2.5">
      <View className={isPaired ? 'self-center rounded-full bg-noka-primary/15 px-4 py-1' : ''}>
        <AppText className="text-center text-[13px] text-noka-text-secondary">{t('review.grade_question')}</AppText>
      </View>
      <View className={isPaired ? 'flex-row flex-wrap justify-between gap-y-2' : 'flex-row gap-2'}>{buttons}</View>
    </View>
  );
}

/**
 * Size and corner by variant, with the middle part of the translation key: primary with good reads
 * review.grades_said_short.good. In pairs two buttons of 48.5% fill a row and leave 3% between
 * them, so a third one has to wrap.
 */
const SHAPES = {
  primary: { className: 'h-[60px] flex-1 border', radius: 20, label: 'grades_said_short' },
  row: { className: 'h-[60px] flex-1', radius: 18, label: 'grades' },
  bordered: { className: 'h-[62px] flex-1 border', radius: 18, label: 'grades' },
  pairs: { className: 'h-[52px] w-[48.5%] flex-row gap-1 border', radius: 26, label: 'grades_said' },
} as const;

/**
 * Corners of the attention ring, which is drawn with an inset of -4 around the highlighted button.
 * They are kept apart from the button's own radius, since row and bordered use 16 here and 18
 * there.
 */
const RING_RADIUS = { primary: 20, row: 16, bordered: 16, pairs: 26 };

interface GradeButtonProps {
  grade: ReviewGrade;
  level: LeitnerBucket;
  variant: Variant;
  isEnabled: boolean;
  isHighlighted: boolean;
  onPress: () => void;
}

function GradeButton({ grade, level, variant, isEnabled, isHighlighted, onPress }: GradeButtonProps) {
  const { t } = useTranslation();
  // The interval depends on both values, so the same grade can promise a different day on a card
  // of another level.
  const { i18nKey, days } = reviewIntervalLabel(level, grade);
  const { className, radius, label } = SHAPES[variant];
  const { fill, border, text, note } = useGradeLook(grade, variant);
  // The days go in as count, which lets i18next pick the plural form.
  const preview = t(i18nKey, { count: days });
  const name = t(`review.${label}.${grade}`);
  // Width in points that the name may take. On a 390 point screen a button in a row of four gets
  // 390 / 4 - 18 = 79.5. Pairs divides by three although two buttons share a row, because there
  // the interval stands beside the name: 390 / 3 - 18 = 112.
  const room = useWindowDimensions().width / (variant === 'pairs' ? 3 : 4) - 18;
  return (
    <Pressable
      accessibilityRole="button"
      disabled={!isEnabled}
      onPress={onPress}
      className={`items-center justify-center active:opacity-80 ${className} ${isEnabled ? '' : 'opacity-55'}`}
      style={{ borderRadius: radius, backgroundColor: fill, borderColor: border }}
    >
      <OnboardingCoachArrow visible={isHighlighted} layout="inline" />
      <AttentionRing active={isHighlighted} inset={-4} borderRadius={RING_RADIUS[variant]} />
      <AppText
        numberOfLines={1}
        maxFontSizeMultiplier={1}
        className="font-bold"
        style={{ color: text, fontSize: fitLine(name, 13, room) }}
      >
        {name}
      </AppText>
      <AppText numberOfLines={1} className="text-[11px]" style={{ color: note }}>
        {variant === 'pairs' ? `· ${preview}` : preview}
      </AppText>
    </Pressable>
  );
}

/** Each in the dark theme and in the light one. */
const TONES = {
  again: { fill: ['rgba(255, 107, 107, 0.15)', '#ffe4e6'], text: ['#ff9a9a', '#be123c'] },
  hard: { fill: ['rgba(245, 195, 91, 0.15)', '#fef3c7'], text: ['#f5c35b', '#b45309'] },
  good: { fill: ['rgba(95, 211, 154, 0.15)', '#d1fae5'], text: ['#6fe0a8', '#047857'] },
  easy: { fill: ['rgba(124, 196, 255, 0.15)', '#e0f2fe'], text: ['#8ccdff', '#0369a1'] },
} as const;

/**
 * For bordered and pairs. Border and fill serve both themes; only the text has a dark and a light
 * value, in that order.
 */
const OUTLINES = {
  again: { border: '#e11d48', fill: 'rgba(225, 29, 72, 0.12)', text: ['#ffb3c0', '#be123c'] },
  hard: { border: '#ffa502', fill: 'rgba(255, 165, 2, 0.14)', text: ['#ffd28a', '#b45309'] },
  good: { border: '#2ed573', fill: 'rgba(46, 213, 115, 0.14)', text: ['#9af0bf', '#047857'] },
  easy: { border: '#58a6ff', fill: 'rgba(88, 166, 255, 0.14)', text: ['#b5d8ff', '#0369a1'] },
} as const;

function useGradeLook(grade: ReviewGrade, variant: Variant) {
  // Index into the colour pairs, which all put the dark value first. Swapping a pair would mix up
  // the themes without any type error.
  const theme = useIsDark() ? 0 : 1;
  const { text, textSecondary: note, outline } = useColors();
  // Needed by one branch only, but read here because hooks must run in the same order on every
  // render, whatever the variant.
  const accent = useAccent();
  // No border colour is returned, in keeping with the row shape, which has no border class.
  if (variant === 'row') return { fill: TONES[grade].fill[theme], text: TONES[grade].text[theme], note };
  // Bordered and pairs. In pairs the interval takes the colour of the name it stands next to; in
  // bordered it stays secondary.
  if (variant !== 'primary') {
    const { border, fill, text: color } = OUTLINES[grade];
    return { border, fill, text: color[theme], note: variant === 'pairs' ? color[theme] : note };
  }
  // From here on it is primary. Good alone is filled with the accent, and its text colours do not
  // change with the theme.
  if (grade === 'good') {
    const { midnightBase } = nokaPalette.shared;
    return { fill: accent, border: accent, text: midnightBase, note: 'rgba(10, 22, 40, 0.65)' };
  }
  if (grade === 'again') {
    return { border: ['rgba(255, 138, 143, 0.45)', '#fda4af'][theme], text: ['#ffb3b8', '#be123c'][theme], note };
  }
  // Hard and easy share this plain look: an outline without a fill.
  return { border: outline, text, note };
}
