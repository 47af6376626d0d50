/*
 * Draws Nok's head with a small battery under it. Both get the same `charge`; the battery limits
 * it to 0 to 100 and uses the result for the width, the color and the value told to screen
 * readers.
 */
import { useEffect, type ComponentProps } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useReducedMotion } from '@/platform/reducedMotion';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { GrammarNokAvatar } from '../kit/GrammarNokAvatar';

/** Nok's head over his battery. */
export const ChargedNok = (nok: ComponentProps<typeof GrammarNokAvatar> & { charge: number }) => (
  <View style={styles.nok}>
    <GrammarNokAvatar {...nok} />
    <NokBattery charge={nok.charge} />
  </View>
);

/** How much strength Nok has left for hints. */
function NokBattery({ charge, width = 40 }: { charge: number; width?: number }) {
  const { t } = useTranslation();
  const { glassBorder, wrong } = usePathTheme();
  const isReduced = useReducedMotion();
  // A charge of 120 counts as 100, and -5 as 0. The color below changes at 30 and 60: 29 is the
  // warning color, 30 to just under 60 yellow, and 60 or more blue.
  const level = Math.min(100, Math.max(0, charge));
  // Starts at the level itself, so the battery does not fill up from empty when it first appears.
  const shown = useSharedValue(level);
  // Later changes slide for 450 ms, or jump if the learner wants less motion. The color follows
  // `level` and so changes at once.
  useEffect(() => shown.set(isReduced ? level : withTiming(level, { duration: 450 })), [shown, level, isReduced]);
  const fillStyle = useAnimatedStyle(() => ({ width: `${shown.get()}%` }));
  const now = Math.round(level);
  return (
    <View
      accessibilityRole="progressbar"
      accessibilityLabel={t('path.hint.batteryA11y')}
      accessibilityValue={{ min: 0, max: 100, now }}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={now}
      style={styles.battery}
    >
      <View style={[styles.body, { width, borderColor: glassBorder }]}>
        <Animated.View
          style={[styles.fill, { backgroundColor: level < 30 ? wrong : level < 60 ? '#F5C451' : '#5AC8FA' }, fillStyle]}
        />
      </View>
      <View style={[styles.nub, { backgroundColor: glassBorder }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  nok: { alignItems: 'center', gap: 6 },
  battery: { flexDirection: 'row', alignItems: 'center', gap: 1 },
  body: { height: 9, padding: 1, borderRadius: 3, borderWidth: 1 },
  fill: { height: '100%', borderRadius: 2 },
  nub: { width: 2, height: 4, borderRadius: 1 },
});
