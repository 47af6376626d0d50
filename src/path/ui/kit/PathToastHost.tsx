/*
 * Shows one toast at a time in a banner that slides in from above, and takes it away after a
 * while, on a press or when asked to. The current toast is state, the banner's place and opacity
 * follow one shared value, and a single timer ends the stay. Showing clears the old timer before
 * it starts its own; hiding first moves the banner out and then drops the toast. The card draws
 * the message and reports presses back.
 */
import Check from 'lucide-react-native/icons/check';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import X from 'lucide-react-native/icons/x';
import { useEffect, useImperativeHandle, useRef, useState, type Ref } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withSpring, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';
import { useReducedMotion } from '@/platform/reducedMotion';
import { AppText } from '@/shell/kit/AppText';
import { playHaptic } from '@/shell/kit/haptics';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';

interface PathToast {
  tone: 'success' | 'error' | 'warning';
  title: string;
  body?: string;
  action?: { label: string; onPress(): void };
}

export interface PathToastHandle {
  show(toast: PathToast): void;
  hide(): void;
}

/**
 * The colour is a key of the theme, looked up when the card is drawn; as const keeps the keys
 * literal, so that the lookup is typed. Errors and warnings share a haptic but differ in colour
 * and icon.
 */
const TONES = {
  success: { color: 'success', Icon: Check, haptic: 'success' },
  error: { color: 'danger', Icon: X, haptic: 'warning' },
  warning: { color: 'gold', Icon: TriangleAlert, haptic: 'warning' },
} as const;

/**
 * Counted from the call to show, so the time in which the banner enters is part of it.
 */
const SHOWN_MS = 2600;
const SHOWN_WITH_ACTION_MS = 4200;
const ENTER = { damping: 18, stiffness: 260, mass: 0.7 };
const LEAVE = { duration: 180, easing: Easing.in(Easing.quad) };

interface PathToastHostProps {
  /** From the safe area's top to the banner. */
  topOffset?: number;
  ref?: Ref<PathToastHandle>;
}

/** Short messages over a path screen, one at a time; the screen shows them through the handle. */
export function PathToastHost({ topOffset = 56, ref }: PathToastHostProps) {
  const { top } = useSafeAreaInsets();
  const isReduced = useReducedMotion();
  const [toast, setToast] = useState<PathToast | null>(null);
  // 0 is hidden and 24 above its place, 1 is fully shown; at 0.5 the banner is half opaque and 12
  // too high.
  const progress = useSharedValue(0);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const bannerStyle = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{ translateY: (1 - progress.get()) * -24 }],
  }));
  // A timer that outlived the host would call hide on a component that is gone.
  useEffect(() => () => clearTimeout(timer.current), []);

  const remove = () => setToast(null);
  // Also runs when the timer fires, where clearing it does nothing. Under reduced motion the toast
  // goes at once; otherwise it stays mounted until the banner has left, or there would be nothing
  // to animate.
  const hide = () => {
    clearTimeout(timer.current);
    if (isReduced) {
      progress.set(0);
      remove();
      return;
    }
    progress.set(
      withTiming(0, LEAVE, (isComplete) => {
        // One that a new toast cut short has nothing left to remove.
        if (isComplete) scheduleOnRN(remove);
      }),
    );
  };
  // A toast that replaces another needs its own full time, so the old timer goes first. The new
  // animation also cancels one that is leaving, whose callback then gets false and does not remove
  // the new toast. The banner goes on from where it is: if it is fully shown, just its content
  // changes.
  const show = (next: PathToast) => {
    clearTimeout(timer.current);
    setToast(next);
    playHaptic(TONES[next.tone].haptic);
    progress.set(isReduced ? 1 : withSpring(1, ENTER));
    timer.current = setTimeout(hide, next.action ? SHOWN_WITH_ACTION_MS : SHOWN_MS);
  };
  // Without a dependency list the handle is renewed after each render, so its methods use the
  // current motion setting.
  useImperativeHandle(ref, () => ({ show, hide }));

  // Has to come after the hooks, which must run in every render. The host stays mounted without a
  // toast, so its handle keeps working.
  if (!toast) return null;
  return (
    <View accessibilityLiveRegion="polite" style={[styles.host, { top: top + topOffset }]}>
      <Animated.View style={bannerStyle}>
        <ToastCard toast={toast} onHide={hide} />
      </Animated.View>
    </View>
  );
}

function ToastCard({ toast, onHide }: { toast: PathToast; onHide: () => void }) {
  const theme = useGrammarItemTheme();
  const { color, Icon } = TONES[toast.tone];
  // Has to be a six-digit hex colour, since the disc behind the icon appends two digits for alpha:
  // 29 is 41 of 255, about 16 % opaque.
  const accent = theme[color];
  const { title, body, action } = toast;
  return (
    <View style={[styles.card, { borderColor: theme.border, backgroundColor: theme.surfaceElevated }]}>
      <Pressable accessibilityRole="button" accessibilityLabel={title} onPress={onHide} style={styles.message}>
        <View style={[styles.strip, { backgroundColor: accent }]} />
        <View style={[styles.disc, { backgroundColor: `${accent}29` }]}>
          <Icon size={15} strokeWidth={2.6} color={accent} />
        </View>
        <View style={styles.texts}>
          <AppText numberOfLines={2} className="text-[13px] font-bold" style={{ color: theme.textPrimary }}>
            {title}
          </AppText>
          {body ? (
            <AppText numberOfLines={2} className="text-[11.5px]" style={{ color: theme.textMuted }}>
              {body}
            </AppText>
          ) : null}
        </View>
      </Pressable>
      {action && (
        <Pressable
          accessibilityRole="button"
          hitSlop={8}
          onPress={() => {
            // Hiding comes first so that an action may show a toast of its own. In the other
            // order, hide would clear the new toast's timer and take it away.
            onHide();
            action.onPress();
          }}
          style={styles.action}
        >
          <AppText className="text-[12.5px] font-bold" style={{ color: theme.gold }}>
            {action.label}
          </AppText>
        </Pressable>
      )}
    </View>
  );
}

/**
 * The host lets touches through beside the card, so the screen below stays usable. The strip is
 * placed by start, not left, and so changes sides in a right-to-left layout.
 */
const styles = StyleSheet.create({
  host: { position: 'absolute', left: 12, right: 12, zIndex: 50, pointerEvents: 'box-none' },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderRadius: 16,
    boxShadow: '0px 10px 24px rgba(0, 0, 0, 0.4)',
  },
  message: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 11,
    paddingHorizontal: 13,
    paddingVertical: 12,
  },
  strip: { position: 'absolute', start: 0, top: 12, bottom: 12, width: 3, borderRadius: 2 },
  disc: { width: 30, height: 30, borderRadius: 15, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, gap: 2 },
  action: { paddingEnd: 13, paddingVertical: 12 },
});
