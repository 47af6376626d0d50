/*
 * Lays out Nok at one edge of the row with a speech bubble beside him, and moves both by the
 * values usePeekMotion hands out. The phase decides what can be touched and which mood he has,
 * while the shared values drive the slide, the bubble's growth and the fade without a new render.
 * The bubble gets its speech only after the first arrival, and reports back whether it is talking,
 * which moves his mouth and his eyes. Leaving ends in onGone, which usePeekMotion calls.
 */
import X from 'lucide-react-native/icons/x';
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { scriptUiTextStyle } from '@/core/text/textStyles';
import { AppText } from '@/shell/kit/AppText';
import { haptics } from '@/shell/kit/haptics';
import { nokaPalette } from '@/shell/theme/nokaPalette';
import { nokBox } from '../model/nokCrops';
import type { NokHandle } from '../model/nokMood';
import { peekGeometry, type PeekSide } from '../model/peekGeometry';
import { BubbleTail } from './BubbleTail';
import { Nok } from './Nok';
import type { NokPeekProps } from './NokPeek';
import { NOK_BUBBLE_BG, NOK_BUBBLE_TEXT, NokSpeechBubble } from './NokSpeechBubble';
import { usePeekMotion } from './usePeekMotion';

/**
 * Here the side is required, so the scene has no default of its own to choose; onGone takes the
 * place of onHidden.
 */
interface PeekSceneProps extends Omit<NokPeekProps, 'side' | 'onHidden'> {
  side: PeekSide;
  onGone(): void;
}

/** One showing of a peek, from his entrance until he has gone. */
export function PeekScene(props: PeekSceneProps) {
  const { visible, message, button, side, onClose, onGone, mood = 'happy', paused = false, size = 160, style } = props;
  const { t } = useTranslation();
  const nok = useRef<NokHandle>(null);
  // Set by the bubble and read by Nok, so he talks exactly as long as the bubble says it is
  // typing.
  const [isTalking, setTalking] = useState(false);
  const geometry = peekGeometry(size);
  // The arrival count is part of the speech key below: the same message after a second arrival
  // gets a new key, and so counts as a new speech.
  const { phase, arrivals, isPeeking, offset, bubble, opacity, onReady } = usePeekMotion(visible, geometry, onGone);
  // He speaks when he has arrived, and again for each new message.
  const speech = arrivals > 0 ? { key: `peek-${arrivals}-${message}`, text: message } : null;

  // Until he has arrived, and again while he leaves, neither he nor the card takes touches, so a
  // moving button cannot be pressed by accident.
  const isHere = phase === 'here';
  // Turns a distance beyond the edge into a direction on the screen: an offset of 40 becomes -40
  // on the left and 40 on the right. The look while talking uses the opposite sign, 0.6 on the
  // left, so his eyes go towards the bubble.
  const outwards = side === 'left' ? -1 : 1;
  const fade = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  const slide = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() * outwards }] }));
  // The growth overshoots 1 on its way in, so the opacity is capped while the scale may follow. At
  // 0.5 the card is half visible, 5 points towards him and at scale 0.93.
  const grow = useAnimatedStyle(() => ({
    opacity: Math.min(1, bubble.get()),
    transform: [{ translateX: (1 - bubble.get()) * 10 * outwards }, { scale: 0.86 + 0.14 * bubble.get() }],
  }));
  const isLeft = side === 'left';
  const { mascotInset, farInset } = geometry;

  // The direction is fixed because the sides are physical ones: in a right-to-left layout a plain
  // row would be mirrored and the card would land on the wrong side. He is positioned absolutely
  // and adds no height, so the row reserves his height and the inset on his side.
  return (
    <Animated.View
      pointerEvents="box-none" // in the style of an animated view, a browser does not know this value
      style={[
        styles.row,
        { direction: 'ltr', minHeight: nokBox('body', size).height, flexDirection: isLeft ? 'row' : 'row-reverse' },
        isLeft
          ? { paddingLeft: mascotInset, paddingRight: farInset }
          : { paddingLeft: farInset, paddingRight: mascotInset },
        fade,
        style,
      ]}
    >
      <Animated.View
        pointerEvents={isHere ? 'auto' : 'none'}
        style={[styles.mascot, isLeft ? styles.atLeft : styles.atRight, slide]}
      >
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('path.nok.a11y')}
          accessibilityHint={t('path.nok.tapHint')}
          onPress={() => nok.current?.pet()}
        >
          <Nok
            ref={nok}
            view="body"
            size={size}
            peek={isPeeking ? side : 'off'}
            mood={phase === 'in' ? 'idle' : mood}
            talking={isTalking}
            lookX={isTalking ? -0.6 * outwards : 0}
            paused={paused}
            onReady={onReady}
          />
        </Pressable>
      </Animated.View>
      <Animated.View
        pointerEvents={isHere ? 'auto' : 'none'}
        style={[styles.card, { transformOrigin: isLeft ? 'left center' : 'right center' }, grow]}
      >
        <NokSpeechBubble
          bare
          speech={speech}
          onTalkingChange={setTalking}
          fadesOut={phase !== 'out'}
          style={onClose && styles.besideClose}
        />
        {button && (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={button.label}
            onPressIn={haptics.tap}
            onPress={() => {
              // The action runs before the close, so it is called while the peek is still open.
              button.onPress();
              onClose?.();
            }}
            style={({ pressed }) => [styles.action, pressed && styles.pressed]}
          >
            <AppText
              numberOfLines={1}
              className="text-sm font-bold"
              style={[styles.label, scriptUiTextStyle(button.label)]}
            >
              {button.label}
            </AppText>
          </Pressable>
        )}
        {onClose && (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={t('path.close')}
            hitSlop={10}
            onPressIn={haptics.tap}
            onPress={onClose}
            style={({ pressed }) => [styles.close, isLeft ? { right: 6 } : { left: 6 }, pressed && styles.pressed]}
          >
            <X size={14} strokeWidth={2.5} color={NOK_BUBBLE_TEXT} />
          </Pressable>
        )}
        <BubbleTail side={side} color={NOK_BUBBLE_BG} />
      </Animated.View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: { width: '100%', alignItems: 'center' },
  mascot: { position: 'absolute', top: 0, bottom: 0, justifyContent: 'center' },
  atLeft: { left: 0 },
  atRight: { right: 0 },
  card: {
    flexShrink: 1,
    minWidth: 168,
    maxWidth: 276,
    padding: 14,
    gap: 12,
    borderRadius: 20,
    backgroundColor: NOK_BUBBLE_BG,
    boxShadow: '0px 10px 28px rgba(4, 10, 22, 0.32)',
  },
  besideClose: { marginHorizontal: 18 },
  action: {
    alignItems: 'center',
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderRadius: 14,
    backgroundColor: nokaPalette.shared.primary,
  },
  label: { color: nokaPalette.shared.midnightBase },
  close: {
    position: 'absolute',
    top: 6,
    width: 24,
    height: 24,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(26, 36, 64, 0.08)',
  },
  pressed: { opacity: 0.8 },
});
