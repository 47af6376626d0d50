/*
 * Keeps the widget's record of due cards in step with the learner's database. The hook starts
 * followCards once a learner is known and the preferences are loaded, and starts it afresh when
 * one of its inputs changes. Successful reads of the local word lists lead to a delayed write, and
 * leaving the app to an immediate one. Each write reads the schedule, stores the record and then
 * redraws the widget, which takes its content from that store.
 */
import { useQueryClient, type QueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { logger } from '@/core/logger';
import { useAuthStore } from '@/core/session/authStore';
import { useUserDatabase } from '@/core/userDatabase';
import { leitnerLocalWordsQueryKey } from '@/leitner/data/leitnerCache';
import { firstCards, getLastLeitnerReviewAt, getLeitnerDueSchedule } from '@/leitner/data/leitnerReads';
import { onAppStateChange } from '@/platform/appState';
import type { Db } from '@/platform/databaseTypes';
import { useAppStore } from '@/shell/preferences/appStore';
import { WIDGET_LEITNER_MAX_UPCOMING, WIDGET_LEITNER_VERSION } from '../model/widgetRecords';
import { writeWidgetLeitner } from './widgetStore';

/**
 * Counted from the last change: lists that arrive at 0, 500 and 1,000 ms lead to one write at
 * 2,500 ms.
 */
const REBUILD_DELAY_MS = 1_500;
/**
 * Three days: 3 × 24 × 3,600,000 ms.
 */
const LOOK_AHEAD_MS = 259_200_000;

/** Tells the widget of the cards that are due, shortly after they change and whenever the app is left. */
export function useWidgetLeitnerSync(): void {
  const db = useUserDatabase();
  const queryClient = useQueryClient();
  const userId = useAuthStore((state) => state.user?.id);
  const hasHydrated = useAppStore((state) => state.hasHydrated);
  const nokEnabled = useAppStore((state) => state.isLeitnerNokEnabled);
  useEffect(() => {
    // Before hydration `nokEnabled` may not yet be the learner's own choice.
    if (!userId || !hasHydrated) return;
    return followCards(db, queryClient, { userId, nokEnabled });
  }, [db, queryClient, userId, hasHydrated, nokEnabled]);
}

interface Learner {
  userId: string;
  nokEnabled: boolean;
}

function followCards(db: Db, queryClient: QueryClient, learner: Learner): () => void {
  let isActive = true;
  let timer: ReturnType<typeof setTimeout> | undefined;

  async function write() {
    // Of some of the cards, no number can be told.
    if (firstCards.arrival() !== 'done') return;
    // Callers do not wait for this function, so a failure has to end here.
    try {
      const record = await readRecord(db, learner);
      // The learner may have changed during the read; without this check the old one's cards could
      // be written after the stop.
      if (!isActive) return;
      await writeWidgetLeitner(record);
      await (await import('./drawWidget')).refreshNokWidget();
    } catch (error) {
      logger.warn('NokWidget', 'leitner sync failed', error);
    }
  }

  function schedule() {
    clearTimeout(timer);
    timer = setTimeout(() => void write(), REBUILD_DELAY_MS);
  }

  schedule();
  const stopLists = queryClient.getQueryCache().subscribe((event) => {
    if (event.type !== 'updated' || event.action.type !== 'success') return;
    const { queryKey } = event.query;
    // Compares just the leading parts, so lists with further parts in their key count as well.
    if (leitnerLocalWordsQueryKey.every((part, index) => queryKey[index] === part)) schedule();
  });
  const stopAppState = onAppStateChange((state) => {
    // Does not wait for the delay, as a timer may not get to run once the app is in the
    // background.
    if (state === 'background') void write();
  });
  return () => {
    isActive = false;
    clearTimeout(timer);
    stopLists();
    stopAppState();
  };
}

async function readRecord(db: Db, { userId, nokEnabled }: Learner) {
  // One moment serves both ends of the range and the record, so that `writtenAt` fits the split
  // between due and upcoming cards.
  const writtenAt = Date.now();
  const { dueNow, upcoming } = await getLeitnerDueSchedule(
    db,
    new Date(writtenAt).toISOString(),
    new Date(writtenAt + LOOK_AHEAD_MS).toISOString(),
    WIDGET_LEITNER_MAX_UPCOMING,
  );
  // No review yet gives an empty text, which parses to NaN and is stored as null; JSON has no NaN.
  const lastReviewedAt = Date.parse((await getLastLeitnerReviewAt(db)) ?? '');
  return {
    v: WIDGET_LEITNER_VERSION,
    userId,
    nokEnabled,
    dueNow,
    upcoming: upcoming.map((text) => Date.parse(text)).filter(Number.isFinite),
    writtenAt,
    lastReviewedAt: Number.isFinite(lastReviewedAt) ? lastReviewedAt : null,
  } as const;
}
