/*
 * Draws Nok with a line of text below him, and keeps both invisible until the wait is long enough
 * to be worth showing. useShownWhenReady decides when the column fades in, while useThinkingAct
 * supplies the act and the line and decides whether a gag may start. A gag goes back through the
 * callback to the Nok handle, whether chance or a tap began it. Chance gags are held back until he
 * is shown and not paused.
 */
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View, type ColorValue, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { FadeIn, useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { canPlayAnimations } from '@/core/animation/canPlayAnimations';
import { scriptCenterTextStyle } from '@/core/text/textStyles';
import { useReducedMotion } from '@/platform/reducedMotion';
import { AppText } from '@/shell/kit/AppText';
import { haptics } from '@/shell/kit/haptics';
import type { NokHandle, NokThinkAct } from '../model/nokMood';
import { Nok } from './Nok';
import { useThinkingAct } from './useThinkingAct';

interface NokThinkingProps {
  /** What he is busy with; drawn at random unless given. */
  act?: NokThinkAct;
  size?: number;
  /** Whether he tells what he is doing. */
  lines?: boolean;
  textColor?: ColorValue;
  paused?: boolean;
  style?: StyleProp<ViewStyle>;
}

const SHOW_DELAY_MS = 250;
/**
 * Counted from mounting, not from the end of SHOW_DELAY_MS.
 */
const READY_WAIT_MS = 700;

/** Whether Nok can be drawn here; callers that want to be seen waiting have something else to show without him. */
export const canNokThink = (): boolean => canPlayAnimations();

/** The loading state with a face: Nok looks for the answer. An answer that comes at once never shows him. */
export function NokThinking(props: NokThinkingProps) {
  const { size = 150, lines = true, textColor, paused = false, style } = props;
  const { t } = useTranslation();
  const isReduced = useReducedMotion();
  const nok = useRef<NokHandle>(null);
  const { isShown, onReady } = useShownWhenReady();
  const { act, line, tryGag } = useThinkingAct(props.act, isShown && !paused, () => nok.current?.fire('gag'));
  // The column takes its place from the first render and only its opacity changes, so nothing
  // around it moves when he appears.
  const fade = useAnimatedStyle(() => ({ opacity: withTiming(isShown ? 1 : 0, { duration: isReduced ? 0 : 180 }) }));

  return (
    <Animated.View style={[styles.column, fade, style]}>
      <Pressable
        accessibilityRole="image"
        accessibilityLabel={t('path.nok.a11y')}
        onPress={() => {
          // A tap while a gag is running starts nothing, so it is not felt either.
          if (tryGag()) haptics.tap();
        }}
      >
        <Nok ref={nok} view="body" think={act} size={size} paused={paused} onReady={onReady} />
      </Pressable>
      {lines && line && (
        <View accessibilityLiveRegion="polite">
          <Animated.View key={line.id} entering={isReduced ? undefined : FadeIn.duration(160)}>
            <AppText
              className="text-sm leading-6"
              style={[scriptCenterTextStyle(line.text), textColor !== undefined && { color: textColor }]}
            >
              {line.text}
            </AppText>
          </Animated.View>
        </View>
      )}
    </Animated.View>
  );
}

/**
 * Both flags must be set, and neither goes back: ready at 100 ms shows him at 250, ready at 400
 * shows him at 400, and without a signal he shows at 700.
 */
function useShownWhenReady(): { isShown: boolean; onReady: () => void } {
  const [isDue, setDue] = useState(false);
  const [isReady, setReady] = useState(false);
  useEffect(() => {
    const delay = setTimeout(() => setDue(true), SHOW_DELAY_MS);
    const wait = setTimeout(() => setReady(true), READY_WAIT_MS);
    return () => {
      clearTimeout(delay);
      clearTimeout(wait);
    };
  }, []);
  return { isShown: isDue && isReady, onReady: () => setReady(true) };
}

const styles = StyleSheet.create({ column: { alignItems: 'center', gap: 10 } });
