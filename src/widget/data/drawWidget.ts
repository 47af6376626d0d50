/*
 * Draws the home screen widget, animated where the platform accepts it and as a static tree
 * otherwise. A single widget is drawn on a home screen event, and all placed ones through
 * refreshNokWidget. Both ways use resolveCommonWidgetState, which reads the stored data, works out
 * what to show and also books the next update. Because of that, a drawing that skipped it would
 * leave the widget without its next scheduled change.
 */
import { logger } from '@/core/logger';
import { updateHomeWidgets } from '@/platform/homeWidget';
import type { HomeWidgetEvent, PlacedWidget } from '@/platform/homeWidgetTypes';
import { buildAnimatedWidgetPayload, nextWidgetBoundaryMs } from '../model/animatedWidget';
import { usableClockOffset } from '../model/tehranDay';
import { leitnerWidgetLine, reviewCheer, widgetDeepLink, type CommonWidgetState } from '../model/widgetContent';
import { deriveWidgetState, mayLiveOn } from '../model/widgetState';
import { nokWidgetTree } from './nokWidgetTree';
import { getPlacedWidgets, renderAnimatedWidget, scheduleWidgetUpdate } from './widgetAlarm';
import { widgetNowMs } from './widgetClock';
import { NOK_WIDGET_NAME } from './widgetName';
import { markWidgetAdded, readWidgetLeitner, readWidgetSnapshot } from './widgetStore';

/** Draws one widget when the home screen asks for it. */
export async function widgetTaskHandler(event: HomeWidgetEvent): Promise<void> {
  // Events of other widgets and of kind 'other' end here, before any storage is read.
  if (event.widgetName !== NOK_WIDGET_NAME || event.kind === 'other') return;
  if (!(await tryRenderAnimatedNokWidget(event))) event.draw(await renderNokWidget(event));
  // Marked after the drawing, so the new widget doesn't wait for this write.
  if (event.kind === 'added') await markWidgetAdded();
}

/** Draws every placed widget anew; called whenever what they show has changed. */
export async function refreshNokWidget(): Promise<void> {
  try {
    const placed = await getPlacedWidgets(NOK_WIDGET_NAME);
    // An empty list ends the refresh without reading or scheduling anything. A missing list, or
    // one animated drawing that was refused, goes on to the static update below.
    if (placed && (placed.length === 0 || (await renderAllAnimated(placed)))) return;
    await updateHomeWidgets(NOK_WIDGET_NAME, renderNokWidget);
  } catch (error) {
    logger.warn('NokWidget', 'refresh failed', error);
  }
}

/**
 * The state is resolved once and shared, so all widgets show the same moment and differ in size
 * only.
 */
async function renderAllAnimated(placed: readonly PlacedWidget[]): Promise<boolean> {
  const common = await resolveCommonWidgetState();
  // Stops at the first refusal. The caller then redraws all of them as static, including those
  // already animated, so the two kinds are not mixed.
  for (const widget of placed) if (!(await renderAnimated(widget, common))) return false;
  return true;
}

async function tryRenderAnimatedNokWidget(widget: PlacedWidget): Promise<boolean> {
  try {
    // The await inside the try is needed: a bare return would let a rejection escape the catch and
    // skip the static fallback.
    return await renderAnimated(widget, await resolveCommonWidgetState());
  } catch (error) {
    logger.warn('NokWidget', 'animated render failed, falling back to static', error);
    return false;
  }
}

const renderAnimated = ({ widgetId, width, height }: PlacedWidget, common: CommonWidgetState) =>
  renderAnimatedWidget(
    widgetId,
    NOK_WIDGET_NAME,
    buildAnimatedWidgetPayload({ ...common, widthDp: width, heightDp: height }),
  );

const renderNokWidget = async ({ width, height }: PlacedWidget) =>
  nokWidgetTree({ ...(await resolveCommonWidgetState()), width, height });

/** What all widgets show now. Each drawing also sees to the next one. */
export async function resolveCommonWidgetState(): Promise<CommonWidgetState> {
  const [snapshot, now, cards] = await Promise.all([readWidgetSnapshot(), widgetNowMs(), readWidgetLeitner()]);
  const deviceNow = Date.now();
  const userId = snapshot?.userId ?? null;
  // A review counts only if the cards belong to the user of the snapshot. With no cards at all,
  // undefined is compared with null, which is unequal, so the result is null.
  const lastReviewedAt = cards?.userId === userId ? cards.lastReviewedAt : null;
  const derived = deriveWidgetState(snapshot, now, mayLiveOn(snapshot, lastReviewedAt));
  // Uses both the widget clock and the device clock, since the two are read separately and may
  // differ.
  scheduleWidgetUpdate(nextWidgetBoundaryMs(snapshot, now, deviceNow), NOK_WIDGET_NAME);
  const review = leitnerWidgetLine(derived, cards, userId, deviceNow);
  return {
    derived,
    review,
    cheer: review ? null : reviewCheer(derived, cards, userId, usableClockOffset(snapshot?.clockOffsetMs)),
    uri: widgetDeepLink(derived.state, derived.target, review ?? undefined),
  };
}
