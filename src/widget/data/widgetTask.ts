import { onHomeWidgetEvent } from '@/platform/homeWidget';

/** Registers the background task that draws the home-screen widget; what it needs is loaded when there is one. */
export function registerWidgetTask(): void {
  onHomeWidgetEvent(async (event) => (await import('./drawWidget')).widgetTaskHandler(event));
}
