import { useEffect, type ReactNode, type Ref } from 'react';
import type { LayoutChangeEvent, StyleProp, View, ViewStyle } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { tapGesture, tappedByEar } from '@/platform/tapGesture';

/** A finger may miss a word by this much. */
export const SUBTITLE_TOKEN_HIT_SLOP = { top: 10, left: 8, right: 8, bottom: 10 };
const MEASURE_AFTER_MS = 150;

interface SubtitleGestureTokenProps {
  ref?: Ref<View>;
  onPress: () => void;
  onLayout?: (event: LayoutChangeEvent) => void;
  /** Called once, when the token has come to rest in its place. */
  onRequestMeasure?: () => void;
  hitSlop?: typeof SUBTITLE_TOKEN_HIT_SLOP;
  style?: StyleProp<ViewStyle>;
  className?: string;
  children?: ReactNode;
}

/** A word of a line that can be tapped, also a little beside it. A finger that drags on across the line is no tap. */
export function SubtitleGestureToken({
  ref,
  onPress,
  onLayout,
  onRequestMeasure,
  hitSlop = SUBTITLE_TOKEN_HIT_SLOP,
  style,
  className,
  children,
}: SubtitleGestureTokenProps) {
  useEffect(() => {
    if (!onRequestMeasure) return undefined;
    const timer = setTimeout(onRequestMeasure, MEASURE_AFTER_MS);
    return () => clearTimeout(timer);
  }, [onRequestMeasure]);

  return (
    <GestureDetector gesture={tapGesture(onPress).hitSlop(hitSlop)} touchAction="pan-y">
      {/* A view of its own on the phone too: it is measured. */}
      <Animated.View
        ref={ref}
        collapsable={false}
        {...tappedByEar(onPress)}
        onLayout={onLayout}
        style={style}
        className={className}
      >
        {children}
      </Animated.View>
    </GestureDetector>
  );
}
