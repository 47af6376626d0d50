import { useState } from 'react';
import { View, type LayoutRectangle } from 'react-native';
import { AttentionRing } from '@/shell/coach/AttentionRing';
import { CoachMark } from '@/shell/coach/CoachMark';
import { OnboardingCoachArrow } from '@/shell/coach/OnboardingCoachArrow';
import { OnboardingExploreOverlay } from '@/shell/coach/OnboardingExploreOverlay';
import { SheetCoachMark } from '@/shell/coach/SheetCoachMark';
import { useOnboardingCoachStore } from '@/shell/coach/coachStore';
import { useTranslation } from 'react-i18next';
import { GlassButton } from '@/shell/kit/GlassButton';
import { useIsDark } from '@/shell/theme/useIsDark';
import { resolvePlayerChrome } from '@/shell/theme/playerChrome';

const LOOK = 'border border-noka-surface-outlineVariant';
const PRIMARY = { className: 'bg-noka-primary', textClassName: 'text-noka-text-onPrimary' };

/** A small stage: one target near the top and one further down, with captions, ring and arrow. */
export function CoachSection() {
  const { t } = useTranslation();
  const themeColors = resolvePlayerChrome(useIsDark() ? 'dark' : 'light');
  const [anchorRect, setAnchorRect] = useState<LayoutRectangle | null>(null);
  const [nudgeToken, setNudgeToken] = useState(0);
  const [isOverlayOpen, setIsOverlayOpen] = useState(false);
  const setTarget = useOnboardingCoachStore((state) => state.setTarget);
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
      <GlassButton label="Nudge" onPress={() => setNudgeToken(nudgeToken + 1)} className={LOOK} />

      <View className="flex-row justify-around py-20">
        <View>
          <OnboardingCoachArrow visible layout="inline" />
          <AttentionRing active borderRadius={20} />
          <GlassButton label="Down" onPress={() => undefined} {...PRIMARY} />
        </View>
        <View>
          <OnboardingCoachArrow visible layout="inline" pointing="up" />
          <AttentionRing active borderRadius={20} inset={-4} />
          <GlassButton label="Up" onPress={() => undefined} {...PRIMARY} />
        </View>
      </View>

      <View className="h-[300px] justify-end overflow-hidden rounded-3xl bg-noka-surface-container p-2">
        <GlassButton
          label="Point at me"
          onPress={() => setTarget('saveCard', { caption: t('onboarding.saveCard'), onSkip: () => setTarget('none') })}
          {...PRIMARY}
        />
        <SheetCoachMark target="saveCard" themeColors={themeColors} placement="aboveFooter" />
      </View>

      <GlassButton label="Explore card" onPress={() => setIsOverlayOpen(true)} className={LOOK} />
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

function Target({ label, className, onPress }: TargetProps) {
  const [place, setPlace] = useState<LayoutRectangle | null>(null);
  return (
    <View className={`absolute self-center ${className}`} onLayout={({ nativeEvent }) => setPlace(nativeEvent.layout)}>
      <GlassButton label={label} onPress={() => place && onPress(place)} className={LOOK} />
    </View>
  );
}
