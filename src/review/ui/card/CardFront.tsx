/*
 * Draws the question side over the whole card: a pressable that fills it, and above it the word
 * with the extras the layout asks for. Most of what lies above lets touches through, so that they
 * reach the pressable; speak buttons and quick actions keep their own. The motion object comes
 * from the parent: the word block reports its sizes to it and takes its moving style from it,
 * while the extras share another style.
 */
import Pointer from 'lucide-react-native/icons/pointer';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { ltrCenterText } from '@/core/text/textStyles';
import type { LeitnerBucket } from '@/leitner/model/leitnerWord';
import { NokPicture } from '@/mascot/ui/NokPicture';
import { useIsReviewRevealCoached } from '@/shell/coach/coachStore';
import { formatPartOfSpeechLabel } from '@/shell/i18n/partOfSpeech';
import { AppText } from '@/shell/kit/AppText';
import { useColors } from '@/shell/theme/useColors';
import { fitWord } from '../../model/fitWord';
import type { ReviewCard } from '../../model/reviewCard';
import { useAccent } from '../accent';
import { SpeakButton } from '../SpeakButton';
import { POS_BADGE_PLACEHOLDER, useBadgeEntry, useHintPulse, type useCardMotion } from './cardMotion';
import type { CardLayout } from './layouts';

interface CardFrontProps {
  card: ReviewCard;
  /**
   * Names the box in the top row, and is not used by layouts without that row.
   */
  level: LeitnerBucket;
  layout: CardLayout;
  /** Of the card. */
  width: number;
  /**
   * Shown only by layouts with a phonetic chip; the others have a badge for the part of speech in
   * its place.
   */
  phonetic: string | null;
  isRevealed: boolean;
  /**
   * Made once by the parent, which also moves the answer and the grades with it. A second one made
   * here would not know of their state.
   */
  motion: ReturnType<typeof useCardMotion>;
  onReveal: () => void;
  /**
   * Takes no locale: the parent has already chosen the accent.
   */
  onSpeak: () => void;
  /** Stand under the word in the layouts that want it so. */
  quickActions: ReactNode;
}

/** The question: the word, and whatever the layout puts around it. A touch anywhere shows the answer. */
export function CardFront({ card, level, layout, width, phonetic, isRevealed, motion, ...front }: CardFrontProps) {
  const { t } = useTranslation();
  // Quick actions are drawn here only for layouts with a phonetic chip and "underWord". In others
  // the parent places them at the foot.
  const { onReveal, onSpeak, quickActions } = front;
  // As properties, not styles: an animated view loses those in a browser.
  const extras = { pointerEvents: isRevealed ? 'none' : 'box-none' } as const;
  // The order counts: the pressable comes first and so lies lowest. With "box-none" a wrapper
  // passes touches on but its buttons keep theirs; with "none" everything falls through. Once
  // revealed, the pressable is disabled and the extras take nothing, so the answer gets the
  // touches. The word itself stays, as it belongs to both sides. Its size is fitted to the given
  // width, and a font multiplier of 1 keeps the system setting from making it wider than that.
  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('review.reveal_a11y')}
        aria-hidden={isRevealed}
        disabled={isRevealed}
        onPress={onReveal}
        className="absolute inset-0"
      />
      {layout.cardTopRow && (
        <Animated.View
          {...extras}
          className="absolute inset-x-4 top-4 flex-row items-center justify-between"
          style={motion.frontStyle}
        >
          <View className="rounded-full bg-noka-primary/15 px-3 py-1">
            <AppText className="text-xs font-semibold">{t(`learn.boxes.${level}`)}</AppText>
          </View>
          <SpeakButton onPress={onSpeak} />
        </Animated.View>
      )}
      {layout.bigNok && (
        <Animated.View
          className="pointer-events-none absolute inset-x-0 top-2 items-center gap-2"
          style={motion.frontStyle}
        >
          <NokPicture pose="idle" size={120} />
          <View className="rounded-2xl border border-noka-primary/40 bg-noka-primary/10 px-4 py-2">
            <AppText className="text-sm font-medium">{t('review.layouts.e_ask')}</AppText>
          </View>
        </Animated.View>
      )}
      <Animated.View
        onLayout={motion.onWordBlockLayout}
        pointerEvents="box-none"
        className="absolute inset-x-0 top-0 items-center gap-3"
        style={[{ transformOrigin: 'top' }, motion.wordStyle]}
      >
        <View onLayout={motion.onWordLayout} pointerEvents="none" className="w-full">
          <AppText
            accessibilityRole="header"
            maxFontSizeMultiplier={1}
            className="text-center font-bold"
            style={[ltrCenterText, fitWord(card.word, layout.wordSize, width)]}
          >
            {card.word}
          </AppText>
        </View>
        {layout.phoneticChip ? (
          <Animated.View {...extras} className="items-center gap-5" style={motion.frontStyle}>
            <SpeakButton phonetic={phonetic ?? '—'} onPress={onSpeak} />
            {layout.frontActions === 'underWord' && quickActions}
          </Animated.View>
        ) : (
          <Animated.View pointerEvents="none" style={motion.frontStyle}>
            <PartOfSpeechBadge pos={card.pos} />
          </Animated.View>
        )}
      </Animated.View>
      {layout.hint !== 'none' && (
        <Animated.View
          className="pointer-events-none absolute inset-x-5 bottom-6 items-center"
          style={motion.frontStyle}
        >
          <RevealHint kind={layout.hint} isAsking={!isRevealed} />
        </Animated.View>
      )}
    </>
  );
}

/** Keeps its height while there is nothing to say. */
function PartOfSpeechBadge({ pos }: { pos: string | null }) {
  const { t } = useTranslation();
  // A card without a part of speech, or one whose label comes out empty, gets the placeholder. The
  // badge is then hidden from screen readers but still takes its room, so the word block has the
  // same height when a label comes.
  const label = formatPartOfSpeechLabel(pos, t);
  // Takes a plain boolean, so the entry depends on whether there is a label and not on which one.
  const entry = useBadgeEntry(Boolean(label));
  return (
    <Animated.View aria-hidden={!label} className="rounded-full bg-noka-primary/15 px-3 py-1" style={entry}>
      <AppText className="text-center text-[11px] font-semibold uppercase">{label || POS_BADGE_PLACEHOLDER}</AppText>
    </Animated.View>
  );
}

function RevealHint({ kind, isAsking }: { kind: 'remember' | 'tap'; isAsking: boolean }) {
  const { t } = useTranslation();
  const { textSecondary } = useColors();
  const accent = useAccent();
  // During the tour its own text replaces the usual one, while the mark beside it still follows
  // the layout.
  const isCoached = useIsReviewRevealCoached();
  const usual = kind === 'remember' ? 'review.layouts.f_hint' : 'review.tap_to_reveal';
  // The style comes from a hook called right in the markup, so no early return may be put above
  // it. The pulse is told to ask only while the answer is hidden.
  return (
    <Animated.View className="flex-row items-center gap-2.5" style={useHintPulse(isAsking)}>
      {kind === 'remember' ? (
        <View className="size-1.5 rounded-full" style={{ backgroundColor: accent }} />
      ) : (
        <View className="size-9 items-center justify-center rounded-full border border-dashed border-noka-text-secondary/60">
          <Pointer size={16} color={textSecondary} />
        </View>
      )}
      <AppText className="shrink text-sm text-noka-text-secondary">
        {t(isCoached ? 'onboarding.review.tapReveal' : usual)}
      </AppText>
    </Animated.View>
  );
}
