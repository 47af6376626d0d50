/*
 * Turns what happens around the home-screen widget into analytics events. startWidgetAnalytics
 * reports the link that launched the app, then listens for links that arrive later and for the app
 * becoming active. Both kinds of link pass through widgetStateFromUrl, which lets through those
 * that carry the widget's own marks. Added widgets take another path: they are counted in storage
 * while no screen may be open, and that count is fetched and sent from here.
 */
import { analytics } from '@/core/analytics/analytics';
import { onAppStateChange } from '@/platform/appState';
import { onIncomingUrl } from '@/platform/links';
import { getStartingLink } from '@/platform/startingLink';
import { takeJsReloadMark } from '@/shell/direction/reloadApp';
import { WIDGET_SOURCE_PARAM, WIDGET_SOURCE_VALUE, WIDGET_STATE_PARAM } from '../model/widgetContent';
import { NOK_POSE, type WidgetStateName } from '../model/widgetState';
import { takePendingWidgetAdds } from './widgetStore';

/** Where the widget is offered: after a review, after a mission, in the profile. */
export type WidgetPromptSource = 'review' | 'challenge' | 'profile';

export const widgetAnalytics = {
  promptShown: ({ source }: { source: WidgetPromptSource }) => analytics.capture('widget_prompt_shown', { source }),
  /** `supported`: the launcher took the request. */
  pinRequested: ({ source, supported }: { source: WidgetPromptSource; supported: boolean }) =>
    analytics.capture('widget_pin_requested', { source, supported }),
  added: () => analytics.capture('widget_added'),
  clicked: ({ state }: { state: WidgetStateName }) => analytics.capture('widget_clicked', { state }),
  appIconOpened: ({ icon }: { icon: string }) => analytics.capture('app_icon_opened', { icon }),
};

/** Reports taps on the widget, and widgets that were put on the home screen; returns the stop function. */
export function startWidgetAnalytics(): () => void {
  let isStopped = false;
  let isFlushing = false;

  function reportClick(url: string | null) {
    const state = widgetStateFromUrl(url);
    if (state) widgetAnalytics.clicked({ state });
  }

  async function flushAdds() {
    // A start and an "active" event can come close together; the second call leaves while the
    // first still waits for storage. takePendingWidgetAdds answers 0 when storage fails, so the
    // flag is released then too.
    if (isFlushing) return;
    isFlushing = true;
    const count = await takePendingWidgetAdds();
    // One event goes out for each widget, so a stored count of 3 sends three.
    for (let sent = 0; sent < count && !isStopped; sent += 1) widgetAnalytics.added();
    isFlushing = false;
  }

  async function reportLaunch() {
    const isReload = await takeJsReloadMark();
    const url = await getStartingLink();
    // A JS reload is not a tap, so its starting link is left out.
    if (!isStopped && !isReload) reportClick(url);
  }

  void reportLaunch();
  void flushAdds();
  const stopUrls = onIncomingUrl(reportClick);
  const stopAppState = onAppStateChange((state) => {
    if (state === 'active') void flushAdds();
  });
  return () => {
    isStopped = true;
    stopUrls();
    stopAppState();
  };
}

/** What the widget showed when it was tapped; null for any other link. */
export function widgetStateFromUrl(url: string | null): WidgetStateName | null {
  const query = url?.split('#', 1)[0]?.split('?')[1];
  if (!query) return null;
  const params = new Map<string, string>();
  try {
    for (const piece of query.split('&')) {
      const [name = '', value = ''] = piece.split('=');
      params.set(decodeURIComponent(name), decodeURIComponent(value));
    }
  } catch {
    // decodeURIComponent throws on a broken escape such as "%", and then the whole link counts as
    // foreign.
    return null;
  }
  const state = params.get(WIDGET_STATE_PARAM);
  return params.get(WIDGET_SOURCE_PARAM) === WIDGET_SOURCE_VALUE && isStateName(state) ? state : null;
}

/**
 * An own-property check, because "toString" would pass a plain `in` test through the prototype.
 */
const isStateName = (name: string | undefined): name is WidgetStateName =>
  name !== undefined && Object.hasOwn(NOK_POSE, name);
