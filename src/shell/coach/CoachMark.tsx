import { useState, useEffect, useRef } from 'react';
import { useWindowDimensions } from 'react-native';
import Animated, {
  FadeInDown,
  FadeOut,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import type { PlayerChrome } from '../theme/playerChrome';
import { CoachBubble } from './CoachBubble';
import { placeCaption, type AnchorRect, type CaptionPlacement } from './placeCaption';

interface CoachMarkProps {
  visible: boolean;
  label: string;
  themeColors: PlayerChrome;
  /** Where the caption stands without a target. */
  placement?: CaptionPlacement;
  /** The target, in coordinates of the screen that holds the mark. */
  anchorRect?: AnchorRect | null;
  /** Another number shakes the caption. */
  nudgeToken?: number;
}

/** A caption over the screen that holds it; touches go through. */
export function CoachMark({
  visible,
  label,
  themeColors,
  placement = 'aboveSubtitles',
  anchorRect = null,
  nudgeToken = 0,
}: CoachMarkProps) {
  const window = useWindowDimensions();
  const [ownHeight, setOwnHeight] = useState<number | null>(null);
  const nudge = useNudge(visible, nudgeToken);
  if (!visible) return null;
  return (
    <Animated.View
      entering={FadeInDown.duration(260)}
      exiting={FadeOut.duration(180)}
      onLayout={({ nativeEvent }) => setOwnHeight(nativeEvent.layout.height)}
      pointerEvents="none" // a class is lost in a browser when the parent lets touches through
      className="absolute inset-0"
    >
      <Animated.View
        accessibilityLiveRegion="polite"
        className="absolute inset-x-3 items-center"
        style={[placeCaption(ownHeight ?? window.height, anchorRect, placement), nudge]}
      >
        <CoachBubble
          caption={label}
          themeColors={themeColors}
          border={{ borderWidth: 1, borderColor: themeColors.sheetBorder }}
        />
      </Animated.View>
    </Animated.View>
  );
}

/** Shakes what is on screen whenever the token is another one than last time; a change while hidden waits. */
function useNudge(isVisible: boolean, token: number) {
  const shift = useSharedValue(0);
  const scale = useSharedValue(1);
  const reactedTo = useRef(token);

  useEffect(() => {
    if (!isVisible || token === reactedTo.current) return;
    reactedTo.current = token;
    shift.set(withSequence(step(-6, 45), step(6, 45), step(-4, 40), step(4, 40), step(0, 40)));
    scale.set(withSequence(step(1.04, 90), step(1, 140)));
  }, [isVisible, token, shift, scale]);

  return useAnimatedStyle(() => ({ transform: [{ translateX: shift.get() }, { scale: scale.get() }] }));
}

const step = (value: number, duration: number) => withTiming(value, { duration });
