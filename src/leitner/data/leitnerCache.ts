import { queryOptions, useQuery, useQueryClient, type QueryClient } from '@tanstack/react-query';
import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { useArrival } from '@/core/sync/firstFetch';
import { useUserDatabase } from '@/core/userDatabase';
import { onAppStateChange } from '@/platform/appState';
import type { Db } from '@/platform/databaseTypes';
import type { FlashcardType, LeitnerBucket, LeitnerWordRow } from '../model/leitnerWord';
import { firstCards, getLastLeitnerReviewAt, getLeitnerWordsLocal, hasLeitnerWords } from './leitnerReads';
import { LEITNER_COLUMNS } from './leitnerTable';

/** Everything about the cards on the device is cached under keys that begin with this one. */
export const leitnerLocalWordsQueryKey = ['local', 'leitner-words'];
const DUE_KEY = [...leitnerLocalWordsQueryKey, 'due'];

type Rows = LeitnerWordRow[] | undefined;

export const leitnerWordsQuery = (db: Db) =>
  queryOptions({
    queryKey: leitnerLocalWordsQueryKey,
    queryFn: () => readForLists(db),
    structuralSharing: keepSameRows,
  });

export const dueLeitnerWordsQuery = (db: Db) =>
  queryOptions({
    queryKey: DUE_KEY,
    queryFn: async () => dueAt(new Date().toISOString(), await readForLists(db)),
    structuralSharing: keepSameRows,
  });

export const hasLeitnerWordsQuery = (db: Db) =>
  queryOptions({ queryKey: [...leitnerLocalWordsQueryKey, 'any'], queryFn: () => hasLeitnerWords(db) });

export const lastLeitnerReviewQuery = (db: Db) =>
  queryOptions({ queryKey: [...leitnerLocalWordsQueryKey, 'lastReviewAt'], queryFn: () => getLastLeitnerReviewAt(db) });

let readNow: Promise<LeitnerWordRow[]> | undefined;

/** Both lists are asked for in one breath after every change, and have one read: the due cards are taken from all. */
function readForLists(db: Db): Promise<LeitnerWordRow[]> {
  readNow ??= getLeitnerWordsLocal(db);
  void Promise.resolve().then(() => (readNow = undefined));
  return readNow;
}

const dueAt = (now: string, rows: LeitnerWordRow[]) =>
  rows.filter(({ next_review_date: date }) => date === null || date <= now);

/**
 * A row that reads as before stays the same object, and is not drawn anew. The cache's own comparison takes ten times as
 * long, and gives up where a card has changed its place.
 */
function keepSameRows(before: unknown, after: unknown): unknown {
  if (!Array.isArray(before) || !Array.isArray(after)) return after;
  const known = new Map<string, LeitnerWordRow>(before.map((row) => [row.id, row]));
  const rows = after.map((row: LeitnerWordRow) => {
    const same = known.get(row.id);
    return same && LEITNER_COLUMNS.every((column) => same[column] === row[column]) ? same : row;
  });
  return rows.length === before.length && rows.every((row, index) => row === before[index]) ? before : rows;
}

/** Changes the cached list of all cards and that of the due ones alike; undefined is a list that nobody has read yet. */
function applyLeitnerCachePatch(queryClient: QueryClient, patch: (rows: Rows) => Rows): void {
  queryClient.setQueryData<LeitnerWordRow[]>(leitnerLocalWordsQueryKey, patch);
  queryClient.setQueryData<LeitnerWordRow[]>(DUE_KEY, patch);
}

interface LeitnerCacheSnapshot {
  all: Rows;
  due: Rows;
}

export const captureLeitnerCaches = (queryClient: QueryClient): LeitnerCacheSnapshot => ({
  all: queryClient.getQueryData<LeitnerWordRow[]>(leitnerLocalWordsQueryKey),
  due: queryClient.getQueryData<LeitnerWordRow[]>(DUE_KEY),
});

export function restoreLeitnerCaches(queryClient: QueryClient, { all, due }: LeitnerCacheSnapshot): void {
  queryClient.setQueryData(leitnerLocalWordsQueryKey, all);
  queryClient.setQueryData(DUE_KEY, due);
}

export const removeRowFromCaches = (queryClient: QueryClient, id: string): void =>
  applyLeitnerCachePatch(queryClient, (rows) => rows?.filter((row) => row.id !== id));

export const updateRowInCaches = (queryClient: QueryClient, id: string, changed: LeitnerWordRow): void =>
  applyLeitnerCachePatch(queryClient, (rows) => rows?.map((row) => (row.id === id ? changed : row)));

export const prependRowToCaches = (queryClient: QueryClient, row: LeitnerWordRow): void =>
  applyLeitnerCachePatch(queryClient, (rows = []) => [row, ...rows]);

/** The id under which the backend holds the card. */
export const getRemoteFlashcardId = (row: Pick<LeitnerWordRow, 'word_id'>): string | null =>
  row.word_id?.trim() || null;

interface NewLocalWord {
  id: string;
  word: string;
  normalizedWord: string;
  translation: string;
  pos?: string | null;
  level: LeitnerBucket;
  nextReviewDate: string | null;
  videoId?: string | null;
  videoTimestamp?: number | null;
  contextSentence?: string | null;
  wordType?: FlashcardType;
}

/** A card as it stands on the device before the backend knows of it. */
export const buildLocalLeitnerRow = (card: NewLocalWord): LeitnerWordRow => ({
  id: card.id,
  word_id: null,
  word: card.word,
  normalized_word: card.normalizedWord,
  translation: card.translation,
  pos: card.pos ?? null,
  level: card.level,
  next_review_date: card.nextReviewDate,
  is_synced: 0,
  last_review_quality: null,
  last_reviewed_at: null,
  needs_review_sync: 0,
  video_id: card.videoId ?? null,
  video_timestamp: card.videoTimestamp ?? null,
  context_sentence: card.contextSentence ?? null,
  hls_url: null,
  start_time: null,
  end_time: null,
  word_type: card.wordType ?? 'word',
});

export const invalidateLeitnerCaches = (queryClient: QueryClient): Promise<void> =>
  queryClient.invalidateQueries({ queryKey: leitnerLocalWordsQueryKey });

export async function syncLeitnerCachesFromDb(
  db: Db,
  queryClient: QueryClient,
  now = new Date().toISOString(),
): Promise<{ all: LeitnerWordRow[]; due: LeitnerWordRow[] }> {
  const all = await readForLists(db);
  const due = dueAt(now, all);
  restoreLeitnerCaches(queryClient, { all, due });
  return { all, due };
}

/**
 * Reads the lists anew whenever the calling screen comes to the front, also with the whole app, and gives that moment.
 * In between it stands still, so that no number climbs by itself under the learner's eyes.
 */
export function useFreshCards({ enabled = true } = {}): Date {
  const db = useUserDatabase();
  const queryClient = useQueryClient();
  const [now, setNow] = useState(() => new Date());
  useFocusEffect(
    useCallback(() => {
      if (!enabled) return;
      const look = () => {
        setNow(new Date());
        syncLeitnerCachesFromDb(db, queryClient).catch(() => undefined);
      };
      look();
      return onAppStateChange((state) => {
        if (state === 'active') look();
      });
    }, [db, queryClient, enabled]),
  );
  return now;
}

/** How many cards are due, while the calling screen is mounted; the fallback while the device has none, or not all. */
export function useLocalLeitnerDueCount(fallback: number, enabled = true): number {
  const db = useUserDatabase();
  const all = useQuery({ ...leitnerWordsQuery(db), enabled });
  const due = useQuery({ ...dueLeitnerWordsQuery(db), enabled });
  const now = useFreshCards({ enabled }).toISOString();
  const areAllHere = useArrival(firstCards) === 'done';
  if (!areAllHere || !all.data?.length || !due.data) return fallback;
  return dueAt(now, due.data).length;
}
