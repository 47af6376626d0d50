import type { LeitnerWordRow } from '@/leitner/model/leitnerWord';

/**
 * The link by which the sibling player app plays the scene of a card that was saved there; null for any other card.
 */
export function raziVidoveSceneUrl(row: LeitnerWordRow | null | undefined): string | null {
  const key = row?.local_media_key?.trim();
  if (!row || !key) return null;
  const start = row.start_time ?? row.video_timestamp;
  if (start === null || !Number.isFinite(start) || start < 0) return null;

  const query = new URLSearchParams({ key, t: String(start) });
  const { end_time: end } = row;
  if (end !== null && Number.isFinite(end) && end > start) query.append('end', String(end));
  const title = row.local_media_title?.trim();
  if (title) query.append('title', title);
  return `razividove://scene?${query}`;
}
