/*
 * Tries out the onboarding hints in four separate arrangements. On the stage a tapped target hands
 * its measured rectangle up to the section, which passes it to the coach mark as its anchor. The
 * inline arrows and rings are switched on permanently. The hint in the sheet is asked for through
 * the coach store instead of props, and the explore overlay is mounted only while a local flag is
 * set.
 */
import { useState } from 'react';
import { View, type LayoutRectangle } from 'react-native';
import { AttentionRing } from '@/shell/coach/AttentionRing';
import { CoachMark } from '@/shell/coach/CoachMark';
import { OnboardingCoachArrow } from '@/shell/coach/OnboardingCoachArrow';
import { OnboardingExploreOverlay } from '@/shell/coach/OnboardingExploreOverlay';
import { SheetCoachMark } from '@/shell/coach/SheetCoachMark';
import { useOnboardingCoachStore } from '@/shell/coach/coachStore';
import { useTranslation } from 'react-i18next';
import { MainButton } from '@/shell/kit/MainButton';
import { useIsDark } from '@/shell/theme/useIsDark';
import { resolvePlayerChrome } from '@/shell/theme/playerChrome';

/** A small stage: one target near the top and one further down, with captions, ring and arrow. */
export function CoachSection() {
  const { t } = useTranslation();
  const themeColors = resolvePlayerChrome(useIsDark() ? 'dark' : 'light');
  // Null until a target is first tapped, which also keeps the mark hidden. Afterwards nothing sets
  // it back; tapping the other target replaces the rectangle.
  const [anchorRect, setAnchorRect] = useState<LayoutRectangle | null>(null);
  // A counter and not a boolean, so that each press hands over a value different from the last: 0,
  // 1, 2.
  const [nudgeToken, setNudgeToken] = useState(0);
  const [isOverlayOpen, setIsOverlayOpen] = useState(false);
  // Selects the action alone, so a new target in the store does not by itself render this section
  // again. The name given to setTarget has to be the one that SheetCoachMark has as its target,
  // here saveCard.
  const setTarget = useOnboardingCoachStore((state) => state.setTarget);
  // The classes are written out whole because Tailwind collects them from the source text and
  // would miss a name put together at run time. The low target starts 210 px down a stage of 300
  // px.
  const targets = [
    { name: 'high', className: 'top-4' },
    { name: 'low', className: 'top-[210px]' },
  ];
  return (
    <>
      <View className="h-[300px] overflow-hidden rounded-3xl border border-noka-surface-outlineVariant">
        {targets.map(({ name, className }) => (
          <Target key={name} className={className} onPress={setAnchorRect} label={`Target ${name}`} />
        ))}
        <CoachMark
          visible={anchorRect !== null}
          label={t('onboarding.nudgeTapWord')}
          themeColors={themeColors}
          anchorRect={anchorRect}
          nudgeToken={nudgeToken}
        />
      </View>
      <MainButton kind="secondary" label="Nudge" onPress={() => setNudgeToken(nudgeToken + 1)} />

      <View className="flex-row justify-around py-20">
        <View>
          <OnboardingCoachArrow visible layout="inline" />
          <AttentionRing active borderRadius={20} />
          <MainButton label="Down" onPress={() => undefined} />
        </View>
        <View>
          <OnboardingCoachArrow visible layout="inline" pointing="up" />
          <AttentionRing active borderRadius={20} inset={-4} />
          <MainButton label="Up" onPress={() => undefined} />
        </View>
      </View>

      <View className="h-[300px] justify-end overflow-hidden rounded-3xl bg-noka-surface-container p-2">
        <MainButton
          label="Point at me"
          onPress={() => setTarget('saveCard', { caption: t('onboarding.saveCard'), onSkip: () => setTarget('none') })}
        />
        <SheetCoachMark target="saveCard" themeColors={themeColors} placement="aboveFooter" />
      </View>

      <MainButton kind="secondary" label="Explore card" onPress={() => setIsOverlayOpen(true)} />
      {isOverlayOpen && (
        <OnboardingExploreOverlay themeColors={themeColors} onContinue={() => setIsOverlayOpen(false)} />
      )}
    </>
  );
}

interface TargetProps {
  label: string;
  className: string;
  onPress: (place: LayoutRectangle) => void;
}

/**
 * onLayout reports the rectangle relative to the parent. The measured View lies directly in the
 * stage, beside CoachMark, so both count from the same corner; a wrapper around the target would
 * change what the numbers refer to.
 */
function Target({ label, className, onPress }: TargetProps) {
  // Null until the first layout. A tap before that is ignored, so onPress never receives null.
  const [place, setPlace] = useState<LayoutRectangle | null>(null);
  return (
    <View className={`absolute self-center ${className}`} onLayout={({ nativeEvent }) => setPlace(nativeEvent.layout)}>
      <MainButton kind="secondary" label={label} onPress={() => place && onPress(place)} />
    </View>
  );
}
