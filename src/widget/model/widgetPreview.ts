/*
 * Derives the learner's widget state and review line for one moment, then decides whether they are
 * fit to show. With no snapshot, no challenge or a broken streak, and no review line either, a
 * fixed sample state takes their place.
 */
import { leitnerWidgetLine, type WidgetReviewLine } from './widgetContent';
import type { WidgetLeitnerRecord, WidgetSnapshot } from './widgetRecords';
import { deriveWidgetState, type WidgetState } from './widgetState';

const WIDGET_PREVIEW_SAMPLE_STREAK = 7;

/** The learner's own widget, or a cheerful one where theirs would be empty or sad. */
export function widgetPromptPreview(
  snapshot: WidgetSnapshot | null,
  record: WidgetLeitnerRecord | null,
  nowMs: number,
): { derived: WidgetState; review: WidgetReviewLine | null } {
  const derived = deriveWidgetState(snapshot, nowMs);
  const review = leitnerWidgetLine(derived, record, snapshot?.userId ?? null, nowMs);
  const isCheerful = derived.state !== 'NO_DATA' && derived.state !== 'NO_CHALLENGE' && derived.state !== 'BROKEN';
  // A review line alone is enough to keep the learner's own state, even a BROKEN one.
  if (review || isCheerful) return { derived, review };
  const sample = {
    state: 'PENDING',
    streak: WIDGET_PREVIEW_SAMPLE_STREAK,
    today: derived.today,
    target: null,
    hasMission: true,
  } as const;
  return { derived: sample, review: null };
}
