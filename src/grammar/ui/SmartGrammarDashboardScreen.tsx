/*
 * Shows the learner's grammar reviews: how many are due, how the concepts spread over the stages,
 * when each comes back, and the share mastered. The numbers come from the stats query, which is
 * invalidated whenever the screen gains focus; the roadmap query only supplies titles, so the list
 * can stand without it. `body` picks what to show from the state of the stats and of the first
 * fetch. The time of the last stats read goes down as `now`, so the due card and the rows judge
 * their days by the same moment.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useFocusEffect, useRouter } from 'expo-router';
import { useCallback, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { FlatList, Pressable, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useGetApiV1GrammarRoadmap } from '@/api/grammar';
import type { GrammarRoadmap } from '@/api/shapes/grammar';
import { enContentText, faContentText } from '@/core/text/textStyles';
import { formatTehranDayMonth } from '@/core/text/dates';
import { isToCome, useArrival } from '@/core/sync/firstFetch';
import { useUserDatabase } from '@/core/userDatabase';
import { useGrammarUiText } from '@/shell/direction/useGrammarUiText';
import { AppText } from '@/shell/kit/AppText';
import { GoldButton } from '@/shell/kit/GoldButton';
import { Notice } from '@/shell/kit/Notice';
import { Screen, ScreenBody } from '@/shell/kit/Screen';
import { useAppStore } from '@/shell/preferences/appStore';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';
import {
  smartGrammarStatsQuery,
  type SmartGrammarDashboardStats,
  type SmartGrammarStatsItem,
} from '../data/smartGrammarStats';
import { firstConcepts } from '../data/smartGrammarSync';
import { smartGrammarStatsQueryKey } from '../data/smartGrammarTable';
import { percentOf } from '../model/roadmap';
import { daysUntilRoundedUp, isDueByTomorrow, SMART_GRAMMAR_STAGES } from '../model/schedule';
import { FirstConceptsNotice } from './FirstConceptsNotice';
import { GrammarPanel } from './GrammarPanel';
import { GrammarScreenHeader } from './GrammarScreenHeader';
import { ProgressRing } from './ProgressRing';

/** The home of the learner's grammar reviews: what is due, and how far each concept is. */
export function SmartGrammarDashboardScreen() {
  const { t } = useTranslation();
  const router = useRouter();
  const queryClient = useQueryClient();
  const { textSecondary } = useGrammarItemTheme();
  // `isLoading` holds only for a first read with nothing cached, so the refetch on focus leaves
  // the list in sight instead of flashing the loading notice.
  const { data: stats, isLoading, dataUpdatedAt } = useQuery(smartGrammarStatsQuery(useUserDatabase()));
  // For a minute the cached roadmap is used without a new request. A failure here gets no message:
  // the rows fall back to concept keys.
  const { data: roadmap } = useGetApiV1GrammarRoadmap(undefined, { query: { staleTime: 60_000 } });
  // Used twice: to show the notice instead of the empty message while the first concepts are still
  // to come, and to keep it above the list until the arrival is `done`.
  const arrival = useArrival(firstConcepts);

  // A review, a lesson or another device may have changed them.
  useFocusEffect(
    useCallback(() => void queryClient.invalidateQueries({ queryKey: smartGrammarStatsQueryKey }), [queryClient]),
  );

  // The order of the checks matters. `stats` is missing both during the first load and after it
  // fails, so loading is asked first. The first fetch is asked before the counts, or a learner
  // whose concepts are on their way would be told that there are none.
  const body = (): ReactNode => {
    if (isLoading) return <Notice kind="loading" />;
    // A failed refetch keeps the earlier data, so this message stands only when there are no stats
    // at all to show.
    if (!stats) return <Notice kind="failed" message={t('grammar_roadmap.error')} />;
    if (isToCome(arrival, stats.totalEnrolled === 0)) return <FirstConceptsNotice />;
    if (stats.totalEnrolled > 0) {
      const titles = titlesOf(roadmap?.data);
      // `dataUpdatedAt` is the time in milliseconds of the last successful read, so `now` moves on
      // with a refetch and not with every render.
      return <Concepts stats={stats} areAllHere={arrival === 'done'} readAt={dataUpdatedAt} titles={titles} />;
    }
    // Reached only when nothing is enrolled and nothing is awaited any more; the button leads to
    // the roadmap.
    return (
      <ScreenBody>
        <GrammarPanel tone="due">
          <View className="gap-3 py-2">
            <AppText className="text-center text-lg font-bold">
              {t('smart_grammar.dashboard.enrolled_empty_title')}
            </AppText>
            <AppText className="pb-2 text-sm leading-6 text-center" style={{ color: textSecondary }}>
              {t('smart_grammar.dashboard.enrolled_empty_body')}
            </AppText>
            <GoldButton
              label={t('smart_grammar.dashboard.go_roadmap')}
              onPress={() => router.push('/grammar-roadmap')}
            />
          </View>
        </GrammarPanel>
      </ScreenBody>
    );
  };
  return (
    <Screen toTheBottom>
      <GrammarScreenHeader title={t('smart_grammar.title')} subtitle={t('smart_grammar.dashboard.subtitle')} />
      {body()}
    </Screen>
  );
}

interface ConceptsProps {
  stats: SmartGrammarDashboardStats;
  /**
   * While false, a notice stands above the list, as more concepts may follow.
   */
  areAllHere: boolean;
  /**
   * Milliseconds, handed on as `now` to the due card and to each row.
   */
  readAt: number;
  /**
   * By concept key; empty until the roadmap has come.
   */
  titles: Map<string, ConceptTitles>;
}

/** One card holds all concepts, yet only the rows in sight are drawn: its sides are drawn with each row. */
function Concepts({ stats, areAllHere, readAt, titles }: ConceptsProps) {
  const { t } = useTranslation();
  const router = useRouter();
  // The inset counts as at least 16, and 16 more is added: an inset of 34 leaves 50 below the
  // list, an inset of 0 leaves 32.
  const { bottom } = useSafeAreaInsets();
  const { borderMuted, surface } = useGrammarItemTheme();
  // Shared by the open-bottomed title box, the rows and the strip that closes the card. They look
  // like one card only while they have the same colours and side borders and no gap between them.
  const side: ViewStyle = { backgroundColor: surface, borderColor: borderMuted };
  // The other cards go into the list's own header and footer, so that the whole screen scrolls as
  // one. A list of this kind inside a vertical ScrollView would lose its drawing of only the rows
  // near the screen.
  return (
    <FlatList
      data={stats.items}
      keyExtractor={({ conceptKey }) => conceptKey}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{ paddingHorizontal: 20, paddingTop: 8, paddingBottom: Math.max(bottom, 16) + 16 }}
      ListHeaderComponent={
        <View className="gap-4">
          {!areAllHere && <FirstConceptsNotice />}
          <DueCard stats={stats} now={readAt} />
          <GrammarPanel>
            <CardTitle>{t('smart_grammar.dashboard.stages_title')}</CardTitle>
            <SmartGrammarStageBar distribution={stats.boxDistribution} />
          </GrammarPanel>
          <View className="rounded-t-2xl border-x border-t px-4 pb-1 pt-4" style={side}>
            <CardTitle>{t('smart_grammar.dashboard.items_title')}</CardTitle>
          </View>
        </View>
      }
      renderItem={({ item }) => (
        <View className="border-x px-4" style={side}>
          <LearningItemRow
            item={item}
            now={readAt}
            titles={titles.get(item.conceptKey)}
            onPress={(conceptKey) => router.push({ pathname: '/grammar-concept/[conceptKey]', params: { conceptKey } })}
          />
        </View>
      )}
      ListFooterComponent={
        <View className="gap-4">
          <View className="h-3 rounded-b-2xl border-x border-b" style={side} />
          <Mastery mastered={stats.masteredCount} total={stats.totalEnrolled} />
        </View>
      }
    />
  );
}

interface ConceptTitles {
  title: string;
  titleFa: string;
}

/**
 * Flattens the acts into one map, so that a row finds its titles by key without a search. Without
 * a roadmap the map is empty; if a key came twice, the later entry would win.
 */
const titlesOf = (roadmap?: GrammarRoadmap) =>
  new Map(
    (roadmap?.acts ?? []).flatMap((act) =>
      act.concepts.map((concept): [string, ConceptTitles] => [
        concept.concept_key,
        { title: concept.title, titleFa: concept.title_fa },
      ]),
    ),
  );

const CardTitle = ({ children }: { children: string }) => (
  <AppText accessibilityRole="header" className="text-base font-bold" style={useGrammarUiText().contentText}>
    {children}
  </AppText>
);

/**
 * Offers the review while something is due; otherwise it tells how long the learner is done for.
 */
function DueCard({ stats, now }: { stats: SmartGrammarDashboardStats; now: number }) {
  const { t } = useTranslation();
  const language = useAppStore((state) => state.language);
  const router = useRouter();
  const { gold, textSecondary } = useGrammarItemTheme();
  const { dueTodayCount, items } = stats;
  // The message below takes the first item as the soonest to come back, so `items` has to arrive
  // ordered by next review date. With an empty list `next` is undefined.
  const [next] = items;
  // The count alone decides between button and message. With nothing due, a missing next item or
  // one due by tomorrow gets the general message; a later one is named by its day and month.
  return (
    <GrammarPanel tone="due">
      <AppText className="text-sm text-center" style={{ color: textSecondary }}>
        {t('smart_grammar.dashboard.due_label')}
      </AppText>
      <View className="flex-row items-baseline justify-center gap-2 pb-2">
        <AppText keepsLatinDigits className="text-5xl font-bold" style={{ color: gold }}>
          {String(dueTodayCount)}
        </AppText>
        <AppText className="text-base" style={{ color: textSecondary }}>
          {t('smart_grammar.dashboard.due_unit', { count: dueTodayCount })}
        </AppText>
      </View>
      {dueTodayCount > 0 ? (
        <GoldButton label={t('smart_grammar.start_review')} onPress={() => router.push('/smart-grammar-review')} />
      ) : (
        <AppText className="text-sm text-center" style={{ color: textSecondary }}>
          {!next || isDueByTomorrow(next.nextReviewDate, now)
            ? t('smart_grammar.all_reviewed_today')
            : t('smart_grammar.all_reviewed_until', { day: formatTehranDayMonth(next.nextReviewDate, language) })}
        </AppText>
      )}
    </GrammarPanel>
  );
}

/** How the concepts spread over the stages, with the counts below. */
function SmartGrammarStageBar({ distribution }: { distribution: SmartGrammarDashboardStats['boxDistribution'] }) {
  const { t } = useTranslation();
  const { contentText } = useGrammarUiText();
  const { gold, stageColors, trackFaint } = useGrammarItemTheme();
  // Each stage's part of the bar grows by its count: of 10 concepts, a stage with 3 gets about
  // three tenths of the width, apart from gaps and the minimum of 4. An empty stage keeps that
  // minimum and is faded. When the total is 0, all parts grow by 1 instead, which gives an equal,
  // fully coloured bar rather than one of bare slivers.
  const total = SMART_GRAMMAR_STAGES.reduce((sum, stage) => sum + distribution[stage], 0);
  return (
    <View className="gap-3 pt-1">
      <View className="h-2.5 flex-row gap-0.5 overflow-hidden rounded-full" style={{ backgroundColor: trackFaint }}>
        {SMART_GRAMMAR_STAGES.map((stage) => (
          <View
            key={stage}
            style={[
              { minWidth: 4, flexGrow: total > 0 ? distribution[stage] : 1, flexBasis: 0 },
              total > 0 && distribution[stage] === 0
                ? { backgroundColor: trackFaint, opacity: 0.35 }
                : { backgroundColor: stageColors[stage] },
            ]}
          />
        ))}
      </View>
      <View className="flex-row flex-wrap gap-y-2">
        {SMART_GRAMMAR_STAGES.map((stage) => (
          <View key={stage} className="min-w-[45%] flex-1 flex-row items-center gap-2">
            <View className="size-2 rounded-full" style={{ backgroundColor: stageColors[stage] }} />
            <AppText className="text-sm font-bold" style={contentText}>
              {t(`smart_grammar.stage_${stage}`)}
            </AppText>
            <AppText keepsLatinDigits className="text-sm font-bold" style={{ color: gold }}>
              {String(distribution[stage])}
            </AppText>
          </View>
        ))}
      </View>
    </View>
  );
}

interface LearningItemRowProps {
  item: SmartGrammarStatsItem;
  now: number;
  /** Unknown until the course has come: the row then shows the concept's key. */
  titles?: ConceptTitles;
  /**
   * Gets the key from the row, so one handler serves any concept.
   */
  onPress: (conceptKey: string) => void;
}

/** A concept in the queue, with its stage and when it comes back. Laid out from left to right in both languages. */
function LearningItemRow({ item, now, titles, onPress }: LearningItemRowProps) {
  const { t } = useTranslation();
  const { contentText } = useGrammarUiText();
  const { gold, stageColors, textMuted } = useGrammarItemTheme();
  // Above 0 the row counts the days in muted type; at 0 or below, as for an overdue concept, it
  // says in gold that the review is due now.
  const days = daysUntilRoundedUp(item.nextReviewDate, now);
  return (
    <Pressable
      accessibilityRole="button"
      onPress={() => onPress(item.conceptKey)}
      className="flex-row items-center gap-3 py-2.5 active:opacity-[0.92]"
      style={{ direction: 'ltr' }}
    >
      <View className="size-2.5 rounded-full" style={{ backgroundColor: stageColors[item.stage] }} />
      <View className="flex-1">
        <AppText numberOfLines={1} className="text-sm font-bold" style={enContentText}>
          {titles?.title ?? item.conceptKey}
        </AppText>
        {titles?.titleFa ? (
          <AppText numberOfLines={1} className="text-xs" style={[faContentText, { color: textMuted }]}>
            {titles.titleFa}
          </AppText>
        ) : null}
      </View>
      <View className="items-end gap-0.5 pl-2">
        <AppText className="text-xs font-bold" style={contentText}>
          {t(`smart_grammar.stage_${item.stage}`)}
        </AppText>
        <AppText keepsLatinDigits className="text-xs" style={[contentText, { color: days > 0 ? textMuted : gold }]}>
          {days > 0
            ? t('smart_grammar.dashboard.item_due_in_days', { count: days, latinDigits: true })
            : t('smart_grammar.dashboard.item_due_now')}
        </AppText>
      </View>
    </Pressable>
  );
}

/**
 * The ring and the sentence beside it draw on the same two counts. With radius 28 and stroke 4 the
 * ring reaches 30 of the 36 points from centre to edge, so 6 stay free. The text gets the total a
 * second time as `count`, since i18next chooses the plural form by that name.
 */
function Mastery({ mastered, total }: { mastered: number; total: number }) {
  const { t } = useTranslation();
  const { contentText } = useGrammarUiText();
  const { textSecondary } = useGrammarItemTheme();
  return (
    <GrammarPanel>
      <CardTitle>{t('smart_grammar.dashboard.mastered_progress')}</CardTitle>
      <View className="flex-row items-center gap-4 pt-1">
        <ProgressRing percent={percentOf(mastered, total)} size={72} radius={28} strokeWidth={4} fontSize={14} />
        <AppText keepsLatinDigits className="flex-1 text-sm" style={[contentText, { color: textSecondary }]}>
          {t('smart_grammar.dashboard.mastered_of', { mastered, total, count: total, latinDigits: true })}
        </AppText>
      </View>
    </GrammarPanel>
  );
}
