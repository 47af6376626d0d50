/*
 * Lays out the learn tab from what the hub hook reports, and turns presses into routes. The hook's
 * arrival value decides the top of the page: a placeholder while cards arrive, a notice when that
 * failed, and otherwise either Nok's card or a plain summary. The boxes and section tiles below
 * are laid out in each of these states, but show no counts until the cards are known. Adding a
 * card is the one flow kept in local state; reviews and the other sections are opened through the
 * router.
 */
import { useRouter } from 'expo-router';
import Plus from 'lucide-react-native/icons/plus';
import Search from 'lucide-react-native/icons/search';
import Settings from 'lucide-react-native/icons/settings';
import { useState, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ACADEMY_STACK_HREF } from '@/catalog/model/academyHref';
import { LearnTourStart } from '@/onboarding/ui/LearnTourStart';
import { buildReviewHref } from '@/review/model/reviewParams';
import { AttentionRing } from '@/shell/coach/AttentionRing';
import { useIsLearnTourActive, useIsStartDueReviewCoached } from '@/shell/coach/coachStore';
import { OnboardingCoachArrow } from '@/shell/coach/OnboardingCoachArrow';
import { DirectionalPlayIcon } from '@/shell/header/DirectionalPlayIcon';
import { useAppInteger } from '@/shell/i18n/useAppInteger';
import { AppText } from '@/shell/kit/AppText';
import { Card } from '@/shell/kit/Card';
import { IconButton } from '@/shell/kit/IconButton';
import { Skeleton } from '@/shell/kit/Skeleton';
import { useColors } from '@/shell/theme/useColors';
import { useIsDark } from '@/shell/theme/useIsDark';
import { useLearnHub } from '../data/useLearnHub';
import { LEITNER_BUCKETS, type LeitnerBucket } from '../model/leitnerWord';
import { ActiveWordsEntryCard } from './ActiveWordsEntryCard';
import { AddCardByHand } from './AddCardByHand';
import { FirstCardsNotice } from './FirstCardsNotice';
import { LearnSectionIcon, type LearnSectionKind } from './LearnSectionIcon';
import { LeitnerNokHero } from './LeitnerNokHero';
import { StatTile } from './StatTile';

/**
 * 'due' is not a box but a count shown in the summary, and it shares its colour with the review
 * box. The Record type demands a colour for any bucket that is added. Class names are written out
 * whole, since Tailwind finds them in the source text and would miss names put together at run
 * time.
 */
const TINTS: Record<LeitnerBucket | 'due', string> = {
  new: 'bg-[#e4f5ea]',
  learning: 'bg-[#fbf0d6]',
  due: 'bg-[#e3effd]',
  review: 'bg-[#e3effd]',
  mastered: 'bg-[#eceff3]',
};

/** The learn tab: today's cards, the boxes, and the ways to everything that is learned from films. */
export function LearnScreen() {
  const { t } = useTranslation();
  const router = useRouter();
  const { top, bottom } = useSafeAreaInsets();
  const { text } = useColors();
  const [isAdding, setIsAdding] = useState(false);
  // What is not named here stays together in hub and is spread into Nok's card as it is, so a
  // field renamed in the hook must be renamed in that card's props too.
  const { total, boxes, isHubShown, isReading, arrival, isLearner, ...hub } = useLearnHub();
  // False after a failed arrival as well as during it. Counts must hang on this and not on the
  // numbers themselves, or an unread box would pass for an empty one.
  const isKnown = arrival === 'done';
  // A new learner is shown one button, not what Nok has to say.
  const isTour = useIsLearnTourActive();
  // While the tour runs, the summary card takes Nok's place even if the hub is switched on.
  const hasNok = isHubShown && !isTour;
  // Used twice, for the button and for the room under the scrolled content. With a bottom inset of
  // 34 the button sits 170 up, and the content ends with 170 + 58 for the button's height + 20 of
  // air = 248, so the last tiles can be scrolled clear of it.
  const addButtonBottom = Math.max(bottom + 136, 124);
  // A limit marks the review as started from a backlog, so startDue(10) has the source
  // 'hub_backlog' and startDue() has 'hub'. It must not be given directly to a press handler,
  // since the press event would then arrive as the limit.
  const startDue = (limit?: number) => router.push(buildReviewHref({ limit, source: limit ? 'hub_backlog' : 'hub' }));
  return (
    <View className="flex-1 bg-noka-background">
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerClassName="gap-4 px-4"
        contentContainerStyle={{ paddingTop: top + 12, paddingBottom: addButtonBottom + 58 + 20 }}
      >
        <View className="min-h-12 flex-row items-center gap-3">
          <AppText accessibilityRole="header" numberOfLines={1} className="flex-1 text-2xl font-bold">
            {t('learn.title')}
          </AppText>
          {/* The tour's way out stands in their place. */}
          {!isTour && (
            <>
              <IconButton filled label={t('dictionary.searchPlaceholder')} onPress={() => router.push('/dictionary')}>
                <Search size={20} color={text} />
              </IconButton>
              <IconButton
                filled
                label={t('dictionary.settings.title')}
                onPress={() => router.push('/learn-dictionary-settings')}
              >
                <Settings size={20} color={text} />
              </IconButton>
            </>
          )}
        </View>
        {arrival === 'arriving' && <TodaySkeleton />}
        {arrival === 'failed' && <FirstCardsNotice />}
        {isKnown && hasNok && (
          <LeitnerNokHero
            {...hub}
            hasCards={total > 0}
            canSuggestScene={isLearner}
            onStart={startDue}
            onBrowse={() => router.push('/(tabs)/library')}
          />
        )}
        {isKnown && !hasNok && (
          <SummaryCard boxes={boxes} dueCount={hub.dueCount} onStart={() => router.push(buildReviewHref())} />
        )}
        {/* Today's card may be higher than its placeholder: nothing is in sight that it would push away a moment later. */}
        <View className={`gap-4 ${isReading ? 'opacity-0' : ''}`}>
          <BoxesCard
            boxes={boxes}
            isKnown={isKnown}
            hasCards={total > 0}
            onOpenWords={() => router.push('/leitner-words')}
            onOpenBox={(box) => router.push(buildReviewHref({ mode: 'box', box }))}
          />
          <ActiveWordsEntryCard
            masteredCount={boxes.mastered}
            onPress={() => router.push('/active-words?source=learn')}
          />
          <SectionTiles cardTotal={isKnown ? total : 0} />
        </View>
      </ScrollView>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('learn.draft_modal.title')}
        onPress={() => setIsAdding(true)}
        className="absolute end-5 size-[58px] items-center justify-center rounded-full bg-noka-primary shadow-lg active:opacity-90"
        style={{ bottom: addButtonBottom }}
      >
        <Plus size={28} color="#0a1628" strokeWidth={2.4} />
      </Pressable>
      <AddCardByHand open={isAdding} onClose={() => setIsAdding(false)} />
      {isTour && arrival !== 'arriving' && <LearnTourStart hasCards={isKnown && hub.dueCount > 0} />}
    </View>
  );
}

/** Nothing can be said of today before the cards are known. As high as Nok's card on a usual day. */
function TodaySkeleton() {
  // The heights follow the parts of Nok's card: 28 for the line with the streak, 84 for his
  // picture and 48 where the start button comes. If those change, these should change with them,
  // or the page jumps when the cards arrive.
  const isDark = useIsDark();
  return (
    <Card className="gap-4">
      <View className="h-7 justify-center">
        <Skeleton isDark={isDark} className="h-4 w-16" />
      </View>
      <View className="h-[84px] justify-center gap-3">
        <Skeleton isDark={isDark} className="h-5 w-3/5" />
        <Skeleton isDark={isDark} className="h-4 w-2/5" />
      </View>
      <Skeleton isDark={isDark} rounded="2xl" className="h-12" />
    </Card>
  );
}

/**
 * A Record and not a partial one: a box without cards must be present with 0, since the tiles read
 * the numbers without a check.
 */
interface BoxCounts {
  boxes: Record<LeitnerBucket, number>;
}

/** In the place of Nok's card, for who prefers to learn without him. */
function SummaryCard({ boxes, dueCount, onStart }: BoxCounts & { dueCount: number; onStart: () => void }) {
  const { t } = useTranslation();
  // Switches the ring and the arrow around the play button and nothing else; the button works the
  // same without them.
  const isPointedAt = useIsStartDueReviewCoached();
  return (
    // The arrow under the button lies over what follows.
    <Card className="z-10">
      <View className="flex-row items-stretch gap-2">
        <StatTile className={TINTS.new} value={boxes.new} label={t('learn.new_cards')} />
        <StatTile className={TINTS.due} value={dueCount} label={t('learn.review_again')} />
        <StatTile className={TINTS.mastered} value={boxes.mastered} label={t('learn.passed')} />
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('onboarding.leitner.startReview')}
          onPress={onStart}
          className="w-[68px] items-center justify-center rounded-2xl bg-noka-primary active:opacity-85"
        >
          <AttentionRing active={isPointedAt} borderRadius={16} />
          <OnboardingCoachArrow visible={isPointedAt} layout="inline" pointing="up" />
          <DirectionalPlayIcon size={28} color="#0a1628" />
        </Pressable>
      </View>
    </Card>
  );
}

/**
 * The counts come with a flag beside them because 0 alone is ambiguous: it may mean an empty box
 * or cards that have not been read.
 */
interface BoxesCardProps extends BoxCounts {
  /** Before, nobody can say how many there are. */
  isKnown: boolean;
  /**
   * Shows or hides the link to the word list; the box tiles go by their own counts.
   */
  hasCards: boolean;
  onOpenWords: () => void;
  /**
   * Receives the bucket of the pressed tile, which the screen turns into a review of that box
   * alone.
   */
  onOpenBox: (box: LeitnerBucket) => void;
}

/**
 * Draws one tile per bucket in the order of LEITNER_BUCKETS. An unknown count appears as a dash,
 * and a box with 0 cards is disabled, so no review is opened on an empty box. With 3 learning
 * cards and no mastered ones, the first tile shows 3 and can be pressed, while the second shows 0
 * and cannot.
 */
function BoxesCard({ boxes, isKnown, hasCards, onOpenWords, onOpenBox }: BoxesCardProps) {
  const { t } = useTranslation();
  return (
    <Card>
      <View className="flex-row items-center gap-2">
        <LearnSectionIcon kind="leitner" size={34} />
        <AppText accessibilityRole="header" className="flex-1 text-base font-bold">
          {t('learn.all_boxes')}
        </AppText>
        {hasCards && (
          <Pressable accessibilityRole="link" hitSlop={8} onPress={onOpenWords} className="active:opacity-60">
            <AppText className="text-sm font-semibold text-noka-text-gold">{t('leitner_words.see_words')}</AppText>
          </Pressable>
        )}
      </View>
      <View className="flex-row gap-2">
        {LEITNER_BUCKETS.map((box) => (
          <StatTile
            key={box}
            className={TINTS[box]}
            value={isKnown ? boxes[box] : '–'}
            label={t(`learn.boxes.${box}`)}
            disabled={boxes[box] === 0}
            onPress={() => onOpenBox(box)}
          />
        ))}
      </View>
    </Card>
  );
}

/**
 * In display order, three to a row. The review links are built once, when the module loads, so
 * they can't depend on anything the screen learns later. Labels and hints are translation keys,
 * translated on render to follow the language. 'as const' keeps keys and routes as literal types,
 * while 'satisfies' still checks the shape. The kind picks the icon and is also the React key, so
 * it must not occur twice.
 */
const TILES = [
  {
    kind: 'words',
    label: 'learn.tiles.my_words',
    hint: 'leitner_words.entry_subtitle',
    href: '/leitner-words',
  },
  {
    kind: 'weekly',
    label: 'learn.tiles.weekly',
    hint: 'learn.weekly_cards_subtitle',
    href: buildReviewHref({ mode: 'weekly' }),
  },
  {
    kind: 'random',
    label: 'learn.tiles.random',
    hint: 'learn.random_review_subtitle',
    href: buildReviewHref({ mode: 'random' }),
  },
  {
    kind: 'roadmap',
    label: 'learn.tiles.grammar_roadmap',
    hint: 'learn.grammar_roadmap_subtitle',
    href: '/grammar-roadmap',
  },
  {
    kind: 'smart',
    label: 'learn.tiles.smart_grammar',
    hint: 'learn.smart_grammar_subtitle',
    href: '/smart-grammar',
  },
  { kind: 'academy', label: 'learn.tiles.academy', hint: 'learn.academy_subtitle', href: ACADEMY_STACK_HREF },
] as const satisfies { kind: LearnSectionKind; label: string; hint: string; href: string }[];

/**
 * Only the words tile carries a badge, and a total of 0 hides it. The screen also passes 0 while
 * the cards are unknown, so no badge appears early. The negative margin of 5 cancels the tiles'
 * own padding at the outer edges, which leaves 10 between neighbours and none at the sides.
 */
function SectionTiles({ cardTotal }: { cardTotal: number }) {
  const { t } = useTranslation();
  const router = useRouter();
  const integer = useAppInteger();
  return (
    <View className="-m-[5px] flex-row flex-wrap">
      {TILES.map(({ kind, label, hint, href }) => (
        <SectionTile key={kind} kind={kind} label={t(label)} hint={t(hint)} onPress={() => router.push(href)}>
          {kind === 'words' && cardTotal > 0 && (
            <View className="absolute start-1.5 top-1.5 rounded-full bg-noka-primary px-2 py-0.5">
              <AppText className="text-xs font-bold text-[#0a1628]">{integer(cardTotal)}</AppText>
            </View>
          )}
        </SectionTile>
      ))}
    </View>
  );
}

/**
 * Label and hint arrive translated. They also serve as the spoken label and hint, though the hint
 * is not drawn on the tile.
 */
interface SectionTileProps {
  kind: LearnSectionKind;
  label: string;
  hint: string;
  onPress: () => void;
  /** A badge in the corner. */
  children: ReactNode;
}

/**
 * The visible label gets non-breaking spaces, so it has no place to wrap and shrinks to fit
 * instead, from 13 down to about 9 at the scale of 0.7. The negative side margin lends it the
 * card's padding before that is needed. Screen readers get the label with its ordinary spaces.
 */
function SectionTile({ kind, label, hint, onPress, children }: SectionTileProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      onPress={onPress}
      className="w-1/3 p-[5px] active:opacity-80"
    >
      <Card compact className="items-center">
        <LearnSectionIcon kind={kind} size={60} />
        <View className="-mx-3 self-stretch">
          <AppText
            adjustsFontSizeToFit
            minimumFontScale={0.7}
            numberOfLines={1}
            className="text-center text-[13px] font-semibold"
          >
            {label.replaceAll(' ', '\u00a0')}
          </AppText>
        </View>
        {children}
      </Card>
    </Pressable>
  );
}
