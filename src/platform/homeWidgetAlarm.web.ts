/*
 * Gives browsers null, so callers must check before they schedule.
 */
import type { HomeWidgetAlarm } from './homeWidgetAlarm';

export const homeWidgetAlarm: HomeWidgetAlarm | null = null;
