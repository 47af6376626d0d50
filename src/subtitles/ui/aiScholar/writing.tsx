import { useEffect, type ReactNode } from 'react';
import { View } from 'react-native';
import Animated, {
  Easing,
  FadeIn,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { useReducedMotion } from '@/platform/reducedMotion';
import { AppText } from '@/shell/kit/AppText';
import { Skeleton } from '@/shell/kit/Skeleton';
import { useIsDark } from '@/shell/theme/useIsDark';

// What shows an answer while it is being written.

/** The edge at which a text stands, whatever the direction of the interface. */
type Edge = 'left' | 'right';

const BEAT_MS = 380;
const SKELETON_WIDTHS = ['100%', '82%', '58%'] as const;

/** Fades in when it appears, not when its content changes. */
export function FadeInView({ children }: { children: ReactNode }) {
  return <Animated.View entering={useReducedMotion() ? undefined : FadeIn.duration(220)}>{children}</Animated.View>;
}

/** Three dots after the text that is still growing. */
export function TypingDots({ edge }: { edge: Edge }) {
  const isReduced = useReducedMotion();
  return (
    <FadeInView>
      <AtEdge edge={edge}>
        <View aria-hidden className="flex-row gap-1 rounded-full bg-noka-primary/10 px-2.5 py-2">
          {[0, 1, 2].map((index) => (isReduced ? <StillDot key={index} /> : <TypingDot key={index} index={index} />))}
        </View>
      </AtEdge>
    </FadeInView>
  );
}

const DOT = 'size-[5px] rounded-full bg-noka-primary/95';
const StillDot = () => <View className={`${DOT} opacity-70`} />;

function TypingDot({ index }: { index: number }) {
  const beat = useSharedValue(0);
  useEffect(() => {
    const once = withSequence(
      withTiming(1, { duration: BEAT_MS, easing: Easing.out(Easing.quad) }),
      withTiming(0, { duration: BEAT_MS, easing: Easing.in(Easing.quad) }),
      withTiming(0, { duration: BEAT_MS }),
    );
    beat.set(withDelay(index * 140, withRepeat(once, -1)));
  }, [beat, index]);
  const style = useAnimatedStyle(() => ({
    opacity: 0.35 + 0.65 * beat.get(),
    transform: [{ translateY: -2 * beat.get() }],
  }));
  return <Animated.View className={DOT} style={style} />;
}

interface SectionProps {
  title: string;
  edge: Edge;
  /** How many lines stand in for the text until it begins. */
  skeletonLines: number;
  /** The text is growing right now. */
  isWriting: boolean;
  children?: ReactNode;
}

/** A titled part of the answer, which may still be on its way. */
export function AiScholarSection({ title, edge, skeletonLines, isWriting, children }: SectionProps) {
  return (
    <View className="gap-2">
      <AppText accessibilityRole="header" className="text-sm font-bold text-noka-primary">
        {title}
      </AppText>
      <View className="gap-2 rounded-2xl border border-noka-surface-outlineVariant/50 bg-noka-surface-containerHigh p-4 dark:bg-noka-surface-containerLow">
        {children ? <FadeInView>{children}</FadeInView> : <SkeletonLines lines={skeletonLines} edge={edge} />}
        {isWriting && <TypingDots edge={edge} />}
      </View>
    </View>
  );
}

function SkeletonLines({ lines, edge }: { lines: number; edge: Edge }) {
  const isDark = useIsDark();
  return (
    <View className="gap-2.5 py-1">
      {SKELETON_WIDTHS.slice(0, lines).map((width) => (
        <AtEdge key={width} edge={edge}>
          <Skeleton isDark={isDark} rounded="full" className="h-2.5" style={{ width }} />
        </AtEdge>
      ))}
    </View>
  );
}

const AtEdge = ({ edge, children }: { edge: Edge; children: ReactNode }) => (
  <View className={edge === 'right' ? 'items-end' : 'items-start'} style={{ direction: 'ltr' }}>
    {children}
  </View>
);
