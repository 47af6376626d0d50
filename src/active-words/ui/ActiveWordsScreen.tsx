/*
 * Shows the practice as one screen whose body follows the session's phase: a home view, then a
 * card for the current word, then a summary. The overview query feeds the home view and settles
 * whether the practice is locked, while the session hook holds the words, the position in them and
 * the outcomes. Cards hand their results back through the session's callbacks, and the session's
 * next index or phase then picks what is drawn. The overview is fetched again when the screen
 * regains focus, so its counts follow practice done elsewhere.
 */
import { useQuery } from '@tanstack/react-query';
import { useFocusEffect, useLocalSearchParams } from 'expo-router';
import { useCallback, useEffect, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import Animated, { FadeInDown } from 'react-native-reanimated';
import { firstParam } from '@/core/routeParams';
import { useArrival } from '@/core/sync/firstFetch';
import { useUserDatabase } from '@/core/userDatabase';
import { firstCards } from '@/leitner/data/leitnerReads';
import { FirstCardsNotice } from '@/leitner/ui/FirstCardsNotice';
import { AppText } from '@/shell/kit/AppText';
import { GoldButton } from '@/shell/kit/GoldButton';
import { Screen, ScreenBody } from '@/shell/kit/Screen';
import { ScreenHeader } from '@/shell/kit/ScreenHeader';
import { useGoBack } from '@/shell/routing/useGoBack';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';
import { activeWordsAnalytics } from '../data/activeWordsAnalytics';
import { activeWordsOverviewQuery } from '../data/overview';
import { ACTIVE_UNLOCK_MASTERED, sessionWordCount } from '../model/practiceRules';
import type { ActiveOutcome } from '../model/summary';
import { IntroView, LockedView } from './HomeViews';
import { ProduceCard } from './ProduceCard';
import { RecallCard } from './RecallCard';
import { SummaryView } from './SummaryView';
import { TaskHeader } from './TaskHeader';
import { useActiveSession } from './useActiveSession';

/** The learner uses words of their own cards: from memory, in a sentence, aloud. */
export function ActiveWordsScreen() {
  const { t } = useTranslation();
  const goBack = useGoBack();
  const overview = useOverview();
  const arrival = useArrival(firstCards);
  const session = useActiveSession();
  const { phase, words, index, outcomes } = session;
  // Stays false while the overview is still loading, so "not locked" alone does not mean the
  // practice is open. The start button is also held back by `count`, which is 0 until the overview
  // is there.
  const isLocked = overview !== undefined && overview.masteredCount < ACTIVE_UNLOCK_MASTERED;
  // `hasNoWords` overrules the overview's counts. With it set, `count` is 0 even if words were
  // due, which hides the start button and turns the intro into its "nothing today" form.
  const count = overview && !session.hasNoWords ? sessionWordCount(overview.dueCount, overview.freshCount) : 0;
  // Loading counts as home so that the start button stays in place and can show its own loading
  // state.
  const isHome = phase === 'home' || phase === 'loading';
  // Undefined until the overview has come, which keeps the event from being sent with made-up
  // counts.
  useOpenedEvent(overview && { ...overview, locked: isLocked });
  // A running session is told first, before navigation takes the screen away. From home or the
  // summary there is nothing to leave.
  const leave = () => {
    if (phase === 'session') session.leave();
    goBack();
  };

  // Every view begins at the top.
  const view = phase === 'session' ? `card ${index}` : phase === 'summary' ? 'summary' : 'home';
  // The phase is asked before the overview, so a refetch or a changed lock cannot push out a card
  // or summary that is already open.
  const body = () => {
    if (phase === 'session') return <CurrentCard session={session} />;
    if (phase === 'summary') return <SummaryView outcomes={outcomes} onFinish={goBack} onAgain={session.start} />;
    // Nothing for a moment; longer only on a new phone.
    if (!overview) return arrival === 'done' ? null : <FirstCardsNotice />;
    if (isLocked) return <LockedView masteredCount={overview.masteredCount} />;
    return <IntroView overview={overview} isDone={count === 0} />;
  };
  return (
    <Screen avoidsKeyboard>
      <ScreenHeader onBack={leave} trailing={<View className="size-10" />}>
        <AppText accessibilityRole="header" numberOfLines={1} className="flex-1 text-center text-lg font-bold">
          {t('active_words.title')}
        </AppText>
      </ScreenHeader>
      {phase === 'session' && <ProgressDots count={words.length} index={index} outcomes={outcomes} />}
      <ScreenBody key={view}>{body()}</ScreenBody>
      {/* In reach on small phones, too. */}
      {isHome && !isLocked && count > 0 && (
        <View className="px-5 pb-5 pt-2">
          <GoldButton
            label={t('active_words.start_cta', { count, n: count })}
            loading={phase === 'loading'}
            onPress={session.start}
          />
        </View>
      )}
    </Screen>
  );
}

function useOverview() {
  const { data, refetch } = useQuery(activeWordsOverviewQuery(useUserDatabase()));
  // `useCallback` matters here: the focus effect runs again when its callback changes, so an
  // inline function would refetch on every render.
  useFocusEffect(
    useCallback(() => {
      void refetch();
    }, [refetch]),
  );
  return data;
}

function useOpenedEvent(overview: { locked: boolean; masteredCount: number; activeCount: number } | undefined) {
  // `||` rather than `??`, so an empty `source` in the route also counts as 'learn'.
  const source = firstParam(useLocalSearchParams().source) || 'learn';
  // A ref and not state, because marking the event as sent should not cause another render.
  const isSent = useRef(false);
  // Runs after every render on purpose, since the caller builds a new overview object each time
  // and a dependency on it would change anyway. The ref lets the first render with data send the
  // event and stops the later ones.
  useEffect(() => {
    if (!overview || isSent.current) return;
    isSent.current = true;
    const { locked, masteredCount, activeCount } = overview;
    activeWordsAnalytics.opened({ locked, masteredCount, activeCount, source });
  });
}

function CurrentCard({ session }: { session: ReturnType<typeof useActiveSession> }) {
  const { words, index, prompts, companion, onRecallDone, onProduceDone } = session;
  // An index outside the list gives undefined, and then nothing is drawn.
  const word = words[index];
  if (!word) return null;
  // The parent's body is keyed by index, so the next word mounts a new card and no typed text,
  // feedback or retry flag carries over from the last one.
  const { task, stage } = word;
  return (
    <Animated.View entering={FadeInDown.duration(260)} className="gap-4">
      <TaskHeader word={word} />
      {task === 'recall' ? (
        <RecallCard word={word} onDone={onRecallDone} />
      ) : (
        <ProduceCard
          word={word}
          task={task}
          prompt={prompts.get(word.wordKey) ?? null}
          companion={task === 'speak' ? companion : null}
          onAnswered={(report) =>
            activeWordsAnalytics.answered({ ...report, task, usedHint: false, stageBefore: stage })
          }
          onDone={onProduceDone}
        />
      )}
    </Animated.View>
  );
}

function ProgressDots({ count, index, outcomes }: { count: number; index: number; outcomes: ActiveOutcome[] }) {
  const { danger, gold, progressDotInactive, success } = useGrammarItemTheme();
  // The current place is tested first, so it is gold even if it already has an outcome. At index 2
  // of 5, with a pass and then a fail behind it, the colours run success, danger, gold, inactive,
  // inactive.
  const colorOf = (place: number) => {
    if (place === index) return gold;
    const outcome = outcomes[place];
    if (!outcome) return progressDotInactive;
    return outcome.passed ? success : danger;
  };
  // `accessible` joins the dots into one element for screen readers. Its value is the index, so it
  // reads 0 on the first word and counts the words already behind the learner.
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      aria-valuemin={0}
      aria-valuemax={count}
      aria-valuenow={index}
      className="flex-row items-center justify-center gap-1.5 pb-3"
    >
      {Array.from({ length: count }, (_, place) => (
        <View
          key={place}
          className={`h-2 rounded-full ${place === index ? 'w-4' : 'w-2'}`}
          style={{ backgroundColor: colorOf(place) }}
        />
      ))}
    </View>
  );
}
