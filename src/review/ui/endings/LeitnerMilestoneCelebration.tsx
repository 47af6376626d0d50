/*
 * Celebrates a milestone of saved cards with a dark card, above a share and a continue button. The
 * milestone's tier picks the title, the mascot's line and its mood, while its count and next goal
 * fill the progress bar. A next goal of null means the last tier: the bar is then full, and the
 * mascot plays an extra level-up. That animation waits until the mascot has reported ready. Both
 * buttons only call back, so closing or sharing is up to the parent.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { enContentText } from '@/core/text/textStyles';
import type { NokHandle } from '@/mascot/model/nokMood';
import { Nok } from '@/mascot/ui/Nok';
import { useNokPetting } from '@/mascot/ui/useNokPetting';
import { Scrim } from '@/platform/scrim';
import { useAppInteger } from '@/shell/i18n/useAppInteger';
import { AppText } from '@/shell/kit/AppText';
import { PillButton } from '@/shell/kit/MainButton';
import { useInFront } from '@/shell/routing/useInFront';
import { AlwaysDark } from '@/shell/theme/useIsDark';
import { LEITNER_MILESTONE_MOODS, type LeitnerMilestone, type LeitnerMilestoneFacts } from '../../model/milestones';
import { Confetti, type Snippet } from './Confetti';

/**
 * Counted from the render in which the mascot is known to be ready, not from mounting.
 */
const LEVEL_UP_AFTER_MS = 400;

/**
 * Pieces keep within 12% of either side, which leaves the middle to the text and the mascot. They
 * are drawn after the background and before the content, so they lie between the two.
 */
const CONFETTI: readonly Snippet[] = [
  { top: 18, start: '10%', width: 7, height: 13, color: '#C9A962', degrees: 20 },
  { top: 64, start: '4%', width: 6, height: 11, color: '#7DD3FC', degrees: -35 },
  { top: 150, start: '9%', width: 7, height: 12, color: '#FDA4AF', degrees: 60 },
  { top: 230, start: '5%', width: 6, height: 10, color: '#86EFAC', degrees: 10 },
  { top: 26, end: '12%', width: 7, height: 13, color: '#C4B5FD', degrees: -20 },
  { top: 96, end: '5%', width: 6, height: 11, color: '#F1DB9E', degrees: 40 },
  { top: 178, end: '9%', width: 7, height: 12, color: '#7DD3FC', degrees: -60 },
  { top: 250, end: '4%', width: 6, height: 10, color: '#FDA4AF', degrees: 15 },
];

interface LeitnerMilestoneCelebrationProps {
  /** Of saved cards. */
  milestone: LeitnerMilestone;
  /**
   * With no videos or no sample words, their rows are left out. Each sample word is also its row's
   * React key, so the words must differ from one another.
   */
  facts: LeitnerMilestoneFacts;
  onShare: () => void;
  onContinue: () => void;
}

/** A card to be proud of, and to show to friends. It is dark in both themes. */
export function LeitnerMilestoneCelebration({ milestone, facts, ...actions }: LeitnerMilestoneCelebrationProps) {
  const { t } = useTranslation();
  // Only the card is wrapped in AlwaysDark; the two buttons below it follow the theme of the app.
  return (
    <View className="gap-4">
      <AlwaysDark>
        <MilestoneCard milestone={milestone} facts={facts} />
      </AlwaysDark>
      <PillButton label={t('leitnerMilestone.share')} onPress={actions.onShare} />
      <Pressable
        accessibilityRole="button"
        hitSlop={8}
        onPress={actions.onContinue}
        className="self-center py-1 active:opacity-60"
      >
        <AppText className="text-base font-medium text-noka-text-secondary">{t('leitnerMilestone.continue')}</AppText>
      </Pressable>
    </View>
  );
}

/**
 * Taken from the outer props, so the types of the two components cannot drift apart.
 */
type MilestoneCardProps = Pick<LeitnerMilestoneCelebrationProps, 'milestone' | 'facts'>;

function MilestoneCard({ milestone: { value, tier, next, count }, facts }: MilestoneCardProps) {
  const { t } = useTranslation();
  // Used for the large number, while the translated texts get the raw value and do their own
  // formatting.
  const integer = useAppInteger();
  // Fetches the lines of all tiers with the value filled in, then takes one. The tier also looks
  // up the title and the mood, so these lists must keep the same order in each language.
  const line = t('leitnerMilestone.nokLines', { returnObjects: true, value })[tier];
  return (
    <View className="items-center gap-3 overflow-hidden rounded-[28px] border border-white/10 px-5 pb-4 pt-11">
      <Scrim colors={['#231A3D', '#121A33', '#0A1628']} />
      <Scrim colors={['rgba(201, 169, 98, 0.28)', 'rgba(201, 169, 98, 0)']} style={{ bottom: 'auto', height: 260 }} />
      <Confetti snippets={CONFETTI} />
      <View className="w-full flex-row items-center justify-between">
        <AppText className="text-sm font-bold text-white">
          {t('leitnerMilestone.tiers', { returnObjects: true })[tier]}
        </AppText>
        <AppText className="text-base font-extrabold text-noka-primary">noka</AppText>
      </View>
      <ProudNok tier={tier} isLast={next === null} />
      <View className="items-center">
        <AppText
          numberOfLines={1}
          adjustsFontSizeToFit
          maxFontSizeMultiplier={1}
          className="text-[72px] font-extrabold leading-[88px] text-[#F1DB9E]"
          style={{
            textShadowColor: 'rgba(201, 169, 98, 0.55)',
            textShadowRadius: 18,
            textShadowOffset: { width: 0, height: 2 },
          }}
        >
          {integer(value)}
        </AppText>
        <AppText accessibilityRole="header" className="text-center text-xl font-extrabold leading-8 text-white">
          {t('leitnerMilestone.savedTitle', { value })}
        </AppText>
        {facts.videos > 0 && (
          <AppText className="text-center text-sm text-noka-text-secondary">
            {t('leitnerMilestone.fromVideos', { count: facts.videos, value: facts.videos })}
          </AppText>
        )}
      </View>
      {facts.sampleWords.length > 0 && (
        <View className="flex-row flex-wrap justify-center gap-2" style={{ direction: 'ltr' }}>
          {facts.sampleWords.map((word) => (
            <View key={word} className="rounded-full border border-white/15 bg-white/10 px-3 py-1">
              <AppText numberOfLines={1} className="text-sm text-white" style={enContentText}>
                {word}
              </AppText>
            </View>
          ))}
        </View>
      )}
      <View className="rounded-2xl bg-[#F3EFE6] px-4 py-2.5">
        <AppText className="text-center text-sm font-bold leading-6 text-noka-text-onSecondary">{line}</AppText>
      </View>
      <NextGoal count={count} next={next} />
      <AppText className="text-center text-xs text-[#8E9AB4]">{t('leitnerMilestone.brand')}</AppText>
    </View>
  );
}

/**
 * The mascot at the centre of the card. It can be petted, and it rests while the screen is not in
 * front.
 */
function ProudNok({ tier, isLast }: { tier: number; isLast: boolean }) {
  const { t } = useTranslation();
  // Shared by petting and by the level-up below, which both act on the same mascot.
  const nok = useRef<NokHandle>(null);
  const { onPet, tickled } = useNokPetting(nok);
  const isActive = useInFront();
  // Set by onReady and never taken back, so the level-up is scheduled once per mounted mascot as
  // long as isLast stays the same.
  const [isReady, setIsReady] = useState(false);
  // Needs both conditions, in whichever order they come true.
  useEffect(() => {
    if (!isReady || !isLast) return undefined;
    const timer = setTimeout(() => nok.current?.fire('levelUp'), LEVEL_UP_AFTER_MS);
    // Keeps the level-up from firing after the card has gone or when isLast changes within the
    // delay.
    return () => clearTimeout(timer);
  }, [isReady, isLast]);
  // A tier without a mood of its own falls back to victory. Being tickled overrides either one for
  // as long as it lasts.
  const mood = LEITNER_MILESTONE_MOODS[tier] ?? 'victory';
  return (
    <Pressable accessibilityRole="image" accessibilityLabel={t('path.nok.a11y')} onPress={onPet}>
      <Nok
        ref={nok}
        view="full"
        size={150}
        charge={100}
        mood={tickled ? 'laugh' : mood}
        paused={!isActive}
        onReady={() => setIsReady(true)}
      />
    </Pressable>
  );
}

/**
 * The caption and the bar at the foot of the card. On the last tier the caption changes and the
 * "count / next" figures disappear, as there is nothing left to count towards.
 */
function NextGoal({ count, next }: { count: number; next: number | null }) {
  const { t } = useTranslation();
  const integer = useAppInteger();
  // A count of 120 with a next goal of 250 gives 0.48, drawn as a width of 48%. A count beyond the
  // goal is capped at 1, so the bar never asks for more than its track.
  const share = next === null ? 1 : Math.min(1, count / next);
  return (
    <View className="w-full gap-2">
      <View className="flex-row items-center justify-between gap-2">
        <AppText className="shrink text-xs font-medium text-white">
          {next === null ? t('leitnerMilestone.lastTier') : t('leitnerMilestone.next', { value: next })}
        </AppText>
        {next !== null && (
          <AppText className="text-xs text-noka-text-secondary">{`${integer(count)} / ${integer(next)}`}</AppText>
        )}
      </View>
      <View className="h-2 overflow-hidden rounded-full bg-white/15">
        <LinearGradient
          colors={['#F1DB9E', '#C9A962']}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={{ width: `${Math.round(share * 100)}%`, height: '100%', borderRadius: 4 }}
        />
      </View>
    </View>
  );
}
