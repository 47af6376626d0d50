/*
 * Lays dimmed panes over the screen that swallow touches and report them, leaving one padded place
 * open. The hole is first checked for size, then watched by useIsStale, and only then cut out by
 * panesAround. A guard that requires a hole renders nothing when it has none or an old one, while
 * one that does not require it covers the whole screen instead.
 */
import { useEffect, useState } from 'react';
import { Pressable, View, type ViewStyle } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { logger } from '@/core/logger';
import type { AnchorRect } from '@/shell/coach/placeCaption';

const MARGIN = 8;
const STALE_AFTER_MS = 800;

interface OnboardingFocusGuardProps {
  active: boolean;
  /** What can still be touched, in coordinates of the view that holds the guard. */
  hole: AnchorRect | null;
  /** Then the guard gives way when the hole is missing, or is not told anew within 800 ms. */
  requireHole?: boolean;
  dimOpacity?: number;
  onBlockedPress?: () => void;
}

/** Dims the screen and keeps touches from all but one place of it. */
export function OnboardingFocusGuard({
  active,
  hole,
  requireHole = false,
  dimOpacity = 0.6,
  onBlockedPress,
}: OnboardingFocusGuardProps) {
  // A place without width or height counts as missing.
  const usable = hole && hole.width > 0 && hole.height > 0 ? hole : null;
  const isStale = useIsStale(active && requireHole, usable);
  if (!active || (requireHole && (isStale || !usable))) return null;
  const dim = { backgroundColor: `rgba(0, 0, 0, ${dimOpacity})` };
  const panes = usable ? panesAround(usable) : [{ top: 0, left: 0, right: 0, bottom: 0 }];
  // The box-none container and the untouchable outline let a press in the gap reach the view
  // below. The fixed direction keeps left and right from being swapped, as the hole is measured
  // from the left.
  return (
    <Animated.View
      entering={FadeIn.duration(180)}
      exiting={FadeOut.duration(140)}
      pointerEvents="box-none"
      className="absolute inset-0"
      style={{ direction: 'ltr' }}
    >
      {panes.map((pane, index) => (
        <Pressable
          key={index}
          testID="guard-pane"
          aria-hidden
          focusable={false}
          onPress={onBlockedPress}
          className="absolute cursor-auto"
          style={[pane, dim]}
        />
      ))}
      {usable && (
        <View pointerEvents="none" className="absolute max-w-full rounded-xl" style={[padded(usable), OUTLINE]} />
      )}
    </Animated.View>
  );
}

const OUTLINE: ViewStyle = {
  borderWidth: 2,
  borderColor: 'rgba(201, 169, 98, 0.95)',
  boxShadow: '0px 0px 10px rgba(201, 169, 98, 0.35)',
};

/**
 * The edges stop at 0 but the size keeps both margins: x 3 and width 50 give left 0 and width 66.
 */
function padded({ x, y, width, height }: AnchorRect) {
  return {
    left: Math.max(0, x - MARGIN),
    top: Math.max(0, y - MARGIN),
    width: width + 2 * MARGIN,
    height: height + 2 * MARGIN,
  };
}

/**
 * The panes meet without overlapping, so the dim is nowhere doubled. A hole at x 100, y 200, 80 by
 * 30, leaves 92 to 188 across and 192 to 238 down.
 */
function panesAround(hole: AnchorRect): ViewStyle[] {
  const { left, top, width, height } = padded(hole);
  return [
    { top: 0, left: 0, right: 0, height: top },
    { top: top + height, left: 0, right: 0, bottom: 0 },
    { top, left: 0, width: left, height },
    { top, left: left + width, right: 0, height },
  ];
}

/** A learner is never locked in around a place that may have gone. */
function useIsStale(isRequired: boolean, hole: AnchorRect | null): boolean {
  // Remembers which hole ran out of time. Comparing by identity makes a new object fresh at once,
  // without a reset.
  const [staleHole, setStaleHole] = useState<AnchorRect | null>(null);
  useEffect(() => {
    if (!isRequired) return undefined;
    const timer = setTimeout(() => {
      logger.warn('onboarding', `focus guard hole ${hole ? 'went stale' : 'stale'}; failing open`);
      setStaleHole(hole);
    }, STALE_AFTER_MS);
    // A new hole object clears the old timer, so the time counts from the latest one.
    return () => clearTimeout(timer);
  }, [isRequired, hole]);
  return isRequired && staleHole === hole;
}
