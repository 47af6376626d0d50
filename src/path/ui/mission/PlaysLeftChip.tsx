/*
 * Shows the plays left both as a row of dots and as translated text, on a chip laid over its
 * parent's corner.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';

/** How often the clip can still be played; it lies over the corner of the clip. */
export function PlaysLeftChip({ left, total }: { left: number; total: number }) {
  const { t } = useTranslation();
  const { gold, goldTintBorder } = useGrammarItemTheme();
  // There are `total` dots and the first `left` of them are gold: with 1 of 3 left, only the dot
  // at place 0 is. At 0 none is gold.
  return (
    <View style={[styles.chip, { borderColor: goldTintBorder }]}>
      <View style={styles.dots}>
        {Array.from({ length: total }, (_, place) => (
          <View key={place} style={[styles.dot, place < left && { backgroundColor: gold }]} />
        ))}
      </View>
      <AppText className="text-[11px] font-bold" style={{ color: gold }}>
        {t('path.playRemaining', { count: left, latinDigits: true })}
      </AppText>
    </View>
  );
}

/**
 * `end` puts the chip in the corner where lines of the current layout direction end. Without
 * `pointerEvents` none, it would catch touches meant for what lies beneath.
 */
const styles = StyleSheet.create({
  chip: {
    position: 'absolute',
    top: 10,
    end: 10,
    height: 26,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 10,
    borderRadius: 13,
    borderWidth: 1,
    backgroundColor: 'rgba(10,22,40,0.78)',
    pointerEvents: 'none',
  },
  dots: { flexDirection: 'row', gap: 3 },
  dot: { width: 5, height: 5, borderRadius: 3, backgroundColor: 'rgba(201,169,98,0.28)' },
});
