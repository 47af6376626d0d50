import { tehranDayIso, tehranTime, shiftDay, usableClockOffset } from './tehranDay';
import {
  WIDGET_BRAND,
  WIDGET_BUTTON_LABEL,
  widgetContent,
  widgetLayout,
  type CommonWidgetState,
} from './widgetContent';
import type { WidgetSnapshot } from './widgetRecords';
import { AT_RISK_FROM_HOUR, type NokPose, type WidgetStateName } from './widgetState';

/** What the phone's own module needs to draw the widget with a moving Nok. */
export type AnimatedWidgetPayload = ReturnType<typeof buildAnimatedWidgetPayload>;

/** How long each picture of a pose stays. */
const FLIP_INTERVALS_MS: Record<NokPose, number> = {
  happy: 220,
  longing: 120,
  worried: 130,
  sad: 145,
  angry: 120,
  sulk: 150,
  idle: 165,
  wink: 135,
  off: 170,
};

const CARD_THEMES: Partial<Record<WidgetStateName, 'warm' | 'frozen' | 'broken'>> = {
  AT_RISK: 'warm',
  FROZEN: 'frozen',
  BROKEN: 'broken',
};

export function buildAnimatedWidgetPayload(common: CommonWidgetState & { widthDp: number; heightDp: number }) {
  const { state } = common.derived;
  const { pose, message, fire, streakText, showStreakPill, showButton, buttonLabel } = widgetContent(common);
  return {
    pose,
    arrangement: widgetLayout(common.widthDp, common.heightDp).arrangement,
    cardTheme: CARD_THEMES[state] ?? 'blue',
    fire,
    message,
    brand: WIDGET_BRAND,
    streakText,
    showStreakPill,
    buttonLabel: state === 'NO_DATA' && !common.review ? WIDGET_BUTTON_LABEL : buttonLabel,
    showButton,
    uri: common.uri,
    flipIntervalMs: FLIP_INTERVALS_MS[pose],
  };
}

/** Half a minute late, so that the state has changed for certain. */
const LATE_MS = 30_000;

/** When the widget can next look different, in the device's time: at six in the evening and at midnight, in Tehran. */
export function nextWidgetBoundaryMs(snapshot: WidgetSnapshot | null, nowMs: number, deviceNowMs: number): number {
  const now = nowMs + usableClockOffset(snapshot?.clockOffsetMs);
  const today = tehranDayIso(now);
  const evening = tehranTime(today, AT_RISK_FROM_HOUR);
  const boundary = now < evening ? evening : tehranTime(shiftDay(today, 1), 0);
  return deviceNowMs + (boundary - now) + LATE_MS;
}
