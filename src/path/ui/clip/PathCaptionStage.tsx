/*
 * Shows the current line of a clip with its Persian text, and below it a row of ticks for the
 * place in the clip. The cue drives everything: its text goes to PathSwipeSentence, which reports
 * words and phrases, and its index goes to Ticks. The stage adds the full sentence to each report,
 * so the receiver knows the context. Between lines a placeholder keeps the stage from collapsing.
 */
import { StyleSheet, View } from 'react-native';
import { faContentText } from '@/core/text/textStyles';
import { AppText } from '@/shell/kit/AppText';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';
import { PathSwipeSentence } from './PathSwipeSentence';

const PATH_CAPTION_STAGE_HEIGHT = 140;
/**
 * Longer clips share these ticks among their lines, so that the ticks do not become too thin to
 * see.
 */
const MOST_TICKS = 14;

interface PathCaptionStageProps {
  /** Its index is its place among the clip's lines. */
  cue: { index: number; text: string; textFa?: string | null } | null;
  /**
   * At 0 or 1 no ticks are drawn.
   */
  cueCount?: number;
  showFa?: boolean;
  onWordPress?: (word: string, sentence: string) => void;
  /** Without it words can be tapped but not dragged. */
  onPhraseSelect?: (phrase: string, sentence: string) => void;
  /** A finger has come down on a word. */
  onSelectionStart?: () => void;
  /** Nothing has come of that. */
  onSelectionCancel?: () => void;
  /** It stands inside another frame. */
  embedded?: boolean;
}

/** The line that is being said, in words to tap and drag across, and how far into the clip it stands. */
export function PathCaptionStage({
  cue,
  cueCount = 0,
  showFa = true,
  onWordPress,
  onPhraseSelect,
  onSelectionStart,
  onSelectionCancel,
  embedded = false,
}: PathCaptionStageProps) {
  const theme = useGrammarItemTheme();
  // Embedded, it draws only a line along its top and no background, leaving corners and surface to
  // the frame around it.
  const frame = embedded
    ? { borderTopWidth: 1, borderColor: theme.borderMuted }
    : { borderRadius: 16, borderWidth: 1, borderColor: theme.borderMuted, backgroundColor: theme.surface };
  // A missing cue and a null translation both become an empty string, so one test covers them.
  const textFa = cue?.textFa ?? '';
  // The key by cue index mounts a fresh sentence for each line, so no selection carries over.
  // onPhraseSelect is wrapped only when given, which lets the sentence see that it is missing. The
  // Persian text is made transparent and not removed, with a space when empty, so that switching
  // it off does not shift the layout.
  return (
    <View style={[styles.stage, frame]}>
      <View style={styles.body}>
        {cue?.text ? (
          <PathSwipeSentence
            key={cue.index}
            sentence={cue.text}
            onWordPress={(word) => onWordPress?.(word, cue.text)}
            onPhraseSelect={onPhraseSelect && ((phrase) => onPhraseSelect(phrase, cue.text))}
            onSelectionStart={onSelectionStart}
            onSelectionCancel={onSelectionCancel}
            wordStyle={{ color: theme.textPrimary }}
            punctuationStyle={{ color: theme.textSecondary }}
            highlightColor={theme.goldBorderStrong}
          />
        ) : (
          <AppText style={[faContentText, styles.placeholder, { color: theme.textMuted }]}>···</AppText>
        )}
        <AppText
          numberOfLines={2}
          aria-hidden={!showFa || textFa === ''}
          style={[styles.persian, { color: theme.textSecondary, opacity: showFa && textFa ? 1 : 0 }]}
        >
          {textFa || ' '}
        </AppText>
      </View>
      <Ticks active={cue?.index ?? null} cueCount={cueCount} />
    </View>
  );
}

/**
 * Up to 14 lines each have their own tick. Beyond that activeTick spreads them: with 40 lines,
 * index 10 gives 10 / 39 * 13 = 3.33, so tick 3, and the last line, index 39, gives tick 13.
 */
function Ticks({ active, cueCount }: { active: number | null; cueCount: number }) {
  const theme = useGrammarItemTheme();
  const count = Math.min(cueCount, MOST_TICKS);
  if (count <= 1) return null;
  // Without a cue, -1 matches no tick and lies before them all, so the whole row stays faint.
  const current = active === null ? -1 : activeTick(active, cueCount);
  return (
    <View style={styles.ticks}>
      {Array.from({ length: count }, (_, tick) => {
        // Ticks before the current one are dimmed, so the gold one stands out.
        const isPast = tick < current;
        const backgroundColor = isPast ? theme.success : tick === current ? theme.gold : theme.trackFaint;
        return <View key={tick} style={[styles.tick, { backgroundColor, opacity: isPast ? 0.55 : 1 }]} />;
      })}
    </View>
  );
}

/** Which of the ticks stands for a line of the clip. */
const activeTick = (index: number, cueCount: number): number =>
  Math.round((index / Math.max(cueCount - 1, 1)) * (Math.min(cueCount, MOST_TICKS) - 1));

/**
 * The ticks are fixed to left-to-right, so progress runs the same way in a right-to-left layout.
 */
const styles = StyleSheet.create({
  stage: {
    minHeight: PATH_CAPTION_STAGE_HEIGHT,
    justifyContent: 'center',
    gap: 10,
    paddingHorizontal: 14,
    paddingVertical: 12,
  },
  body: { flexGrow: 1, justifyContent: 'space-between', gap: 6 },
  placeholder: { fontSize: 15, textAlign: 'center' },
  persian: { fontSize: 12.5, lineHeight: 20, minHeight: 20, textAlign: 'center', writingDirection: 'rtl' },
  ticks: { direction: 'ltr', flexDirection: 'row', gap: 3, height: 3 },
  tick: { flex: 1, borderRadius: 999 },
});
