import { requireOptionalNativeModule } from 'expo';
import type { PlacedWidget } from './homeWidgetTypes';

/** Wakes the widget at a moment of its own, and draws it with an animated Nok. An older build may lack some of it. */
export interface HomeWidgetAlarm {
  scheduleUpdate(atMs: number, widgetName: string): string;
  cancel(widgetName: string): void;
  getPlacedWidgets?(widgetName: string): Promise<PlacedWidget[]> | PlacedWidget[];
  renderAnimatedWidget?(widgetId: number, widgetName: string, payload: object): Promise<boolean> | boolean;
}

/** Null in a build without it, and in a browser. */
export const homeWidgetAlarm = requireOptionalNativeModule<HomeWidgetAlarm>('NokaWidgetAlarm');
