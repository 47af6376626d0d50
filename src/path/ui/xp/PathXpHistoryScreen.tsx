/*
 * Shows a paged ledger of points as one list, with the total, the week and a remark from the
 * mascot at its head. useXpHistory joins the loaded pages, groups them by day and reports the
 * total to the mascot's store; the screen flattens the groups into headings and entries, because
 * the list takes a single array. Scrolling near the end loads the next page, which lengthens the
 * groups and the rows on the next render. The header waits for a successful load before it picks
 * its remark.
 */
import { FlashList } from '@shopify/flash-list';
import { useRouter } from 'expo-router';
import BookOpen from 'lucide-react-native/icons/book-open';
import Flag from 'lucide-react-native/icons/flag';
import Play from 'lucide-react-native/icons/play';
import Zap from 'lucide-react-native/icons/zap';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, RefreshControl, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { XpLedgerItem } from '@/api/shapes/paths';
import { useAuthStore } from '@/core/session/authStore';
import { formatAppDate } from '@/core/text/dates';
import { formatAppInteger } from '@/core/text/numbers';
import { useToday } from '@/core/useToday';
import { pickNokLine } from '@/mascot/data/pickNokLine';
import { useNokLevel } from '@/mascot/data/useNokLevel';
import { AppText } from '@/shell/kit/AppText';
import type { KitIcon } from '@/shell/kit/icon';
import { Notice } from '@/shell/kit/Notice';
import { useAppStore } from '@/shell/preferences/appStore';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { useMyXp } from '../../data/pathQueries';
import { firstNameOf } from '../../model/firstNameOf';
import { pathBack } from '../../model/pathHrefs';
import { groupXp } from '../../model/xpHistory';
import { GrammarNokAvatar } from '../kit/GrammarNokAvatar';
import { NokaBubble } from '../kit/NokaBubble';
import { PathFailure } from '../kit/PathFailure';
import { PathScreenHeader } from '../kit/PathScreenHeader';
import { XpTotalCard } from './XpTotalCard';

/** What the learner has earned, day by day. */
export function PathXpHistoryScreen() {
  const { t } = useTranslation();
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  const language = useAppStore((state) => state.language);
  const { background, gold, textMuted } = usePathTheme();
  const xp = useXpHistory();
  const { today, yesterday, sections } = xp.history;

  // Days are compared by their keys; the date serves only to write out a day older than yesterday.
  const dayTitle = (day: string, date: number) => {
    if (day === today) return t('path.xpHistory.today');
    return day === yesterday ? t('path.xpHistory.yesterday') : formatAppDate(date, language);
  };
  // A day with three entries becomes four rows. The heading borrows the id of its first entry with
  // a prefix, so the two keys differ. An entry alone in its day is both first and last. When a new
  // page continues a day, isLast moves to the newly last entry, and the card grows.
  const rows = sections.flatMap(({ day, date, data }): ListedRow[] => [
    { id: `before ${data[0]?.id}`, title: dayTitle(day, date) },
    ...data.map((entry, index) => ({
      id: entry.id,
      entry,
      isFirst: index === 0,
      isLast: index === data.length - 1,
    })),
  ]);
  // A failure takes the whole screen only while there is nothing to show. If a later page or a
  // refresh fails, the entries already loaded stay on view.
  const body = () => {
    if (xp.isLoading) return <Notice kind="loading" />;
    if (xp.isError && sections.length === 0) {
      return <PathFailure error={xp.error} isReloading={xp.isFetching} onReload={xp.refetch} />;
    }
    // Headings and entries have separate item types, so a recycled cell is reused for its own
    // kind. A next page shows its progress in the footer, and the spinner at the top is kept for a
    // refresh.
    return (
      <FlashList
        data={rows}
        keyExtractor={({ id }) => id}
        getItemType={(row) => ('title' in row ? 'day' : 'entry')}
        maintainVisibleContentPosition={{ disabled: true }}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ paddingHorizontal: 16, paddingTop: 8, paddingBottom: bottom + 24 }}
        ListHeaderComponent={<XpHeader total={xp.total ?? 0} history={xp.history} isLoaded={xp.isSuccess} />}
        ListEmptyComponent={
          <AppText className="py-8 text-center text-[14px] leading-6" style={{ color: textMuted }}>
            {t('path.xpHistory.empty')}
          </AppText>
        }
        renderItem={({ item }) => ('title' in item ? <DayTitle title={item.title} /> : <XpRow {...item} />)}
        ListFooterComponent={xp.isFetchingNextPage ? <ActivityIndicator color={gold} style={styles.more} /> : null}
        onEndReachedThreshold={0.4}
        onEndReached={xp.loadMore}
        refreshControl={
          <RefreshControl
            refreshing={xp.isRefetching && !xp.isFetchingNextPage}
            onRefresh={xp.refetch}
            tintColor={gold}
            colors={[gold]}
          />
        }
      />
    );
  };
  return (
    <View style={[styles.screen, { backgroundColor: background }]}>
      <PathScreenHeader title={t('path.xpHistory.title')} onBack={() => pathBack(router)} />
      {body()}
    </View>
  );
}

/**
 * The two kinds of row are told apart by the presence of title, so an entry row must not gain a
 * field of that name.
 */
type ListedRow = { id: string } & ({ title: string } | XpRowProps);

function DayTitle({ title }: { title: string }) {
  const { textMuted } = usePathTheme();
  return (
    <View style={styles.day}>
      <AppText accessibilityRole="header" className="text-[13px] font-bold leading-5" style={{ color: textMuted }}>
        {title}
      </AppText>
    </View>
  );
}

/** A page that is on its way is not asked for again. */
const ONCE = { cancelRefetch: false };

/** The history as far as the learner has scrolled; the week's bars count no more than that. */
function useXpHistory() {
  const query = useMyXp();
  const { data, hasNextPage, isFetching, fetchNextPage, refetch } = query;
  // The value changes with the day, and the render that follows groups the same entries anew: what
  // stood under today moves to yesterday without a request.
  const today = useToday();
  const pages = data?.pages.map((page) => page.data) ?? [];
  const entries = pages.flatMap(({ items }) => items);
  // The total is read from the first page only, and is undefined until that has arrived.
  const total = pages[0]?.xpTotal;

  // A total of 0 is reported too; only the time before the first page is left out. The store is
  // reached through getState, so this screen does not render again when the level changes.
  useEffect(() => {
    if (total !== undefined) useNokLevel.getState().reportXp(total);
  }, [total]);
  // The spread comes first, so that the refetch below replaces the one of the query.
  return {
    ...query,
    total,
    history: groupXp(entries, new Date(today)),
    // Does nothing at the end of the history or during any request, a refresh included. The list
    // may call twice before a render updates isFetching, and then ONCE keeps the second call from
    // restarting the first.
    loadMore: () => {
      if (hasNextPage && !isFetching) void fetchNextPage(ONCE);
    },
    // Takes no arguments and returns nothing, so it can be handed to a press or refresh handler as
    // it is. It loads the pages fetched so far again.
    refetch: () => void refetch(),
  };
}

interface XpHeaderProps {
  total: number;
  history: ReturnType<typeof groupXp>;
  /**
   * Sets a real zero apart from the zero that stands in for a total not yet loaded.
   */
  isLoaded: boolean;
}

function XpHeader({ total, history, isLoaded }: XpHeaderProps) {
  // The week ends with today, so its last amount is today's; an empty week counts as 0.
  const earnedToday = history.week.at(-1)?.amount ?? 0;
  const remark = useRemark(earnedToday, isLoaded);
  // The mascot's row is left out both while no remark is chosen and when the choice came out
  // empty.
  return (
    <View style={styles.header}>
      <XpTotalCard total={total} week={history.week} />
      {remark ? (
        <View style={styles.nok}>
          <GrammarNokAvatar size={52} mood={earnedToday > 0 ? 'happy' : 'idle'} />
          <NokaBubble text={remark} style={styles.bubble} />
        </View>
      ) : null}
    </View>
  );
}

/** What Nok says to today's points; chosen once a visit. */
function useRemark(earnedToday: number, isLoaded: boolean): string | null {
  const language = useAppStore((state) => state.language);
  const name = useAuthStore((state) => firstNameOf(state.user?.name));
  // Null means not chosen yet, and an empty string that there was nothing to say. The difference
  // stops a fruitless choice from being tried again.
  const [remark, setRemark] = useState<string | null>(null);
  // Turns false for good once a remark is set, so points that arrive later in the visit do not
  // change the line.
  const isWaiting = isLoaded && remark === null;
  useEffect(() => {
    if (!isWaiting) return undefined;
    // The choice is put off to a timer without delay, after the effect has ended. If the points,
    // language or name change before it fires, the cleanup drops it and a new one starts with the
    // current values.
    const timer = setTimeout(() => {
      const line =
        earnedToday > 0
          ? pickNokLine('xpToday', { count: formatAppInteger(earnedToday, language), name })
          : pickNokLine('xpQuietToday', { name });
      // A missing line is stored as an empty string, which ends the waiting as well.
      setRemark(line?.text ?? '');
    });
    return () => clearTimeout(timer);
  }, [isWaiting, earnedToday, language, name]);
  return remark;
}

/**
 * These tints are fixed and do not follow the theme. They must stay six-digit hex colours, because
 * XpRow appends two digits for the opacity.
 */
const GOLD = '#D8B46C';

/** What points are given for. */
const REASONS = {
  first_attempt_correct: { icon: Play, tint: '#9D8CFF', isFilled: true },
  grammar_first_attempt: { icon: BookOpen, tint: '#4FC9A8', isFilled: false },
  day_completed: { icon: Flag, tint: GOLD, isFilled: false },
  unknown: { icon: Zap, tint: GOLD, isFilled: false },
} satisfies Record<string, { icon: KitIcon; tint: string; isFilled: boolean }>;

/**
 * Only own keys count, so a reason such as "toString" is not taken from the prototype of the
 * object.
 */
const isKnown = (reason: string): reason is keyof typeof REASONS => Object.hasOwn(REASONS, reason);

interface XpRowProps {
  entry: XpLedgerItem;
  isFirst: boolean;
  isLast: boolean;
}

/** The rows of a day join into one card. */
function XpRow({ entry, isFirst, isLast }: XpRowProps) {
  const { t } = useTranslation();
  const { background, borderMuted, glassBorder, glassFill, gold, goldTint, textPrimary } = usePathTheme();
  // A reason without an entry falls back to unknown: "streak_bonus" gets the Zap icon and the text
  // reason_unknown. Each key of REASONS therefore needs a translation of its own.
  const reason = isKnown(entry.reason) ? entry.reason : 'unknown';
  const { icon: Icon, tint, isFilled } = REASONS[reason];
  // The first row brings the top border and corners, the last the bottom ones, and a single entry
  // gets both. The suffix 2E is 46 of 255, so the tile has about 18% of the tint. The divider is
  // left out after the last row.
  return (
    <View
      style={[
        styles.row,
        { borderColor: glassBorder, backgroundColor: background },
        isFirst && styles.firstRow,
        isLast ? styles.lastRow : styles.joined,
      ]}
    >
      <View
        style={[styles.glass, isFirst && styles.firstGlass, isLast && styles.lastGlass, { backgroundColor: glassFill }]}
      />
      <View style={[styles.tile, { backgroundColor: `${tint}2E` }]}>
        <Icon size={18} color={tint} fill={isFilled ? tint : 'none'} />
      </View>
      <View style={styles.label}>
        <AppText className="text-[14px] font-semibold leading-5" style={{ color: textPrimary }}>
          {t(`path.xpHistory.reason_${reason}`)}
        </AppText>
      </View>
      <View style={[styles.amount, { backgroundColor: goldTint }]}>
        <AppText className="text-[13px] font-extrabold" style={{ color: gold }}>
          {t('path.xpHistory.amount', { value: entry.amount })}
        </AppText>
      </View>
      {!isLast && <View style={[styles.divider, { backgroundColor: borderMuted }]} />}
    </View>
  );
}

/**
 * The glass lies inside the border, which is 1 wide, so its corners are 18 - 1 = 17 to follow the
 * inner curve.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  header: { gap: 16 },
  nok: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  bubble: { flexShrink: 1 },
  day: { paddingTop: 20, paddingBottom: 8 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 12,
    paddingVertical: 11,
    borderLeftWidth: 1,
    borderRightWidth: 1,
  },
  firstRow: { borderTopWidth: 1, borderTopLeftRadius: 18, borderTopRightRadius: 18 },
  lastRow: { borderBottomWidth: 1, borderBottomLeftRadius: 18, borderBottomRightRadius: 18 },
  // The list places rows to a pixel or so: they overlap a little, and no gap shows between them.
  joined: { marginBottom: -1 },
  glass: { position: 'absolute', inset: 0 },
  firstGlass: { borderTopLeftRadius: 17, borderTopRightRadius: 17 },
  lastGlass: { borderBottomLeftRadius: 17, borderBottomRightRadius: 17 },
  tile: { width: 38, height: 38, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
  label: { flex: 1, minWidth: 0 },
  amount: { paddingHorizontal: 10, paddingVertical: 4, borderRadius: 999 },
  divider: { position: 'absolute', left: 12, right: 12, bottom: 2, height: 1 },
  more: { marginVertical: 16 },
});
