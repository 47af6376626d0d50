/*
 * Runs a four-slide introduction and ends it by storing a level and opening the next screen. The
 * screen component owns the slide index and the learner's answers; the slides that ask something
 * get them as props and report changes back. The main button and sideways swipes turn the slides,
 * while skipping or pressing the last button finishes. Finishing needs a signed-in user, may ask
 * for notification permission, then stores the result and navigates. A signed-in learner's level
 * is also saved early, when they leave its slide with the button.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import X from 'lucide-react-native/icons/x';
import { useEffect, useState, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { FadeIn, useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAuthStore } from '@/core/session/authStore';
import { ensureNotificationPermissions } from '@/notifications/data/permission';
import { useReducedMotion } from '@/platform/reducedMotion';
import { PAST_TAP } from '@/platform/tapGesture';
import { useAppRtl } from '@/shell/direction/useAppRtl';
import { AppText } from '@/shell/kit/AppText';
import { haptics } from '@/shell/kit/haptics';
import { RaisedButton } from '@/shell/kit/RaisedButton';
import { useIsStillHere } from '@/shell/routing/useIsStillHere';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { finishPathOnboarding, saveLevel } from '../../data/finishPathOnboarding';
import { pathAnalytics } from '../../data/pathAnalytics';
import { showPathError } from '../../data/pathErrors';
import { claimOnboardingAutoOpen } from '../../data/pathPrefsStore';
import { PATH_TAB_HREF } from '../../model/pathHrefs';
import { pathLevelOf, type PathLevel } from '../../model/pathLevel';
import { PathPressable } from '../kit/PathPressable';
import { HelloSlide } from './HelloSlide';
import { HowSlide } from './HowSlide';
import { LevelSlide } from './LevelSlide';
import { RemindSlide } from './RemindSlide';

interface PathOnboardingScreenProps {
  /** The challenge that the learner comes from. */
  challengeId?: string;
  /** They are enrolled in it already. */
  isEnrolled: boolean;
}

/**
 * The order here is the order on screen, and each entry names the button that leaves its slide.
 * The progress bar and the last index follow the list, but a new slide's content must also be
 * added to the render below.
 */
const SLIDES = [
  { id: 'hello', button: 'path.noka.letsGo' },
  { id: 'how', button: 'path.noka.next' },
  { id: 'level', button: 'path.onboardingContinue' },
  { id: 'remind', button: 'path.noka.startFirst' },
] as const;
const LAST = SLIDES.length - 1;
const DEFAULT_LEVEL = 'B1';

/** Nok tells how the path works, asks for the learner's level, and leads them to their first mission. */
export function PathOnboardingScreen({ challengeId, isEnrolled }: PathOnboardingScreenProps) {
  const { t } = useTranslation();
  const router = useRouter();
  const isStillHere = useIsStillHere();
  const queryClient = useQueryClient();
  const { top, bottom } = useSafeAreaInsets();
  const { background, gold, textMuted } = usePathTheme();
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const storedLevel = useAuthStore((state) => state.user?.cefrLevel);
  const [index, setIndex] = useState(0);
  // Null means no pick during this visit. It can stay null to the end, because a swipe or a skip
  // gets past the level slide without one.
  const [level, setLevel] = useState<PathLevel | null>(null);
  const [remind, setRemind] = useState(true);
  const [isFinishing, setFinishing] = useState(false);
  const slide = SLIDES[index] ?? SLIDES[0];
  // Whoever closes it is not led here again by the path tab.
  useEffect(() => void claimOnboardingAutoOpen(), []);
  // Runs for the first slide and after a turn, so going back to a slide reports it again.
  useEffect(() => pathAnalytics.onboardingStepViewed({ step: slide.id, index }), [slide.id, index]);

  // Back to the tabs that lie under this screen; replacing it would put a second set of them on top.
  const toPathTab = () => router.dismissTo(PATH_TAB_HREF);
  const turnTo = (target: number) => {
    // Clamped to 0 to 3: a swipe forward on the last slide or back on the first gives the same
    // index, so nothing turns, vibrates or finishes.
    const next = Math.min(LAST, Math.max(0, target));
    if (next === index) return;
    setIndex(next);
    haptics.select();
  };
  const finish = async (skipped: boolean) => {
    // Pushed on top, so this screen stays below with its slide and answers, and the learner can
    // finish after signing in.
    if (!isAuthenticated) return router.push('/auth');
    setFinishing(true);
    // A learner who came back to read this keeps the level they have.
    const finalLevel = level ?? pathLevelOf(storedLevel) ?? DEFAULT_LEVEL;
    // Sent before the save, so an attempt that fails is reported too, and so is a retry.
    pathAnalytics.onboardingLevelSelected({ level: finalLevel, skipped });
    try {
      // Asked when the learner finishes with the reminder on, not when they skip. The answer is
      // not used, and an error is swallowed, so neither holds up the finish.
      if (!skipped && remind) await ensureNotificationPermissions().catch(() => false);
      const next = await finishPathOnboarding(queryClient, { level: finalLevel, challengeId, isEnrolled });
      // The waits above can outlast the screen. Navigating then would pull the learner away from
      // wherever they went.
      if (!isStillHere()) return;
      // A target other than the tab takes this screen's place, so going back from it does not
      // return to the introduction.
      if (next === PATH_TAB_HREF) toPathTab();
      else router.replace(next);
    } catch (error) {
      showPathError(t, error);
    } finally {
      // Runs after the early return and after an error as well, so the spinner gives way to the
      // button and the learner can try again.
      setFinishing(false);
    }
  };
  const goOn = () => {
    if (index === LAST) {
      void finish(false);
      return;
    }
    // Finishing stores it again, so that a failure here can pass.
    if (slide.id === 'level' && level && isAuthenticated) void saveLevel(queryClient, level).catch(() => undefined);
    // Does not wait for the save, so a slow connection does not delay the next slide.
    turnTo(index + 1);
  };

  return (
    <View style={[styles.screen, { backgroundColor: background, paddingTop: top + 8, paddingBottom: bottom + 20 }]}>
      <TopRow index={index} onClose={toPathTab} />
      <SwipeArea onForward={() => turnTo(index + 1)} onBack={() => turnTo(index - 1)}>
        <SlideBox key={slide.id}>
          {slide.id === 'hello' && <HelloSlide />}
          {slide.id === 'how' && <HowSlide />}
          {slide.id === 'level' && <LevelSlide level={level} onPick={setLevel} />}
          {slide.id === 'remind' && <RemindSlide remind={remind} onToggle={setRemind} />}
        </SlideBox>
      </SwipeArea>
      <View style={styles.foot}>
        {isFinishing ? (
          <View style={styles.spinner}>
            <ActivityIndicator color={gold} />
          </View>
        ) : (
          <RaisedButton
            key={slide.id} // another button, which a second quick tap does not reach
            label={t(slide.button)}
            withPlayIcon={index === LAST}
            disabled={slide.id === 'level' && !level}
            onPress={goOn}
          />
        )}
        {index < LAST && (
          <PathPressable
            accessibilityRole="button"
            hitSlop={8}
            disabled={isFinishing}
            onPress={() => void finish(true)}
            style={styles.skip}
          >
            <AppText className="text-center text-[14px] font-semibold" style={{ color: textMuted }}>
              {t('path.onboardingSkip')}
            </AppText>
          </PathPressable>
        )}
      </View>
    </View>
  );
}

function TopRow({ index, onClose }: { index: number; onClose: () => void }) {
  const { t } = useTranslation();
  const { gold, textPrimary, trailTrack } = usePathTheme();
  const step = { current: index + 1, total: SLIDES.length };
  return (
    <View style={styles.topRow}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('path.close')}
        hitSlop={12}
        onPress={onClose}
        style={styles.close}
      >
        <X size={24} color={textPrimary} />
      </Pressable>
      <View accessibilityRole="progressbar" accessibilityLabel={t('path.onboardingStep', step)} style={styles.progress}>
        {SLIDES.map(({ id }, place) => (
          <View key={id} style={[styles.segment, { backgroundColor: place <= index ? gold : trailTrack }]} />
        ))}
      </View>
    </View>
  );
}

/**
 * The least sideways travel that turns a slide; a shorter drag is dropped, in either direction.
 */
const SWIPE_PX = 56;

/** Turns the slides by a swipe in the direction of reading. A slide can still be scrolled up and down. */
function SwipeArea({
  onForward,
  onBack,
  children,
}: {
  onForward: () => void;
  onBack: () => void;
  children: ReactNode;
}) {
  const isRtl = useAppRtl();
  // The finger's place at touch-down. Travel is measured from it, so the distance moved before the
  // pan becomes active counts too.
  const startX = useSharedValue(0);
  // Moving more than 14 up or down first fails the pan and leaves the touch to the scroll view.
  // The callbacks run on the JS thread because they lead to React state changes.
  const pan = Gesture.Pan()
    .activeOffsetX(PAST_TAP)
    .failOffsetY([-14, 14])
    .runOnJS(true)
    .onBegin(({ absoluteX }) => startX.set(absoluteX))
    .onEnd(({ absoluteX }) => {
      // From 300 to 220 the travel is -80, past the 56 needed. In a left-to-right layout false
      // equals false and the slides go forward; in a right-to-left one false differs from true and
      // they go back.
      const travel = absoluteX - startX.get();
      if (Math.abs(travel) < SWIPE_PX) return;
      if (travel > 0 === isRtl) onForward();
      else onBack();
    });
  return (
    <GestureDetector gesture={pan} touchAction="pan-y">
      <View style={styles.slides}>{children}</View>
    </GestureDetector>
  );
}

/**
 * Its key is the slide's id, so a turn mounts a new box: the fade plays again and scrolling starts
 * at the top. With reduced motion the slide appears at once.
 */
function SlideBox({ children }: { children: ReactNode }) {
  const isReduced = useReducedMotion();
  return (
    <Animated.View entering={isReduced ? undefined : FadeIn.duration(220)} style={styles.slides}>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.slide}>
        {children}
      </ScrollView>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  topRow: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingStart: 8, paddingEnd: 20 },
  close: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  progress: { flex: 1, flexDirection: 'row', gap: 6 },
  segment: { flex: 1, height: 8, borderRadius: 4 },
  slides: { flex: 1 },
  slide: { flexGrow: 1, paddingHorizontal: 20, paddingVertical: 16 },
  foot: { gap: 6, paddingHorizontal: 20, paddingTop: 8 },
  spinner: { height: 58, justifyContent: 'center' },
  skip: { minHeight: 40, justifyContent: 'center' },
});
