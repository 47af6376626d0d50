import type { LeitnerWordRow } from './leitnerWord';

const DAY_MS = 86_400_000;

/** Whole days from the start of today until a card comes back; null when its date is missing or unreadable. */
export function daysFromToday(date: string | null, now: Date): number | null {
  const time = Date.parse(date ?? '');
  if (Number.isNaN(time)) return null;
  return Math.floor((time - new Date(now).setHours(0, 0, 0, 0)) / DAY_MS);
}

/** Where the player starts for a card's scene: a little before the word. */
export function sceneStartSeconds(card: Pick<LeitnerWordRow, 'start_time' | 'video_timestamp'>): number | undefined {
  const second = card.start_time ?? card.video_timestamp ?? 0;
  return second > 0 ? Math.max(0, second - 2) : undefined;
}
