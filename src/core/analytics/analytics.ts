import { Platform } from 'react-native';
import { createAnalyticsClient } from '@/platform/analyticsClient';
import type { AnalyticsClient } from '@/platform/analyticsClient';
import { BUILD_NUMBER, VERSION_NAME } from '@/platform/appInfo';
import { BUILD_COMMIT, IS_EMBEDDED_LAUNCH, IS_UPDATES_ENABLED, RUNTIME_VERSION, UPDATE_ID } from '../buildFacts';
import { APP_CHANNEL, DIRECT_API_URL, POSTHOG_API_KEY } from '../buildSettings';

export type { AnalyticsClient, EventProperties } from '@/platform/analyticsClient';

/** Fixed at build time: the address does not follow the route that requests take. */
const POSTHOG_HOST = `${DIRECT_API_URL}/ingest`;
const IS_TEST_BUILD = __DEV__;

export const isAnalyticsEnabled = Boolean(POSTHOG_API_KEY);

/** Takes effect only in a build with session replay on. */
const sessionReplayConfig = {
  androidDebouncerDelayMs: 500,
  iOSdebouncerDelayMs: 1_000,
  maskAllTextInputs: true,
  maskAllImages: false,
};

let client: AnalyticsClient | null = null;

/** The one client of this process, made on first demand; null in builds without analytics. */
export function createPostHogClient(): AnalyticsClient | null {
  if (client || !isAnalyticsEnabled) return client;
  client = createAnalyticsClient(POSTHOG_API_KEY, {
    host: POSTHOG_HOST,
    disabled: false,
    enableSessionReplay: false,
    sessionReplayConfig,
    // The library's own events would carry the whole link that opened the app, and the app asks for neither of these.
    captureAppLifecycleEvents: false,
    disableRemoteFeatureFlags: true,
    disableSurveys: true,
  });
  registerAnalyticsSuperProperties(client);
  return client;
}

export const getPostHogClient = (): AnalyticsClient | null => client;

/** Puts another client in place of the service's, for tests that listen. */
export function setAnalyticsClient(next: AnalyticsClient | null): void {
  client = next;
}

/** What every event says of the build that sent it. */
export function registerAnalyticsSuperProperties(target: AnalyticsClient): void {
  target.register({
    platform: Platform.OS,
    app_channel: APP_CHANNEL,
    is_test_build: IS_TEST_BUILD,
    ota_enabled: IS_UPDATES_ENABLED,
    ota_is_embedded_launch: IS_EMBEDDED_LAUNCH,
    build_commit: BUILD_COMMIT,
    ...(UPDATE_ID && { ota_update_id: UPDATE_ID }),
    ...(RUNTIME_VERSION && { ota_runtime_version: RUNTIME_VERSION }),
    ...(VERSION_NAME && { app_version: VERSION_NAME }),
    ...(BUILD_NUMBER && { build: BUILD_NUMBER }),
  });
}

/**
 * The one way in which the app reports usage; silent in builds without analytics.
 * Each feature writes its events down in a catalogue of its own, named like `sessionAnalytics`.
 */
export const analytics: AnalyticsClient = {
  capture: (event, properties) => createPostHogClient()?.capture(event, properties),
  screen: (name, properties) => createPostHogClient()?.screen(name, properties),
  identify: (distinctId, properties) => createPostHogClient()?.identify(distinctId, properties),
  register: (properties) => createPostHogClient()?.register(properties),
  reset() {
    const current = createPostHogClient();
    if (!current) return;
    current.reset();
    registerAnalyticsSuperProperties(current);
  },
};
