/*
 * Plays a home screen in memory: tests place widgets in `homeScreen` and read back what was drawn.
 * Drawings from events and from updates end up in the same list.
 */
import type { ReactElement } from 'react';
import type { HomeWidgetEvent, PlacedWidget, RenderHomeWidget } from '../homeWidgetTypes';

export { FlexWidget, HomeWidgetPreview, ImageWidget, OverlapWidget, TextWidget } from '../homeWidget.web';

/** What stands on the fake home screen, what was drawn there, and what its launcher says to a request. */
export const homeScreen = {
  widgets: [] as PlacedWidget[],
  drawings: [] as ReactElement[],
  pinRequests: [] as string[],
  takesPins: false,
};

let tellHandler: ((event: HomeWidgetEvent) => Promise<void>) | undefined;

/**
 * A later handler replaces the earlier one; there is no list of them.
 */
export function onHomeWidgetEvent(handler: (event: HomeWidgetEvent) => Promise<void>) {
  tellHandler = handler;
}

/**
 * Returns the handler's promise, so a test can wait for the drawing; without a handler nothing
 * happens.
 */
export const sendHomeWidgetEvent = (event: Omit<HomeWidgetEvent, 'draw'>) =>
  tellHandler?.({ ...event, draw: (tree) => void homeScreen.drawings.push(tree) });

export async function updateHomeWidgets(_widgetName: string, renderWidget: RenderHomeWidget) {
  // Each widget waits for the one before, so the drawings follow the order of `widgets`.
  for (const widget of homeScreen.widgets) homeScreen.drawings.push(await renderWidget(widget));
}

export const countHomeWidgets = async () => homeScreen.widgets.length;

export async function pinHomeWidget(widgetName: string) {
  homeScreen.pinRequests.push(widgetName);
  return homeScreen.takesPins;
}
