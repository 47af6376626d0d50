import type { PlacedWidget } from '../homeWidgetTypes';

/** The animated widgets of the fake phone; `placed` is null in a build without the module. */
export const animatedWidgets = {
  placed: null as PlacedWidget[] | null,
  alarms: [] as number[],
  drawn: [] as { widgetId: number; payload: object }[],
  /** These it can't animate. */
  refuses: new Set<number>(),
};

export const homeWidgetAlarm = {
  scheduleUpdate(atMs: number) {
    animatedWidgets.alarms.push(atMs);
    return 'scheduled';
  },
  cancel() {},
  getPlacedWidgets: () => animatedWidgets.placed,
  renderAnimatedWidget(widgetId: number, _widgetName: string, payload: object) {
    if (!animatedWidgets.placed || animatedWidgets.refuses.has(widgetId)) return false;
    animatedWidgets.drawn.push({ widgetId, payload });
    return true;
  },
};
