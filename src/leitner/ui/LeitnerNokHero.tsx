/*
 * Shows the state of today's reviews through Nok and offers the action that fits it. The due count
 * gives a mood, and the mood picks the controls: start buttons on a usual day, a choice of short
 * sessions for a backlog, and a scene or a way to the library when nothing is due. The spoken line
 * is chosen separately from the count, the streak and the days away, so line and controls can
 * follow different reasons. Petting Nok replaces that line for a moment without touching the rest.
 */
import { useRouter } from 'expo-router';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import type { DailyScene } from '@/api/shapes/scenes';
import { useDailyScene } from '@/catalog/data/finishedScenes';
import { scenePlayerHref } from '@/catalog/model/sceneLinks';
import { DailySceneCard } from '@/catalog/ui/DailySceneCard';
import type { NokHandle, NokMood } from '@/mascot/model/nokMood';
import { Nok } from '@/mascot/ui/Nok';
import { useNokPetting } from '@/mascot/ui/useNokPetting';
import { Scrim } from '@/platform/scrim';
import { AppText } from '@/shell/kit/AppText';
import { Card } from '@/shell/kit/Card';
import { Chip } from '@/shell/kit/Chip';
import { FlameIcon } from '@/shell/kit/flame/FlameIcon';
import { MainButton } from '@/shell/kit/MainButton';
import { useInFront } from '@/shell/routing/useInFront';
import { useColors } from '@/shell/theme/useColors';
import {
  dailyIndex,
  emptyLineIndex,
  estimateReviewMinutes,
  LEITNER_SHORT_SESSIONS,
  leitnerHubMood,
  leitnerNokMoment,
  nokFace,
  type NokMoment,
} from '../model/hub';
import { ReviewStyleButtons } from './ReviewStyleButtons';

interface LeitnerNokHeroProps {
  /** Cards due now, new ones among them. */
  dueCount: number;
  /**
   * Part of dueCount and not added to it: the card subtracts it to tell how many of the due cards
   * are repeats.
   */
  newCount: number;
  /** Without one, nothing has been reviewed either. */
  hasCards: boolean;
  /**
   * Null and 0 both leave out the flame badge.
   */
  streak: number | null;
  daysAway: number | null;
  /** Decides which line Nok says today. */
  today: Date;
  canSuggestScene: boolean;
  /** Without a size, all due cards. */
  onStart: (size?: number) => void;
  /**
   * Offered when nothing is due and there is no scene to show.
   */
  onBrowse: () => void;
}

/** Nok tells what there is to review today, and the learner starts it here. */
export function LeitnerNokHero(props: LeitnerNokHeroProps) {
  const { dueCount, newCount, canSuggestScene, onStart, onBrowse } = props;
  const { t } = useTranslation();
  const router = useRouter();
  // Matters in a backlog alone, where it is both the number of cards to start with and the number
  // put into Nok's line.
  const [size, setSize] = useState<number>(LEITNER_SHORT_SESSIONS[0]);
  const mood = leitnerHubMood(dueCount);
  const isEmpty = mood === 'empty';
  const isBacklog = mood === 'backlog';
  // Asked for when there is nothing to review and a scene may be suggested. The check on isEmpty
  // below is needed as well, so that a scene loaded earlier does not stay on the card once cards
  // are due. Until one arrives, the library button stands in its place.
  const { data: scene } = useDailyScene({ enabled: isEmpty && canSuggestScene });
  const shownScene = isEmpty ? scene : null;
  const { line, face } = useTodaysLine(props, size);
  // The route wants the id under the name sceneId; the other fields go along unchanged.
  const openScene = ({ id, ...rest }: DailyScene) =>
    router.push(scenePlayerHref({ ...rest, sceneId: id, source: 'home_card' }));

  // On a usual day the parts are joined and those that don't apply drop out. With 12 due and 4 new
  // it tells of 4 new, 8 to review and the minutes for all 12; with 3 due and 3 new the middle
  // part is missing. An empty string makes Talk leave the line out, as a scene speaks for itself.
  const subLine = () => {
    if (isEmpty) return shownScene ? '' : t('leitnerNok.emptySub');
    if (isBacklog) return t('leitnerNok.backlogSub');
    return [
      newCount > 0 && t('leitnerNok.newPart', { value: newCount }),
      dueCount > newCount && t('leitnerNok.reviewPart', { value: dueCount - newCount }),
      t('leitnerNok.minutesPart', { value: estimateReviewMinutes(dueCount) }),
    ]
      .filter(Boolean)
      .join(' · ');
  };

  // In a backlog the main buttons start the chosen size, while the underlined link below starts
  // without one and so takes everything due. Both are wrapped in functions without parameters, so
  // nothing a button passes can be taken for a size.
  return (
    <Card className="gap-4">
      <Kicker isDone={isEmpty && props.hasCards} streak={props.streak} />
      <Talk line={line} subLine={subLine()} face={face} isSmall={isEmpty} />
      {isBacklog && (
        <View className="flex-row gap-2">
          {LEITNER_SHORT_SESSIONS.map((own) => (
            <Chip
              key={own}
              fills
              label={t('leitnerNok.chip', { value: own })}
              accessibilityLabel={t('leitnerNok.chipA11y', { count: own, value: own })}
              isSelected={own === size}
              onPress={() => setSize(own)}
            />
          ))}
        </View>
      )}
      {shownScene && <DailySceneCard scene={shownScene} onPress={() => openScene(shownScene)} />}
      {!isEmpty && <ReviewStyleButtons radius={16} onStart={() => (isBacklog ? onStart(size) : onStart())} />}
      {isEmpty && !shownScene && <MainButton label={t('leitnerNok.emptyCta')} onPress={onBrowse} />}
      {isBacklog && (
        <Pressable accessibilityRole="button" hitSlop={8} onPress={() => onStart()} className="self-center">
          <AppText className="text-sm text-noka-text-secondary underline">
            {t('leitnerNok.reviewAll', { value: dueCount })}
          </AppText>
        </Pressable>
      )}
    </Card>
  );
}

/** What Nok says, and how he looks while he says it. */
function useTodaysLine({ dueCount, hasCards, daysAway, streak, today }: LeitnerNokHeroProps, size: number) {
  const { t } = useTranslation();
  // The index depends on the number of lines and on the date, so Nok does not change his words
  // from one render to the next.
  const choose = (count: number) => dailyIndex(count, today);
  const pick = (moment: NokMoment, value: number): { line: string; face: NokMood } => {
    // Typed as unknown because a translation may hold a list or a single text. A single text is
    // used as it is, with the face for index 0.
    const lines: unknown = t(`leitnerNok.${moment}`, { value, returnObjects: true });
    if (!Array.isArray(lines)) return { line: String(lines), face: nokFace(moment, 0) };
    // Line and face share this index, so a language must keep its lines in the same order as the
    // others, or Nok's look won't suit his words. An empty day has its own rule, which also takes
    // into account whether there are any cards.
    const index = moment === 'empty' ? emptyLineIndex(lines.length, hasCards, choose) : choose(lines.length);
    return { line: String(lines[index]), face: nokFace(moment, index) };
  };
  // The order is the priority: an empty day comes first, then a return or a streak, and these go
  // before the backlog. On a backlog day with a streak moment, Nok speaks of the streak while the
  // session chips are still shown, because those go by the mood.
  const mood = leitnerHubMood(dueCount);
  if (mood === 'empty') return pick('empty', 0);
  const moment = leitnerNokMoment({ dueCount, daysAway, streak });
  if (moment === 'welcomeBack') return pick('welcomeBack', 0);
  if (moment === 'streak') return pick('streak', streak ?? 0);
  if (mood === 'backlog') return pick('backlog', size);
  // One card has a line of its own, since the lines for 'start' are given a number to speak of.
  return dueCount === 1 ? { line: t('leitnerNok.startOne'), face: 'happy' as const } : pick('start', dueCount);
}

/**
 * The tick means that the work is done, so it needs cards as well as an empty day; someone without
 * cards gets the ordinary heading.
 */
function Kicker({ isDone, streak }: { isDone: boolean; streak: number | null }) {
  const { t } = useTranslation();
  const { success } = useColors();
  return (
    <View className="min-h-7 flex-row items-center justify-between">
      {isDone ? (
        <View className="flex-row items-center gap-1.5">
          <CircleCheck size={18} color={success} />
          <AppText className="text-sm font-semibold text-noka-text-secondary">{t('leitnerNok.emptyBadge')}</AppText>
        </View>
      ) : (
        <AppText className="text-sm font-semibold text-noka-text-gold">{t('leitnerNok.kicker')}</AppText>
      )}
      {streak !== null && streak > 0 && (
        <View className="flex-row items-center gap-1.5 rounded-full bg-noka-primary/15 px-3 py-1">
          <FlameIcon size={14} state="lit" />
          <AppText className="text-xs font-semibold">
            {t('leitnerNok.streakDays', { count: streak, value: streak })}
          </AppText>
        </View>
      )}
    </View>
  );
}

/**
 * In milliseconds, counted from the last thing he said.
 */
const SPOKEN_MS = 2_600;

interface TalkProps {
  line: string;
  subLine: string;
  face: NokMood;
  /** Only his head, when there is nothing to do. */
  isSmall: boolean;
}

function Talk({ line, subLine, face, isSmall }: TalkProps) {
  const { t } = useTranslation();
  const nok = useRef<NokHandle>(null);
  // An object and not a bare string, so that the same words said twice are still a new value and
  // start the timer again.
  const [spoken, setSpoken] = useState<{ text: string } | null>(null);
  // The cleanup stops the earlier timer. Words spoken at 0 and again at 1000 ms disappear at 3600;
  // without it the first timer would remove them at 2600. It also stops the timer when the card
  // goes away.
  useEffect(() => {
    if (!spoken) return;
    const timer = setTimeout(() => setSpoken(null), SPOKEN_MS);
    return () => clearTimeout(timer);
  }, [spoken]);
  const { onPet, tickled } = useNokPetting(nok, (text) => setSpoken({ text }));
  // Pauses Nok while the screen is not in front, so he isn't animated out of sight.
  const isActive = useInFront();
  // Spoken words take the place of the main line alone, and the line under it stays. While he is
  // tickled, his laugh goes before the face chosen for the day.
  return (
    <View className="flex-row items-center gap-3">
      <View className="flex-1 gap-1">
        <AppText className="text-[17px] font-bold leading-7">{spoken?.text ?? line}</AppText>
        {subLine !== '' && <AppText className="text-sm text-noka-text-secondary">{subLine}</AppText>}
      </View>
      <Pressable
        accessibilityRole="image"
        accessibilityLabel={t('path.nok.a11y')}
        onPress={onPet}
        className={`items-center justify-center overflow-hidden ${isSmall ? 'size-[52px] rounded-full' : 'h-[84px] w-[76px] rounded-2xl'}`}
      >
        <Scrim colors={['#2a5189', '#17325c']} />
        <Nok
          ref={nok}
          view={isSmall ? 'head' : 'full'}
          size={isSmall ? 44 : 64}
          mood={tickled ? 'laugh' : face}
          charge={100}
          paused={!isActive}
        />
      </Pressable>
    </View>
  );
}
