/*
 * Puts a whole review card on screen: front, answer, grades and the deck behind, arranged by the
 * layout. The outer component measures the area and gives every turn its own mounted card, keeping
 * earlier ones hidden and frozen until the app is at rest. The inner one works out the sizes and
 * makes one motion object, which it shares between front, answer and grades. The answer is mounted
 * ahead of its reveal, and only shown and made touchable when that comes.
 */
import { memo, useEffect, useState, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, useWindowDimensions, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { LeitnerWordRow } from '@/leitner/model/leitnerWord';
import { NokPicture } from '@/mascot/ui/NokPicture';
import { afterInteractions } from '@/platform/afterInteractions';
import { Scrim } from '@/platform/scrim';
import { useIsReviewGradeCoached, useIsReviewMeaningCoached, useIsReviewSceneCoached } from '@/shell/coach/coachStore';
import { AppText } from '@/shell/kit/AppText';
import { boxNone } from '@/shell/kit/boxNone';
import { nokaPalette } from '@/shell/theme/nokaPalette';
import { useIsDark } from '@/shell/theme/useIsDark';
import type { ReviewGrade } from '../../model/grades';
import { buildReviewCard } from '../../model/reviewCard';
import { useAccent } from '../accent';
import { ReviewGradeBar } from '../ReviewGradeBar';
import { CardAnswer, type CardAnswerProps } from './CardAnswer';
import { CardFront } from './CardFront';
import { DECK_PEEK, useCardEntry, useCardMotion } from './cardMotion';
import type { CardLayout } from './layouts';

/**
 * The card and the row at its foot use the same margin, so their edges line up. The width given to
 * the word takes it off twice.
 */
const SIDE = 16;

/**
 * The three left out are worked out in OneCard: the card from the row, the form from the layout
 * and the margin from the room at the foot.
 */
interface ClassicCardProps extends Omit<CardAnswerProps, 'card' | 'form' | 'bottomMargin'> {
  row: LeitnerWordRow;
  /** With this one. */
  cardsLeft: number;
  /** Another number is another card, also when the word is the same. */
  turn: number;
  /** Rises when a card comes in with a motion. */
  entries: number;
  layout: CardLayout;
  quickActions: ReactNode;
  onReveal: () => void;
  onGrade: (grade: ReviewGrade) => void;
  gradesEnabled: boolean;
}

/** A card with its word on the front and the answer behind it, in the learner's layout. */
export function ClassicCard({ turn, entries, ...card }: ClassicCardProps) {
  const { width } = useWindowDimensions();
  // The window's width is a first guess, so that the word can be fitted before anything is
  // measured. Height 0 means "not measured yet" and is read that way below.
  const [size, setSize] = useState({ width, height: 0 });
  // The entry count is held at 0 until the area has a height, so the entry hook hears of a new
  // card only once there is room to place it.
  const entryStyle = useCardEntry(size.height > 0 ? entries : 0);
  // The turn is the key: a new turn mounts a new card with fresh state, even for the same word,
  // while the one before keeps its own instance and is merely hidden.
  return (
    <View className="flex-1" onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}>
      {useTurnsOnScreen(turn).map((each) => (
        <View key={each} className={each === turn ? 'absolute inset-0' : 'hidden'}>
          <Still isOver={each !== turn}>
            <OneCard {...card} size={size} entryStyle={entryStyle} />
          </Still>
        </View>
      ))}
    </View>
  );
}

/** To take a card down costs time that the next one needs to come in: it stays, unseen, until that one is at rest. */
function useTurnsOnScreen(turn: number): number[] {
  // The lowest turn that is still mounted. It catches up with the current one when interactions
  // are over.
  const [oldest, setOldest] = useState(turn);
  useEffect(() => (oldest === turn ? undefined : afterInteractions(() => setOldest(turn))), [oldest, turn]);
  // Newest first. With oldest 4 and turn 5 this gives [5, 4], and [5] after the rest. Two quick
  // grades can leave [6, 5, 4] for a while. It counts on turn rising: a lower one would give an
  // empty list until the effect has run.
  return Array.from({ length: turn - oldest + 1 }, (_, index) => turn - index);
}

interface StillProps {
  isOver: boolean;
  children: ReactNode;
}

/** Is not drawn anew once its time is over. */
const Still = memo(
  function Still({ children }: StillProps) {
    // The comparison below answers true, "nothing changed", once the card is over. That matters
    // for more than speed: the parent passes the new row to every turn, and without it the hidden
    // card would turn into a second copy of the new one. A current card is always drawn anew.
    return children;
  },
  (_, next) => next.isOver,
);

interface OneCardProps extends Omit<ClassicCardProps, 'turn' | 'entries'> {
  size: { width: number; height: number };
  entryStyle: ReturnType<typeof useCardEntry>;
}

function OneCard({ row, cardsLeft, layout, quickActions, onReveal, onGrade, gradesEnabled, ...rest }: OneCardProps) {
  const { size, entryStyle, ...answer } = rest;
  const { isRevealed } = answer;
  // At least 10 stays free under the grades on devices without a bottom inset.
  const inset = Math.max(useSafeAreaInsets().bottom, 10);
  // Everything below the card: the slot for buttons, the inset and a gap. A slot of 100 with an
  // inset of 34 makes 148 with a card frame and 142 without.
  const foot = layout.bottomSlot + inset + (layout.card ? 14 : 8);
  // An unmeasured height stays 0 instead of becoming negative. Measured, 700 with a foot of 148
  // leaves 552 for the card.
  const motion = useCardMotion({ layout, areaHeight: size.height && size.height - foot, isRevealed });
  const hasAnswer = useAnswerMounted(isRevealed);
  const isGradeCoached = useIsReviewGradeCoached();
  // The tour's way on stands in their place until they are asked for.
  const hasGrades = ![useIsReviewMeaningCoached(), useIsReviewSceneCoached()].includes(true);
  const card = buildReviewCard(row);

  // A sheet covers the full width down to the screen's edge, so it stands beside the card's view.
  // The other answers lie within that view and come in with its entry motion.
  const isSheet = layout.answer === 'sheet';
  // Built once and placed in one of two spots below. Before the reveal it is mounted but takes no
  // touches and is hidden from screen readers. A sheet reaches behind the grades, so its last line
  // needs the foot and 20 more, 168 with a foot of 148; the others end above the foot and need
  // only 24.
  const answerSide = hasAnswer && (
    <Animated.View
      aria-hidden={!isRevealed}
      pointerEvents={isRevealed ? 'auto' : 'none'}
      className={`absolute inset-x-0 bottom-0 ${isSheet ? SHEET : ''} ${layout.card ? 'overflow-hidden rounded-b-[28px]' : ''}`}
      style={motion.answerStyle}
    >
      {layout.sheetNok && (
        <View className="pointer-events-none absolute -top-[46px] start-5">
          <NokPicture pose="happy" size={60} />
        </View>
      )}
      {layout.answer === 'card' && <View className="mx-5 mb-4 h-px bg-noka-text-secondary/20" />}
      <CardAnswer {...answer} card={card} form={layout.answer} bottomMargin={isSheet ? foot + 20 : 24} />
      <EdgeFade layout={layout} height={isSheet ? foot : 24} />
    </Animated.View>
  );

  // The foot comes last, so the grades lie over the sheet. Quick actions and grades share that
  // slot, and pointerEvents hand it from one to the other at the reveal. The word's width is what
  // the margins leave: 390 gives 358, or 326 with a card frame, which takes 32 more.
  return (
    <>
      <Animated.View className="absolute top-0" style={[{ left: SIDE, right: SIDE, bottom: foot }, entryStyle]}>
        {layout.card && <Deck cardsBehind={cardsLeft - 1} />}
        <CardFront
          card={card}
          level={row.level}
          layout={layout}
          width={size.width - 2 * SIDE - (layout.card ? 32 : 0)}
          phonetic={answer.phonetic}
          isRevealed={isRevealed}
          motion={motion}
          onReveal={onReveal}
          onSpeak={() => answer.onSpeak('en-US')}
          quickActions={quickActions}
        />
        {!isSheet && answerSide}
      </Animated.View>
      {isSheet && answerSide}
      <View
        className="absolute justify-center"
        style={[boxNone, { left: SIDE, right: SIDE, bottom: inset, height: layout.bottomSlot }]}
      >
        {layout.frontActions === 'underWord' && !isRevealed && (
          // "Tap anywhere" holds for the foot of the screen, too.
          <Pressable aria-hidden focusable={false} onPress={onReveal} className="absolute inset-0" />
        )}
        {layout.frontActions !== 'underWord' && (
          <Animated.View pointerEvents={isRevealed ? 'none' : 'box-none'} className="gap-3" style={motion.frontStyle}>
            {layout.frontActions === 'cta' && <RevealButton isFilled={layout.bigNok} onPress={onReveal} />}
            {quickActions}
          </Animated.View>
        )}
        {hasAnswer && (
          <Animated.View
            aria-hidden={!isRevealed}
            pointerEvents={isRevealed ? 'box-none' : 'none'}
            className="absolute inset-0 justify-center"
            style={motion.gradesStyle}
          >
            {hasGrades && (
              <ReviewGradeBar
                level={row.level}
                variant={layout.grades}
                gradesEnabled={gradesEnabled}
                highlightGrade={isGradeCoached ? 'good' : null}
                onGrade={onGrade}
              />
            )}
          </Animated.View>
        )}
      </View>
    </>
  );
}

const SHEET =
  'rounded-t-[28px] border-t border-noka-surface-outlineVariant/50 bg-noka-surface-containerHigh pt-5 dark:bg-noka-surface-containerLow';

/** The answer is drawn while the learner thinks, at the latest when it is asked for. */
function useAnswerMounted(isRevealed: boolean): boolean {
  const [isMounted, setIsMounted] = useState(isRevealed);
  // Set while rendering, so React starts over before it shows anything, and no frame is revealed
  // without its answer. The condition ends the loop. Nothing sets it back: a card that is hidden
  // again keeps its answer mounted.
  if (isRevealed && !isMounted) setIsMounted(true);
  // The usual way: the answer is mounted once the app is at rest. A reveal that comes first
  // changes isMounted, and the effect's cleanup then ends the wait.
  useEffect(() => (isMounted ? undefined : afterInteractions(() => setIsMounted(true))), [isMounted]);
  return isMounted;
}

/** The answer scrolls out of sight softly, and never behind the words of the grades. */
function EdgeFade({ layout, height }: { layout: CardLayout; height: number }) {
  const colors = EDGES[useIsDark() ? 'dark' : 'light'];
  const color = layout.answer === 'sheet' ? colors.sheet : layout.card ? colors.card : colors.page;
  // Adds an alpha of zero to the same colour, as in #10213b00, so the fade changes only in opacity
  // and not in tint.
  const clear = `${color}00`;
  const isSheet = layout.answer === 'sheet';
  // On a sheet the fade is as high as the foot and solid from a quarter on: of 148, the upper 37
  // fade and the other 111 hide the text behind the grades. Elsewhere it is a strip of 24 that
  // gets solid just before its end.
  return (
    <Scrim
      colors={[clear, color, color]}
      locations={isSheet ? [0, 0.25, 1] : [0, 0.95, 1]}
      style={{ top: 'auto', height }}
    />
  );
}

/**
 * Each must be a six-digit hex colour, because two alpha digits are appended. The card colours
 * equal the lower colours of the gradient in Deck; change them together, or the fade shows as a
 * stripe.
 */
const EDGES = {
  dark: { page: '#0a1628', card: '#10213b', sheet: '#0f203b' },
  light: { page: '#F7F5F0', card: '#f6f1e6', sheet: '#FFFFFF' },
};

/** The card's frame, with those that follow looking out below it. */
function Deck({ cardsBehind }: { cardsBehind: number }) {
  const isDark = useIsDark();
  const frame = 'absolute rounded-[28px] border border-noka-surface-outlineVariant/50';
  // The farther frame is drawn first, so the nearer one covers it. With two cards left, one is
  // behind and only place 1 is drawn; with three or more, both are. Place 2 is 24 narrower on each
  // side and looks out twice as far below.
  return (
    <View className="pointer-events-none absolute inset-0">
      {[2, 1].map(
        (place) =>
          cardsBehind >= place && (
            <View
              key={place}
              className={`${frame} bg-noka-surface-container`}
              style={{ top: 12 * place, left: 12 * place, right: 12 * place, bottom: -DECK_PEEK * place }}
            />
          ),
      )}
      <View className={`${frame} inset-0 overflow-hidden`}>
        <Scrim colors={isDark ? ['#1a3358', '#10213b'] : ['#ffffff', '#f6f1e6']} />
      </View>
    </View>
  );
}

/**
 * The flag picks the wording as well as the look. Unfilled, the accent colours border and text;
 * filled, it is the background and the text turns dark.
 */
function RevealButton({ isFilled, onPress }: { isFilled: boolean; onPress: () => void }) {
  const { t } = useTranslation();
  const accent = useAccent();
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      className="h-14 items-center justify-center rounded-full border-[1.5px] px-5 active:opacity-80"
      style={{ borderColor: accent, backgroundColor: isFilled ? accent : undefined }}
    >
      <AppText
        className="text-center text-base font-bold"
        style={{ color: isFilled ? nokaPalette.shared.midnightBase : accent }}
      >
        {t(isFilled ? 'review.layouts.e_cta' : 'review.layouts.d_cta')}
      </AppText>
    </Pressable>
  );
}
