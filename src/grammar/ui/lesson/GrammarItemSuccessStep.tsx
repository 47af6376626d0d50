/*
 * Draws the end of a lesson and leaves every action to its caller. The isAdded flag decides which
 * of two pairs of buttons is shown: before, adding the concept or going back to the clips; after,
 * the next topic or the roadmap. The titles follow the same flag, so the change happens in place
 * when the caller's data changes. The badge keeps its animation to itself, apart from these
 * renders.
 */
import Check from 'lucide-react-native/icons/check';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring, withTiming } from 'react-native-reanimated';
import { AppText } from '@/shell/kit/AppText';
import { GoldButton, OutlineButton } from '@/shell/kit/GoldButton';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';

/**
 * The badge starts at four fifths of its size and springs to 1.
 */
const POP_IN_FROM = 0.8;
/**
 * Loose enough to overshoot: without bouncing, a spring of this stiffness and mass would need a
 * damping of 2 * sqrt(150 * 0.9), about 23, and it has 10. A higher damping makes the pop calmer.
 */
const POP_IN = { damping: 10, stiffness: 150, mass: 0.9 };

interface GrammarItemSuccessStepProps {
  onAddToSmartSystem: () => void;
  onBackToClips: () => void;
  isAdding?: boolean;
  isAdded?: boolean;
  nextTopicTitle?: string | null;
  /**
   * Needed together with a title: if either is missing, the button for the next topic is left out.
   */
  onGoToNextTopic?: () => void;
  onBackToRoadmap?: () => void;
}

/** The end of a lesson: offers to keep the concept in review, then the way on. */
export function GrammarItemSuccessStep({
  onAddToSmartSystem,
  onBackToClips,
  isAdding = false,
  isAdded = false,
  nextTopicTitle = null,
  onGoToNextTopic,
  onBackToRoadmap,
}: GrammarItemSuccessStepProps) {
  const { t } = useTranslation();
  const { textSecondary } = useGrammarItemTheme();
  // An empty title counts as none, as null does, so the button cannot appear without a name in its
  // label.
  const hasNext = Boolean(nextTopicTitle && onGoToNextTopic);
  // One golden button leads at a time. Where there is a next topic, that is the golden one and the
  // roadmap is outlined; where there is none, the roadmap takes the gold.
  const BackButton = hasNext ? OutlineButton : GoldButton;
  return (
    <View className="flex-1 gap-4">
      <View className="flex-1 items-center justify-center">
        <Badge />
        <AppText accessibilityRole="header" className="text-center text-2xl font-extrabold">
          {t(isAdded ? 'grammar_item.added_title' : 'grammar_item.success_title')}
        </AppText>
        <AppText className="max-w-xs pt-2 text-center text-sm leading-6" style={{ color: textSecondary }}>
          {t(isAdded ? 'grammar_item.added_subtitle' : 'grammar_item.success_subtitle')}
        </AppText>
      </View>
      <View className="gap-3">
        {isAdded ? (
          <>
            {hasNext && onGoToNextTopic && (
              <GoldButton label={t('grammar_item.next_grammar', { title: nextTopicTitle })} onPress={onGoToNextTopic} />
            )}
            {onBackToRoadmap && <BackButton label={t('grammar_item.back_to_roadmap')} onPress={onBackToRoadmap} />}
          </>
        ) : (
          <>
            <GoldButton
              key="add" // what comes in its place is another button, which a second quick tap does not reach
              label={t('grammar_item.add_to_smart_system')}
              loading={isAdding}
              onPress={onAddToSmartSystem}
            />
            <OutlineButton label={t('grammar_item.back_to_clips')} disabled={isAdding} onPress={onBackToClips} />
          </>
        )}
      </View>
    </View>
  );
}

/** Pops in once; what changes around it afterwards leaves it alone. */
function Badge() {
  const { gold, goldGlow, onGold } = useGrammarItemTheme();
  // Shared values live outside React's state, so the animation runs without rendering the
  // component again.
  const opacity = useSharedValue(0);
  const scale = useSharedValue(POP_IN_FROM);
  const glow = useSharedValue(0.4);
  // The shared values keep their identity from render to render, so the effect runs on mount and
  // not when the texts or buttons change.
  useEffect(() => {
    opacity.set(withTiming(1, { duration: 320 }));
    scale.set(withSpring(1, POP_IN));
    glow.set(withTiming(1, { duration: 500 }));
  }, [glow, opacity, scale]);
  const badgeStyle = useAnimatedStyle(() => ({ opacity: opacity.get(), transform: [{ scale: scale.get() }] }));
  // One value drives both brightness and size: at the start, 0.4, the halo is 1.1 + 0.06 = 1.16
  // times its 140 points, and at the end, 1, it is 1.25 times, or 175.
  const glowStyle = useAnimatedStyle(() => ({
    opacity: glow.get(),
    transform: [{ scale: 1.1 + 0.15 * glow.get() }],
  }));
  return (
    <View className="mb-12 items-center justify-center">
      <Animated.View
        className="absolute size-[140px] rounded-full"
        style={[{ backgroundColor: goldGlow }, glowStyle]}
      />
      <Animated.View
        className="size-[88px] items-center justify-center rounded-full"
        style={[{ backgroundColor: gold, boxShadow: '0 0 20px rgba(201,169,98,0.65)' }, badgeStyle]}
      >
        <Check size={42} strokeWidth={3} color={onGold} />
      </Animated.View>
    </View>
  );
}
