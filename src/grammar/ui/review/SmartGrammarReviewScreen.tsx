/*
 * Leads the learner through the grammar concepts that are due, one question at a time, and ends
 * with a summary. The outer screen waits until the due list can be relied on, then fixes it in
 * state together with the time it was read, so a later refetch cannot change a running session.
 * From there the session hook owns the entries and the current index. A right answer is reported
 * to it at once, a wrong one when the learner leaves the explanation sheet. Calls that grade or go
 * on carry the index of the entry they belong to.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import { useEffect, useRef, useState, type ReactNode, type Ref } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getGetApiV1GrammarConceptsConceptKeyQueryOptions, useGetApiV1GrammarConceptsConceptKey } from '@/api/grammar';
import type { GrammarQuizItem } from '@/api/shapes/grammar';
import { isToCome, useArrival } from '@/core/sync/firstFetch';
import { useUserDatabase } from '@/core/userDatabase';
import type { AppBottomSheetHandle } from '@/shell/kit/AppBottomSheet';
import { AppText } from '@/shell/kit/AppText';
import { GoldButton } from '@/shell/kit/GoldButton';
import { Notice } from '@/shell/kit/Notice';
import { Screen } from '@/shell/kit/Screen';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';
import { prefetchGrammarConceptQuiz } from '../../data/conceptQuiz';
import { grammarAnalytics } from '../../data/grammarAnalytics';
import {
  loadRecentGrammarQuizItems,
  rememberGrammarQuizItem,
  type RecentGrammarQuizItems,
} from '../../data/recentQuizItems';
import { smartGrammarStatsQuery } from '../../data/smartGrammarStats';
import { firstConcepts, smartGrammarDueQueryKey } from '../../data/smartGrammarSync';
import { getDueSmartGrammarConcepts } from '../../data/smartGrammarTable';
import { useSmartGrammarReview } from '../../data/useSmartGrammarReview';
import { FALLBACK_DIFFICULTY } from '../../model/quizCards';
import { conceptTitleOf, pickSceneExample, type ReviewSession } from '../../model/reviewSession';
import type { SmartGrammarRow } from '../../model/schedule';
import { FirstConceptsNotice } from '../FirstConceptsNotice';
import { GrammarScreenHeader } from '../GrammarScreenHeader';
import { SmartGrammarExplanationSheet } from './SmartGrammarExplanationSheet';
import { SmartGrammarReviewCard } from './SmartGrammarReviewCard';

/** One question for every grammar concept that is due. */
export function SmartGrammarReviewScreen() {
  const db = useUserDatabase();
  const { data, dataUpdatedAt, isError } = useQuery({
    queryKey: smartGrammarDueQueryKey,
    queryFn: () => getDueSmartGrammarConcepts(db),
    staleTime: 2_000,
    // Not kept for the next review: it would begin with what was due then.
    gcTime: 0,
  });
  // Null until the list is known. Once set it is not replaced for as long as the screen is
  // mounted.
  const [start, setStart] = useState<{ rows: SmartGrammarRow[]; at: number } | null>(null);
  const arrival = useArrival(firstConcepts);
  const { data: stats } = useQuery(smartGrammarStatsQuery(db));
  // An empty list has two meanings. With no enrolled concept, the first ones may still be on their
  // way and the screen keeps waiting; with one enrolled, it means that nothing is due. Until the
  // stats have loaded, the number enrolled counts as zero.
  const isKnown = data && !isToCome(arrival, data.length === 0 && !stats?.totalEnrolled);
  // State is set during render, which React allows for a component's own state if a condition
  // stops it. Without the check for start it would render forever.
  if (isKnown && !start) setStart({ rows: data, at: dataUpdatedAt });
  if (start) return <Session rows={start.rows} startedAtMs={start.at} />;
  return <Frame>{isError ? <NothingDue /> : <FirstConceptsNotice />}</Frame>;
}

/** A question that was answered wrong. */
interface Missed {
  /** Of its entry in the session. */
  index: number;
  /**
   * The concept and the question are copied here because the session may move on to another entry
   * while the sheet still shows this one.
   */
  conceptKey: string;
  item: GrammarQuizItem;
  /**
   * The label that was pressed. The sheet shows it beside the right answer, and a report sends it
   * along.
   */
  chosen: string;
}

function Session({ rows, startedAtMs }: { rows: SmartGrammarRow[]; startedAtMs: number }) {
  const { session, entry, next, isDone, answerRight, acknowledgeWrong, skip, goOn } = useSmartGrammarReview(
    rows,
    startedAtMs,
  );
  const [recent, setRecent] = useRecentItems();
  const [missed, setMissed] = useState<Missed | null>(null);
  const sheet = useRef<AppBottomSheetHandle>(null);
  // When the next entry has the same concept as the current one, as when a missed concept comes
  // back at once, there is nothing to load ahead. The same holds at the last entry, where next is
  // undefined.
  usePrefetchedConcept(next?.row.concept_key === entry?.row.concept_key ? undefined : next?.row.concept_key);

  // Called by the card with the label that was pressed. It grades a right answer, but for a wrong
  // one it just records the miss; the card itself stays until goOn or acknowledgeWrong moves the
  // session.
  const answer = (item: GrammarQuizItem, label: string) => {
    if (!entry) return;
    const conceptKey = entry.row.concept_key;
    // Remembered whether the answer is right or wrong, so that recentIds covers what was asked and
    // not what was known. Items with the fallback difficulty are left out.
    if (item.difficulty !== FALLBACK_DIFFICULTY) setRecent(rememberGrammarQuizItem(recent, conceptKey, item.id));
    if (label === item.answer_en) return answerRight(session.index);
    setMissed({ index: session.index, conceptKey, item, chosen: label });
  };
  // The sheet is mounted only once there is a miss, so its ref is still null inside the answer
  // handler; the effect runs after the mount. missed is never reset to null, but a further miss is
  // a new object and so presents the sheet again.
  useEffect(() => {
    if (missed) sheet.current?.present();
  }, [missed]);
  // The sheet may also be closed by a swipe, its backdrop or the back button: all lead on.
  const leaveMissed = () => missed && acknowledgeWrong(missed.index);
  // The card's key is the session index, not the concept: a concept that comes back after a miss
  // gets a new card with fresh state. No entry without being done means that the session had
  // nothing to ask.
  const body = () => {
    if (isDone) return <Summary session={session} />;
    if (!entry) return <NothingDue />;
    return (
      <SmartGrammarReviewCard
        key={session.index}
        entry={entry}
        recentIds={recent[entry.row.concept_key] ?? []}
        onAnswer={answer}
        onContinue={() => goOn(session.index)}
        onSkip={() => void skip(entry.row.concept_key)}
      />
    );
  };
  // The current card is included: 3 entries at index 0 show 3 left, and 4 entries at index 2 show
  // 2. Zero hides the line in the header.
  return (
    <Frame cardsLeft={isDone ? 0 : session.entries.length - session.index}>
      {body()}
      {missed && (
        <Explanation
          ref={sheet}
          missed={missed}
          onContinue={() => {
            // The session moves on first, so the next card is in place while the sheet closes.
            // Closing then calls leaveMissed again through onDismiss with the same index, so
            // acknowledgeWrong has to accept a repeated index without grading twice.
            leaveMissed();
            sheet.current?.dismiss();
          }}
          onDismiss={leaveMissed}
        />
      )}
    </Frame>
  );
}

/**
 * Starts empty, so the first card need not wait for storage; the stored items take its place when
 * they have been read.
 */
function useRecentItems() {
  const [recent, setRecent] = useState<RecentGrammarQuizItems>({});
  useEffect(() => {
    let isCurrent = true;
    void loadRecentGrammarQuizItems().then((stored) => {
      if (isCurrent) setRecent(stored);
    });
    // After an unmount the read may still finish, and its result is then dropped.
    return () => {
      isCurrent = false;
    };
  }, []);
  return [recent, setRecent] as const;
}

/** Has the next question ready while this one is answered. */
function usePrefetchedConcept(conceptKey: string | undefined) {
  const queryClient = useQueryClient();
  useEffect(() => {
    if (!conceptKey) return;
    // Nobody waits for these two. They fill the query cache with the questions and the concept,
    // where the next card and the explanation can find them.
    void prefetchGrammarConceptQuiz(queryClient, conceptKey);
    void queryClient.prefetchQuery(getGetApiV1GrammarConceptsConceptKeyQueryOptions(conceptKey));
  }, [conceptKey, queryClient]);
}

interface ExplanationProps {
  ref: Ref<AppBottomSheetHandle>;
  missed: Missed;
  onContinue: () => void;
  onDismiss: () => void;
}

/** It keeps the missed question while it closes, when the next one already stands behind it. */
function Explanation({ ref, missed: { conceptKey, item, chosen }, onContinue, onDismiss }: ExplanationProps) {
  // Until the concept has loaded, the title is made from the key alone and the explanation and
  // mistakes are empty. The sheet can thus open at once and fill in later.
  const { data } = useGetApiV1GrammarConceptsConceptKey(conceptKey);
  const concept = data?.data;
  return (
    <SmartGrammarExplanationSheet
      ref={ref}
      conceptTitle={conceptTitleOf(concept, conceptKey)}
      explanation={concept?.description_fa ?? ''}
      quizRecap={{
        promptEn: item.prompt_en,
        answerEn: item.answer_en,
        chosenAnswerEn: chosen,
        explanationFa: item.explanation_fa,
      }}
      structureEn={concept?.structure_en}
      commonMistakes={concept?.common_mistakes ?? []}
      sceneExample={pickSceneExample(concept?.examples)}
      onContinue={onContinue}
      onDismiss={onDismiss}
      onReport={() =>
        grammarAnalytics.quizItemReported({
          conceptKey,
          itemId: item.id,
          chosenAnswer: chosen,
          correctAnswer: item.answer_en,
          source: 'smart_review',
        })
      }
    />
  );
}

function Frame({ cardsLeft = 0, children }: { cardsLeft?: number; children: ReactNode }) {
  const { t } = useTranslation();
  // The larger of inset and 16 is used, not the sum: an inset of 34 gives 34, an inset of 0 gives
  // 16.
  const { bottom } = useSafeAreaInsets();
  return (
    <Screen toTheBottom>
      <GrammarScreenHeader
        title={t('smart_grammar.title')}
        subtitle={cardsLeft > 0 ? t('smart_grammar.cards_left', { count: cardsLeft, latinDigits: true }) : undefined}
      />
      <View className="flex-1 px-5" style={{ paddingBottom: Math.max(bottom, 16) }}>
        {children}
      </View>
    </Screen>
  );
}

/**
 * The numbers are about first answers: two right, one missed and later repeated give 2 of 3. count
 * is passed beside total because i18next picks the plural form by it, as in "1 of 1 concept" and
 * "2 of 3 concepts".
 */
function Summary({ session: { answered, correct, wrong } }: { session: ReviewSession }) {
  const { t } = useTranslation();
  const { success, textSecondary } = useGrammarItemTheme();
  return (
    <View className="flex-1 gap-4">
      <View className="flex-1 items-center justify-center gap-3">
        <AppText className="text-6xl" style={{ color: success }}>
          ✓
        </AppText>
        <AppText accessibilityRole="header" className="text-center text-xl font-extrabold">
          {t('smart_grammar.session_done_title')}
        </AppText>
        <AppText keepsLatinDigits className="max-w-xs text-center text-base leading-7" style={{ color: textSecondary }}>
          {t('smart_grammar.session_done_body', { correct, total: answered, count: answered, latinDigits: true })}
        </AppText>
        {wrong > 0 && (
          <AppText keepsLatinDigits className="max-w-xs text-center text-sm leading-6" style={{ color: textSecondary }}>
            {t('smart_grammar.session_done_wrong_hint', { count: wrong, latinDigits: true })}
          </AppText>
        )}
      </View>
      <BackToDashboard />
    </View>
  );
}

function NothingDue() {
  const { t } = useTranslation();
  return (
    <View className="flex-1">
      <View className="flex-1">
        <Notice kind="empty" title={t('smart_grammar.empty_title')} message={t('smart_grammar.empty_body')} />
      </View>
      <BackToDashboard />
    </View>
  );
}

/**
 * Without a history to go back to, the dashboard replaces this screen. A push would leave the
 * finished review behind it, one step back.
 */
function BackToDashboard() {
  const { t } = useTranslation();
  const router = useRouter();
  return (
    <GoldButton
      label={t('smart_grammar.back_to_dashboard')}
      onPress={() => (router.canGoBack() ? router.back() : router.replace('/smart-grammar'))}
    />
  );
}
