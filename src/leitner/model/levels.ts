import { LEITNER_BUCKETS, type LeitnerBucket, type LeitnerWordRow } from './leitnerWord';

/** The backend counts boxes; the app has four. */
export function flashcardBoxToBucket(box: number): LeitnerBucket {
  if (box <= 1) return 'new';
  if (box <= 3) return 'learning';
  return box === 4 ? 'review' : 'mastered';
}

/** Older versions stored the backend's box number, also as a text such as "3.0". */
export function normalizeLeitnerBucket(value: unknown): LeitnerBucket {
  if (typeof value === 'string') {
    if (isBucket(value)) return value; // all but the oldest cards, and there can be thousands
    const text = value.trim().toLowerCase();
    return LEITNER_BUCKETS.find((bucket) => bucket === text) ?? normalizeLeitnerBucket(Number(text));
  }
  return typeof value === 'number' && Number.isFinite(value) ? flashcardBoxToBucket(value) : 'new';
}

const KNOWN = new Set<string>(LEITNER_BUCKETS);
const isBucket = (text: string): text is LeitnerBucket => KNOWN.has(text);

export function aggregateLeitnerRowsByBucket(rows: Pick<LeitnerWordRow, 'level'>[]): Record<LeitnerBucket, number> {
  const counts = { new: 0, learning: 0, review: 0, mastered: 0 };
  for (const row of rows) counts[normalizeLeitnerBucket(row.level)] += 1;
  return counts;
}
