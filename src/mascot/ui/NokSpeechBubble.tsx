import { StyleSheet, Text, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { scriptCenterTextStyle } from '@/core/text/textStyles';
import { useReducedMotion } from '@/platform/reducedMotion';
import { AppText } from '@/shell/kit/AppText';
import { BubbleTail, type TailSide } from './BubbleTail';
import { useTypedText, type NokSpeech } from './useTypedText';

export const NOK_BUBBLE_BG = '#F6F8FF';
export const NOK_BUBBLE_TEXT = '#1A2440';

interface NokSpeechBubbleProps {
  /** What to type; nothing shows nothing. */
  speech: NokSpeech | null;
  onTalkingChange?(isTalking: boolean): void;
  /** Called some seconds after the text stands complete. */
  onDone?(): void;
  tail?: TailSide | 'none';
  /** Without a frame of its own, for use inside another card. */
  bare?: boolean;
  /** Whether a speech that ends, or makes way for another, fades; not where the card around it does so. */
  fadesOut?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** What Nok says, typed into a bubble that has its final size from the start. */
export function NokSpeechBubble(props: NokSpeechBubbleProps) {
  const { speech, onTalkingChange, onDone, tail = 'down', bare = false, fadesOut = true, style } = props;
  const { typed, rest } = useTypedText(speech, { onTalkingChange, onDone });
  const isReduced = useReducedMotion();
  if (!speech) return null;
  return (
    <Animated.View
      key={speech.key}
      entering={isReduced ? undefined : FadeIn.duration(160)}
      exiting={isReduced || !fadesOut ? undefined : FadeOut.duration(200)}
      style={[bare ? null : styles.frame, style]}
      accessible
      accessibilityLabel={speech.text}
      accessibilityLiveRegion="polite"
    >
      <AppText className="text-[15px] font-medium leading-6" style={[scriptCenterTextStyle(speech.text), styles.text]}>
        {typed}
        <Text style={styles.untyped}>{rest}</Text>
      </AppText>
      {!bare && tail !== 'none' && <BubbleTail side={tail} color={NOK_BUBBLE_BG} />}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  frame: {
    alignSelf: 'center',
    maxWidth: 290,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderRadius: 20,
    backgroundColor: NOK_BUBBLE_BG,
    boxShadow: '0px 6px 18px rgba(4, 10, 22, 0.24)',
  },
  text: { color: NOK_BUBBLE_TEXT },
  // The text still to come takes its place from the start.
  untyped: { color: 'transparent' },
});
