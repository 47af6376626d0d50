import { BlurView } from 'expo-blur';
import { useEffect, useState, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Modal, Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Gesture, GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';
import { DirectionView } from '../direction/DirectionView';
import type { PlayerChrome } from '../theme/playerChrome';

const SLIDE_IN = { duration: 260, easing: Easing.out(Easing.cubic) };
const SLIDE_OUT = { duration: 220, easing: Easing.in(Easing.cubic) };
const SNAP_BACK = { duration: 220, easing: Easing.out(Easing.cubic) };
const DISMISS_DRAG_RATIO = 0.22;
const DISMISS_VELOCITY_X = 700;

interface SideDrawerProps {
  open: boolean;
  /** The learner asks to close; the drawer goes when the owner clears `open`. */
  onClose: () => void;
  themeColors: PlayerChrome;
  children?: ReactNode;
  /** Drawn above the drawer, over the whole window: a dialog that its content raises. */
  overlayContent?: ReactNode;
}

/**
 * A panel at the right edge of a window that is wider than tall, over a dimmed picture. Keep it in the tree and switch
 * `open`: it stays until it has slid out.
 */
export function SideDrawer({ open, onClose, themeColors, children, overlayContent }: SideDrawerProps) {
  const { t } = useTranslation();
  const insets = useSafeAreaInsets();
  // Its content keeps its width beside the phone's own buttons or a notch.
  const width = getDrawerWidth(useWindowDimensions().width) + insets.right;
  const translateX = useSharedValue(width);
  const panStartX = useSharedValue(0);
  const [isMounted, setMounted] = useState(open);
  if (open && !isMounted) setMounted(true);

  const drag = Gesture.Pan()
    .activeOffsetX(16)
    .failOffsetY([-40, 40])
    .onStart(() => {
      cancelAnimation(translateX);
      panStartX.value = translateX.value;
    })
    .onUpdate(({ translationX }) => {
      translateX.value = Math.min(Math.max(panStartX.value + translationX, 0), width);
    })
    .onEnd(({ velocityX }) => {
      if (isDrawerPulledAway(translateX.value, width, velocityX)) scheduleOnRN(onClose);
      else translateX.value = withTiming(0, SNAP_BACK);
    });

  useEffect(() => {
    if (!isMounted) return undefined;
    if (!open) {
      translateX.value = withTiming(width, SLIDE_OUT, (isFinished) => {
        if (isFinished) scheduleOnRN(setMounted, false);
      });
      return undefined;
    }
    translateX.value = width;
    const frame = requestAnimationFrame(() => {
      translateX.value = withTiming(0, SLIDE_IN);
    });
    return () => cancelAnimationFrame(frame);
  }, [isMounted, open, translateX, width]);

  const slide = useAnimatedStyle(() => ({ transform: [{ translateX: translateX.value }] }));
  if (!isMounted) return null;
  return (
    <Modal transparent animationType="none" statusBarTranslucent navigationBarTranslucent onRequestClose={onClose}>
      <GestureHandlerRootView style={styles.window}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('path.close')}
          onPress={onClose}
          style={[StyleSheet.absoluteFill, { backgroundColor: themeColors.landscapeDrawerScrim }]}
        />
        <Animated.View
          accessibilityViewIsModal
          style={[styles.panel, { width, borderColor: themeColors.landscapeDrawerBorder }, slide]}
        >
          <BlurView intensity={55} tint={themeColors.blurTint} style={StyleSheet.absoluteFill} />
          <View
            style={[StyleSheet.absoluteFill, styles.surface, { backgroundColor: themeColors.landscapeDrawerSurface }]}
          />
          <View style={[styles.row, { paddingTop: Math.max(insets.top, 0) + 6, paddingRight: insets.right }]}>
            <GestureDetector gesture={drag}>
              <View style={styles.dragStrip} />
            </GestureDetector>
            <View style={styles.content}>
              <DirectionView>{children}</DirectionView>
            </View>
          </View>
        </Animated.View>
        {overlayContent}
      </GestureHandlerRootView>
    </Modal>
  );
}

/** About a third of the window, but neither too narrow to read nor wider than a phone. */
export const getDrawerWidth = (windowWidth: number): number =>
  Math.min(Math.max(Math.round(0.35 * windowWidth), 280), 400);

/** Whether a drag that ends here, this fast to the right, asks to close the drawer. */
export function isDrawerPulledAway(offset: number, width: number, velocity: number): boolean {
  'worklet';
  return offset > DISMISS_DRAG_RATIO * width || velocity > DISMISS_VELOCITY_X;
}

const styles = StyleSheet.create({
  window: { flex: 1 },
  panel: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    right: 0,
    borderLeftWidth: 1,
    borderTopLeftRadius: 24,
    borderBottomLeftRadius: 24,
    overflow: 'hidden',
  },
  surface: { pointerEvents: 'none' },
  row: { flex: 1, flexDirection: 'row' },
  dragStrip: { width: 20 },
  content: { flex: 1, minWidth: 0 },
});
