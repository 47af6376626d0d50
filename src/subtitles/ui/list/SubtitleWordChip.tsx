/*
 * Draws one word as a chip, either plain or with a pulsing glow that points it out. Both take the
 * same props, report their layout, offer a tap to screen readers and leave the text to
 * `SubtitleWord`. The pulse lives in a shared value that only the animated style reads, so it runs
 * without drawing the component again.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { type LayoutReport, useLayoutReport } from '@/platform/layoutNow';
import { tappedByEar } from '@/platform/tapGesture';
import { SubtitleWord } from '../SubtitleWord';
import type { SubtitleTokenPresentation } from '../tokenPresentation';
import { WORD_TEXT } from './subtitleRowLook';

interface SubtitleWordChipProps {
  text: string;
  presentation: SubtitleTokenPresentation;
  size: 'normal' | 'large';
  shadowColor: string;
  onLayout: (event: LayoutReport) => void;
  /** By a screen reader: a finger's tap is found by the row. */
  onTap: () => void;
}

/** One word of the active line. */
export const SubtitleWordChip = ({ onLayout, onTap, size, ...word }: SubtitleWordChipProps) => (
  <View {...useLayoutReport(onLayout)} {...tappedByEar(onTap)} style={[styles.chip, word.presentation.containerStyle]}>
    <SubtitleWord {...word} className="font-bold" style={WORD_TEXT[size]} />
  </View>
);

/**
 * Bare red, green and blue, so that the glow can add an alpha that changes.
 */
const SUBTITLE_TOKEN_HINT_TINT = '201, 169, 98';

/** The word that the first lesson points at. */
export function SubtitleHintWordChip({ onLayout, onTap, size, ...word }: SubtitleWordChipProps) {
  const hintPulseSV = useSharedValue(0);
  useEffect(() => {
    // Runs from 0 to 1 in 900 ms and back again, without end, so a full beat takes 1800 ms.
    // Without the last `true` it would jump from 1 to 0.
    hintPulseSV.set(withRepeat(withTiming(1, { duration: 900, easing: Easing.inOut(Easing.quad) }), -1, true));
    // The repeat never ends by itself, so it has to be stopped when the chip goes.
    return () => cancelAnimation(hintPulseSV);
  }, [hintPulseSV]);
  // Over a beat the background's alpha goes from 0.18 to 0.46, the border's from 0.55 to 1 and the
  // scale from 1 to 1.06. A transform does not move the neighbouring words.
  const glow = useAnimatedStyle(() => ({
    backgroundColor: `rgba(${SUBTITLE_TOKEN_HINT_TINT}, ${0.18 + hintPulseSV.get() * 0.28})`,
    borderColor: `rgba(${SUBTITLE_TOKEN_HINT_TINT}, ${0.55 + hintPulseSV.get() * 0.45})`,
    transform: [{ scale: 1 + hintPulseSV.get() * 0.06 }],
  }));
  // `glow` comes last in the styles so that its colours win over those of `containerStyle`.
  return (
    <Animated.View
      onLayout={onLayout}
      {...tappedByEar(onTap)}
      style={[styles.chip, word.presentation.containerStyle, styles.hint, glow]}
    >
      <SubtitleWord {...word} showsSaved={false} className="font-bold" style={WORD_TEXT[size]} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 5.25,
    paddingVertical: 1.75,
    marginBottom: 3.5,
  },
  hint: { borderWidth: 2 },
});
