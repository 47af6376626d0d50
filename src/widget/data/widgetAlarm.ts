import { homeWidgetAlarm } from '@/platform/homeWidgetAlarm';
import type { PlacedWidget } from '@/platform/homeWidgetTypes';
import type { AnimatedWidgetPayload } from '../model/animatedWidget';

// The only way to the module that wakes and animates the widget. Nothing here throws.

/** What became of it: "unavailable" in a build without the module, "error" when it failed. */
export function scheduleWidgetUpdate(atMs: number, widgetName: string): string {
  try {
    return homeWidgetAlarm ? homeWidgetAlarm.scheduleUpdate(atMs, widgetName) : 'unavailable';
  } catch {
    return 'error';
  }
}

/** Null where only the home screen itself knows them. */
export async function getPlacedWidgets(widgetName: string): Promise<PlacedWidget[] | null> {
  try {
    return (await homeWidgetAlarm?.getPlacedWidgets?.(widgetName)) ?? null;
  } catch {
    return null;
  }
}

/** False when the widget has to be drawn without motion. */
export async function renderAnimatedWidget(
  widgetId: number,
  widgetName: string,
  payload: AnimatedWidgetPayload,
): Promise<boolean> {
  try {
    return Boolean(await homeWidgetAlarm?.renderAnimatedWidget?.(widgetId, widgetName, payload));
  } catch {
    return false;
  }
}
