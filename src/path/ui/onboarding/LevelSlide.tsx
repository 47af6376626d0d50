/*
 * Shows three level cards as a radio group, with Nok asking above them and replying once a card is
 * picked. The choice is not kept here: a press goes up through the callback, and the card lights
 * up when the host passes the new level back. That same level decides Nok's mood and words, so his
 * speech and the selected card cannot disagree.
 */
import Sparkles from 'lucide-react-native/icons/sparkles';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { haptics } from '@/shell/kit/haptics';
import { usePathTheme } from '@/shell/theme/pathTheme';
import type { PathLevel } from '../../model/pathLevel';
import { NokaTalk } from '../kit/NokaTalk';
import { PathPressable } from '../kit/PathPressable';

/**
 * A card's place in this list sets how many bars it lights: A2 one, B1 two, B2 three. Titles and
 * replies are translation keys, while the samples are shown as they stand.
 */
const LEVELS = [
  { code: 'A2', title: 'path.noka.levelA2', sample: '“Where are you going?”', reply: 'path.noka.levelA2Reply' },
  {
    code: 'B1',
    title: 'path.noka.levelB1',
    sample: '“I can’t believe you did that!”',
    reply: 'path.noka.levelB1Reply',
  },
  { code: 'B2', title: 'path.noka.levelB2', sample: '“Honestly, I’m kinda over it.”', reply: 'path.noka.levelB2Reply' },
] as const;
/**
 * One height per level. The heights also serve as React keys, so they must differ. A fourth level
 * would need a fourth bar, or it would look the same as the third.
 */
const BAR_HEIGHTS = [8, 14, 20];

interface LevelSlideProps {
  /**
   * Null until the learner picks; no card is selected then, and Nok asks his question.
   */
  level: PathLevel | null;
  onPick: (level: PathLevel) => void;
}

/** Asks how much English the learner understands. */
export function LevelSlide({ level, onPick }: LevelSlideProps) {
  const { t } = useTranslation();
  const { gold, textSecondary } = usePathTheme();
  const chosen = LEVELS.find(({ code }) => code === level);
  // Built even after a pick, because it is also passed as roomFor, whatever Nok says at the
  // moment.
  const question = { title: t('path.noka.levelAskTitle'), text: t('path.noka.levelAskBody') };
  // With B1 picked, the title is the one shared by all picks and the text is B1's own reply.
  const said = chosen ? { title: t('path.noka.levelPicked'), text: t(chosen.reply) } : question;
  return (
    <View style={styles.slide}>
      <NokaTalk mood={chosen ? 'happy' : 'thinking'} {...said} roomFor={question} size={92} />
      <View accessibilityRole="radiogroup" style={styles.levels}>
        {LEVELS.map(({ code, title, sample }, index) => (
          <LevelCard
            key={code}
            code={code}
            title={t(title)}
            sample={sample}
            barsLit={index + 1}
            isSelected={code === level}
            onPress={() => {
              // Pressing the selected card again still gives the feedback and reports the same
              // level; a press cannot clear the choice.
              haptics.select();
              onPick(code);
            }}
          />
        ))}
      </View>
      <View style={styles.hint}>
        <Sparkles size={16} color={gold} />
        <AppText className="flex-1 text-[12px] leading-5" style={{ color: textSecondary }}>
          {t('path.noka.levelUnsure')}
        </AppText>
      </View>
    </View>
  );
}

interface LevelCardProps {
  code: string;
  title: string;
  sample: string;
  /**
   * Counts from 1, while the bars are indexed from 0: with 2, the bars at 0 and 1 are gold and the
   * one at 2 keeps the track colour.
   */
  barsLit: number;
  isSelected: boolean;
  onPress: () => void;
}

function LevelCard({ code, title, sample, barsLit, isSelected, onPress }: LevelCardProps) {
  const { glassBorder, glassFill, gold, goldTint, levelPill, textPrimary, textSecondary, trailTrack } = usePathTheme();
  // Both states share the border width of the card style, so a pick changes colours without moving
  // the other cards.
  const frame = isSelected
    ? { borderColor: gold, backgroundColor: goldTint }
    : { borderColor: glassBorder, backgroundColor: glassFill };
  return (
    <PathPressable accessibilityRole="radio" aria-checked={isSelected} onPress={onPress} style={[styles.card, frame]}>
      <View style={styles.bars}>
        {BAR_HEIGHTS.map((height, index) => (
          <View key={height} style={[styles.bar, { height, backgroundColor: index < barsLit ? gold : trailTrack }]} />
        ))}
      </View>
      <View style={styles.cardTexts}>
        <AppText className="text-[15px] font-extrabold" style={{ color: isSelected ? gold : textPrimary }}>
          {title}
        </AppText>
        <AppText className="text-[13px]" style={{ color: textSecondary }}>
          {sample}
        </AppText>
      </View>
      <View style={[styles.code, { backgroundColor: levelPill }]}>
        <AppText className="text-[12px] font-extrabold" style={{ color: isSelected ? gold : textSecondary }}>
          {code}
        </AppText>
      </View>
    </PathPressable>
  );
}

const styles = StyleSheet.create({
  slide: { gap: 20 },
  levels: { gap: 12 },
  card: {
    minHeight: 76,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderWidth: 1.5,
    borderRadius: 20,
  },
  // Signal bars rise in the direction in which they are counted.
  bars: { flexDirection: 'row', alignItems: 'flex-end', gap: 3 },
  bar: { width: 6, borderRadius: 3 },
  cardTexts: { flex: 1, minWidth: 0, gap: 2 },
  code: { paddingHorizontal: 10, paddingVertical: 4, borderRadius: 10 },
  hint: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 4 },
});
