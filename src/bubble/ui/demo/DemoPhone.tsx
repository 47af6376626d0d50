/*
 * Draws the phone of a demonstration: a picture with a progress line on top, grey bars for the
 * page below, then what the caller lays over it, the finger and the frame. The moving values come
 * from useDemo as shared values and are read in animated styles, so motion needs no new render.
 * The order of the children is the order of the layers, which is why the finger comes after them
 * and the frame last. A touch anywhere on the phone first ends the self-playing through takeOver
 * and then goes on to what was touched.
 */
import Hand from 'lucide-react-native/icons/hand';
import Pause from 'lucide-react-native/icons/pause';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { AppText } from '@/shell/kit/AppText';
import { DirectionView } from '@/shell/direction/DirectionView';
import { DemoScene, type SceneName } from './DemoScene';
import { demoSizes, type Demo } from './useDemo';

export const DEMO_COLORS = {
  navy: '#0A1628',
  gold: '#C9A962',
  champagne: '#F1E3BF',
  green: '#2ED573',
};
/**
 * The lengths serve as React keys too, so no two may be equal. Asking for more than four bars
 * still draws four.
 */
const BARS = ['72%', '46%', '88%', '60%'] as const;

interface DemoPhoneProps {
  demo: Demo;
  width: number;
  /**
   * Picks the drawn picture; the names come from the keys of the scenes' table.
   */
  scene: SceneName;
  isVideoRunning: boolean;
  /** Bars that stand for the page under the video. */
  bars: number;
  /**
   * Read aloud for the whole phone, which is one accessible element.
   */
  label: string;
  /** Over the video's picture. */
  onVideo?: ReactNode;
  /** Everything over the page: from back to front. */
  children: ReactNode;
}

/** A drawn phone that plays a video. It reads from left to right in every language, as phones do in pictures. */
export function DemoPhone({ demo, width, scene, isVideoRunning, bars, label, onVideo, children }: DemoPhoneProps) {
  // For a width of 320 the phone is 358 high, and the video takes the upper 180.
  const { height, video } = demoSizes(width);
  const { drift, played, finger, takeOver } = demo;
  // Centres the drift around zero: at a width of 320, drift 0 moves the picture 19.2 to the left,
  // 0.5 leaves it in place and 1 moves it 19.2 to the right.
  const sceneStyle = useAnimatedStyle(() => ({
    transform: [{ translateX: (drift.get() - 0.5) * width * 0.12 }],
  }));
  // The red line is as wide as the phone and is pushed out to the left by the part not yet played.
  // With played at 0.25 and a width of 320 it moves by -240, so that 80 remain in sight; the
  // video's hidden overflow cuts off the rest.
  const playedStyle = useAnimatedStyle(() => ({ transform: [{ translateX: (played.get() - 1) * width }] }));
  // The finger's x and y count from the phone's upper left corner, because its style pins it to
  // left 0 and top 0. Places handed to the script must be in those coordinates as well.
  const fingerStyle = useAnimatedStyle(() => ({
    opacity: finger.opacity.get(),
    transform: [{ translateX: finger.x.get() }, { translateY: finger.y.get() }, { scale: finger.scale.get() }],
  }));
  return (
    <DirectionView rtl={false}>
      <View
        accessible
        accessibilityLabel={label}
        onStartShouldSetResponderCapture={() => {
          // Runs in the capture phase, before a button inside can claim the touch. Returning false
          // leaves the touch to that button; returning true would keep it here, and no press
          // inside the phone would work.
          takeOver();
          return false;
        }}
        style={[styles.phone, { width, height }]}
      >
        <View style={{ height: video, overflow: 'hidden' }}>
          <DemoScene name={scene} width={width} height={video} shift={sceneStyle} />
          <View style={styles.track}>
            <Animated.View style={[styles.played, playedStyle]} />
          </View>
          {!isVideoRunning && (
            <View style={styles.pause}>
              <View style={styles.pauseDisc}>
                <Pause size={22} color="#FFFFFF" fill="#FFFFFF" />
              </View>
            </View>
          )}
          {onVideo}
        </View>
        <View style={styles.page}>
          {BARS.slice(0, bars).map((length) => (
            <View key={length} style={[styles.bar, { width: length }]} />
          ))}
        </View>
        {children}
        <Animated.View style={[styles.finger, fingerStyle]}>
          <Hand size={26} color="#FFFFFF" fill="rgba(255, 255, 255, 0.25)" />
        </Animated.View>
        <View style={styles.frame} />
      </View>
    </DirectionView>
  );
}

/** What to do next, at the top of the phone. */
export const DemoHint = ({ text }: { text: string }) => (
  <View style={styles.hintRow}>
    <View style={styles.hint}>
      <AppText maxFontSizeMultiplier={1} className="text-xs font-semibold" style={{ color: DEMO_COLORS.champagne }}>
        {text}
      </AppText>
    </View>
  </View>
);

const styles = StyleSheet.create({
  phone: {
    alignSelf: 'center',
    overflow: 'hidden',
    borderRadius: 26,
    backgroundColor: DEMO_COLORS.navy,
    userSelect: 'none',
  },
  // Over everything, so that nothing on the screen shows through the phone's corners.
  frame: {
    position: 'absolute',
    inset: 0,
    borderWidth: 4,
    borderRadius: 26,
    borderColor: '#1B2A42',
    pointerEvents: 'none',
  },
  track: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: 3,
    backgroundColor: 'rgba(255, 255, 255, 0.25)',
  },
  played: { height: 3, backgroundColor: '#FF0000' },
  pause: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  pauseDisc: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.45)',
  },
  page: { gap: 12, paddingHorizontal: 18, paddingTop: 20 },
  bar: { height: 10, borderRadius: 5, backgroundColor: 'rgba(255, 255, 255, 0.09)' },
  finger: { position: 'absolute', left: 0, top: 0, pointerEvents: 'none' },
  hintRow: { position: 'absolute', top: 10, left: 0, right: 0, alignItems: 'center', pointerEvents: 'none' },
  hint: {
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(201, 169, 98, 0.45)',
    paddingHorizontal: 12,
    paddingVertical: 4,
    backgroundColor: 'rgba(10, 22, 40, 0.86)',
  },
});
