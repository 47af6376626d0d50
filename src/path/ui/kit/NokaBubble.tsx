/*
 * Draws a speech bubble with an optional title and a triangular tail, and lets it fade and rise
 * into place. The exported bubble wraps the inner one under a key made of title and text, so a
 * change of either mounts a new bubble and the entrance plays again. The tail's side is settled
 * first from the reading direction, then picks both the triangle's points and its place on the
 * edge. The triangle is exported too, for callers that place a tail themselves.
 */
import { useEffect } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import Svg, { Polygon } from 'react-native-svg';
import { scriptCenterTextStyle, scriptContentTextStyle } from '@/core/text/textStyles';
import { useReducedMotion } from '@/platform/reducedMotion';
import { useAppRtl } from '@/shell/direction/useAppRtl';
import { AppText } from '@/shell/kit/AppText';
import { usePathTheme } from '@/shell/theme/pathTheme';

type TailSide = 'left' | 'right' | 'top' | 'bottom';

interface NokaBubbleProps {
  text: string;
  title?: string;
  /** Where the bubble points. Start and end follow the interface's direction. */
  tail?: TailSide | 'start' | 'end' | 'none';
  centered?: boolean;
  /** Width and place. */
  style?: StyleProp<ViewStyle>;
}

/** What Nok says on the path, in a bubble that comes in anew with each text. */
export const NokaBubble = (props: NokaBubbleProps) => <Bubble key={`${props.title ?? ''}|${props.text}`} {...props} />;

function Bubble({ text, title, tail = 'start', centered = false, style }: NokaBubbleProps) {
  const isRtl = useAppRtl();
  const entranceStyle = useEntrance();
  const { bubbleBg, bubbleEdge, onBubble } = usePathTheme();
  // Called with the title and the text separately, so each gets a style that suits its own
  // content.
  const place = centered ? scriptCenterTextStyle : scriptContentTextStyle;
  const side = physicalSide(tail, isRtl);
  return (
    <Animated.View
      style={[
        styles.bubble,
        { backgroundColor: bubbleBg, boxShadow: `0px 4px 0px ${bubbleEdge}` },
        style,
        entranceStyle,
      ]}
    >
      {title ? (
        <AppText className="text-[16px] font-extrabold" style={[place(title), { color: onBubble }]}>
          {title}
        </AppText>
      ) : null}
      <AppText className="text-[14px] font-semibold leading-6" style={[place(text), { color: onBubble }]}>
        {text}
      </AppText>
      {side && (
        <View style={[styles.tail, styles[side]]}>
          <BubbleTriangle side={side} color={bubbleBg} />
        </View>
      )}
    </Animated.View>
  );
}

interface BubbleTriangleProps {
  side: TailSide;
  color: string;
  /** From the edge to the tip. */
  length?: number;
}

/** The triangle that joins a bubble to the one who speaks. */
export function BubbleTriangle({ side, color, length = LENGTH }: BubbleTriangleProps) {
  // Upright tails are 22 wide and `length` high; sideways ones are `length` wide and 20 high. For
  // `left` at length 14 the points are 14,0 14,20 0,10: the base lies along the bubble and the tip
  // is halfway down.
  const isUpright = side === 'top' || side === 'bottom';
  const [width, height] = isUpright ? [22, length] : [length, 20];
  const points = {
    left: `${width},0 ${width},${height} 0,${height / 2}`,
    right: `0,0 0,${height} ${width},${height / 2}`,
    top: `0,${height} ${width},${height} ${width / 2},0`,
    bottom: `0,0 ${width},0 ${width / 2},${height}`,
  }[side];
  return (
    <Svg width={width} height={height}>
      <Polygon points={points} fill={color} />
    </Svg>
  );
}

/**
 * Turns `start` and `end` into real sides: `start` is left, but right in a right-to-left
 * interface. Real sides pass through unchanged in both directions, and null means that no tail is
 * drawn.
 */
function physicalSide(tail: NonNullable<NokaBubbleProps['tail']>, isRtl: boolean): TailSide | null {
  if (tail === 'none') return null;
  if (tail === 'start') return isRtl ? 'right' : 'left';
  if (tail === 'end') return isRtl ? 'left' : 'right';
  return tail;
}

const ENTRANCE = { duration: 260, easing: Easing.out(Easing.cubic) };

/**
 * The returned style comes last in the bubble's list, so its opacity and transform win over those
 * in the caller's `style`.
 */
function useEntrance() {
  const isReduced = useReducedMotion();
  // With reduced motion it begins at 1, the value the timing below heads for, so nothing visibly
  // moves.
  const progress = useSharedValue(isReduced ? 1 : 0);
  useEffect(() => progress.set(withTiming(1, ENTRANCE)), [progress]);
  // At progress 0 the bubble is clear, 8 low and at scale 0.97; at 0.5 it is 4 low and at 0.985;
  // at 1 it rests in place.
  return useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{ translateY: (1 - progress.get()) * 8 }, { scale: 0.97 + 0.03 * progress.get() }],
  }));
}

/**
 * With 14, `OUTSIDE` comes to -12: the tail's box sticks out by 12 and its last 2 lie over the
 * bubble.
 */
const LENGTH = 14;
// The tail laps over the bubble, so that no seam shows.
const OUTSIDE = 2 - LENGTH;

const styles = StyleSheet.create({
  bubble: { gap: 2, paddingHorizontal: 16, paddingVertical: 12, borderRadius: 20 },
  tail: { position: 'absolute', pointerEvents: 'none' },
  left: { left: OUTSIDE, top: 18 },
  right: { right: OUTSIDE, top: 18 },
  top: { top: OUTSIDE, left: 0, right: 0, alignItems: 'center' },
  bottom: { bottom: OUTSIDE, left: 0, right: 0, alignItems: 'center' },
});
