/*
 * Closes a review session in one of two shapes. With at least one graded card it shows confetti, a
 * tally and perhaps a mastered milestone, and offers more cards; otherwise it shows an empty state
 * that leads to a scene. The component first settles which moment applies, then picks one of that
 * moment's translated lines by a random draw kept for its lifetime. The same index gives the
 * mascot's face, so words and expression belong together.
 */
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { emptyLineIndex, nokFace } from '@/leitner/model/hub';
import type { NokHandle, NokMood } from '@/mascot/model/nokMood';
import { Nok } from '@/mascot/ui/Nok';
import { useNokPetting } from '@/mascot/ui/useNokPetting';
import { Scrim } from '@/platform/scrim';
import { useAppInteger } from '@/shell/i18n/useAppInteger';
import { AppText } from '@/shell/kit/AppText';
import { PillButton } from '@/shell/kit/MainButton';
import { useInFront } from '@/shell/routing/useInFront';
import { useIsDark } from '@/shell/theme/useIsDark';
import type { FirstGradeTally } from '../../model/grades';
import { Confetti, type Snippet } from './Confetti';

/**
 * Drawn only after graded sessions. No piece has a height, so all are squares, and the one with 0
 * degrees stands upright.
 */
const CONFETTI: readonly Snippet[] = [
  { top: 6, start: '14%', width: 8, color: '#C9A962', degrees: 20 },
  { top: 44, end: '12%', width: 8, color: '#6FD3FF', degrees: -30 },
  { top: 120, start: '6%', width: 7, color: '#2ED573', degrees: 0 },
  { top: 104, end: '6%', width: 8, color: '#FFA502', degrees: 45 },
];

interface LeitnerNokCompletionProps {
  /**
   * Asking for "done" is not enough: without a graded card in the tally, the empty state is shown.
   */
  variant: 'done' | 'empty';
  tally: FirstGradeTally | null;
  /** Any at all, due or not. */
  hasCards: boolean;
  /** How many cards could follow. */
  moreSize: number | null;
  /** A number of mastered cards that was just reached. */
  masteredMilestone: number | null;
  /**
   * Offered in both shapes, as the main button after grading and as the quiet link when empty.
   * onMore needs a graded session and a moreSize that is neither null nor 0, and onScene belongs
   * to the empty state alone.
   */
  onDone: () => void;
  onMore: () => void;
  onScene: () => void;
}

/** Nok closes the review: how it went, and what could come next. */
export function LeitnerNokCompletion(props: LeitnerNokCompletionProps) {
  const { variant, tally, hasCards, moreSize, masteredMilestone, onDone, onMore, onScene } = props;
  const { t } = useTranslation();
  const integer = useAppInteger();
  // The tally if there is something to show, else null. All choices below hang on this one value,
  // so a "done" with a total of 0 gets no confetti, tiles or milestone.
  const graded = variant === 'done' && tally && tally.total > 0 ? tally : null;
  // Five graded cards with none known give "doneNone"; a single known card is enough for "done".
  const moment = graded ? (graded.known > 0 ? 'done' : 'doneNone') : 'empty';
  // React calls Math.random once, on mounting. Drawing in the render itself could swap the line
  // and the face whenever a prop changes.
  const [draw] = useState(Math.random);
  const lines = t(`leitnerNok.${moment}`, { returnObjects: true });
  // The draw is below 1, so the index stays below the count: 0.7 with four lines gives floor(2.8),
  // which is 2.
  const choose = (count: number) => Math.floor(draw * count);
  // After grading, every line of the moment can come up. When empty, emptyLineIndex decides, using
  // hasCards and the same draw.
  const place = graded ? choose(lines.length) : emptyLineIndex(lines.length, hasCards, choose);
  return (
    <View className="w-full items-center gap-5">
      {graded && <Confetti snippets={CONFETTI} />}
      <NokOnStage isLarge={graded !== null} mood={nokFace(moment, place)} />
      <View className="gap-1.5 px-2">
        <AppText accessibilityRole="header" className="text-center text-2xl font-extrabold leading-9">
          {lines[place]}
        </AppText>
        {!graded && (
          <AppText className="text-center text-sm text-noka-text-secondary">{t('leitnerNok.emptySub')}</AppText>
        )}
      </View>
      {graded && masteredMilestone ? <MasteredRow value={masteredMilestone} /> : null}
      {graded && (
        <View className="w-full flex-row gap-2.5">
          {(['known', 'hard', 'again'] as const).map((kind) => (
            <TallyTile key={kind} kind={kind} count={integer(graded[kind])} />
          ))}
        </View>
      )}
      <View className="mt-1 w-full gap-3">
        {graded ? (
          <>
            <PillButton label={t('leitnerNok.doneCta')} onPress={onDone} />
            {moreSize ? (
              <PillButton kind="secondary" label={t('leitnerNok.moreCta', { value: moreSize })} onPress={onMore} />
            ) : null}
          </>
        ) : (
          <>
            <PillButton label={t('leitnerNok.emptyCta')} onPress={onScene} />
            <Pressable
              accessibilityRole="button"
              hitSlop={8}
              onPress={onDone}
              className="self-center py-1 active:opacity-60"
            >
              <AppText className="text-sm font-medium text-noka-text-secondary">{t('review.return_to_learn')}</AppText>
            </Pressable>
          </>
        )}
      </View>
    </View>
  );
}

/**
 * The mascot on a round, dark stage that clips whatever reaches past its edge. Petting state lives
 * here, so a tickle does not render the whole ending again.
 */
function NokOnStage({ isLarge, mood }: { isLarge: boolean; mood: NokMood }) {
  const { t } = useTranslation();
  const nok = useRef<NokHandle>(null);
  const { onPet, tickled } = useNokPetting(nok);
  const isActive = useInFront();
  // Goes with the mascot's size below: 136 on a stage of 176, or 116 on one of 152. Change them
  // together to keep the rim around it.
  const width = isLarge ? 176 : 152;
  return (
    <Pressable
      accessibilityRole="image"
      accessibilityLabel={t('path.nok.a11y')}
      onPress={onPet}
      className="items-center justify-center overflow-hidden rounded-full"
      style={{ width, height: width }}
    >
      <Scrim colors={['#1A2A44', '#070B14']} />
      <Nok
        ref={nok}
        view="full"
        size={isLarge ? 136 : 116}
        charge={100}
        mood={tickled ? 'laugh' : mood}
        paused={!isActive}
      />
    </Pressable>
  );
}

/**
 * The number shrinks to stay on one line, as its green square has a fixed size.
 */
function MasteredRow({ value }: { value: number }) {
  const { t } = useTranslation();
  const integer = useAppInteger();
  return (
    <View className="w-full flex-row items-center gap-3 rounded-2xl border border-[#2ed573]/35 bg-[#2ed573]/10 px-3.5 py-3">
      <View className="size-12 items-center justify-center rounded-xl bg-[#2ed573] px-1">
        <AppText numberOfLines={1} adjustsFontSizeToFit className="text-lg font-extrabold text-noka-text-onSecondary">
          {integer(value)}
        </AppText>
      </View>
      <View className="flex-1 gap-0.5">
        <AppText className="text-sm font-bold">{t('leitnerMilestone.masteredTitle', { value })}</AppText>
        <AppText className="text-xs text-noka-text-secondary">{t('leitnerMilestone.masteredSub')}</AppText>
      </View>
    </View>
  );
}

/**
 * Each key is also a field of the tally and the name of a text under leitnerNok, so a new kind
 * needs all three. The border colour serves both themes, the count colour only the dark one.
 */
const TILES = {
  known: { border: 'rgba(46, 213, 115, 0.35)', count: '#6EE7A0' },
  hard: { border: 'rgba(255, 165, 2, 0.35)', count: '#FFC56B' },
  again: { border: 'rgba(88, 166, 255, 0.35)', count: '#9CC8FF' },
};

function TallyTile({ kind, count }: { kind: keyof typeof TILES; count: string }) {
  const { t } = useTranslation();
  // In the light theme the style becomes false, which React Native ignores, so the count keeps the
  // default text colour.
  const isDark = useIsDark();
  return (
    <View
      className="flex-1 items-center gap-0.5 rounded-2xl border px-1 py-3"
      style={{ borderColor: TILES[kind].border }}
    >
      <AppText className="text-2xl font-extrabold" style={isDark && { color: TILES[kind].count }}>
        {count}
      </AppText>
      <AppText className="text-center text-xs text-noka-text-secondary">{t(`leitnerNok.${kind}`)}</AppText>
    </View>
  );
}
