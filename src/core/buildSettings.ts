import Constants from 'expo-constants';
import { DEVELOPMENT_ADDRESS } from '@/platform/developmentAddress';

/** What the build fixes. Each setting is an environment variable of the build; the README lists them. */
const settings = {
  apiUrl: process.env.EXPO_PUBLIC_API_URL ?? '',
  /** The second address under which the same backend can be reached, when the first is blocked. */
  apiTunnelUrl: process.env.EXPO_PUBLIC_API_TUNNEL_URL ?? '',
  objectStoreUrl: process.env.EXPO_PUBLIC_OBJECT_STORE_URL ?? '',
  /** A path on the object store's host, or a full address. */
  remoteConfigUrl: process.env.EXPO_PUBLIC_REMOTE_CONFIG_URL ?? '/noka/app-config.json',
  mediaHost: process.env.EXPO_PUBLIC_MEDIA_HOST ?? 'media.noka.example',
  appChannel: process.env.EXPO_PUBLIC_APP_CHANNEL ?? 'direct_web',
  analyticsKey: process.env.EXPO_PUBLIC_ANALYTICS_KEY ?? '',
  androidAppUrl: process.env.EXPO_PUBLIC_ANDROID_APP_URL ?? 'https://noka.example',
  crashReportAddress: process.env.EXPO_PUBLIC_CRASH_REPORT_ADDRESS ?? '',
  buildCommit: process.env.EXPO_PUBLIC_BUILD_COMMIT ?? '',
  pathTestTools: process.env.EXPO_PUBLIC_PATH_TEST_TOOLS ?? '',
};

export type AppChannel = 'bazaar' | 'myket' | 'direct_web';

export const DIRECT_API_URL = withoutTrailingSlashes(settings.apiUrl.trim() || DEVELOPMENT_ADDRESS);
export const TUNNEL_API_URL = withoutTrailingSlashes(settings.apiTunnelUrl.trim());
export const hasApiTunnel = TUNNEL_API_URL !== '';

/** The object store's folder of this app; object keys are relative to it. The backend serves one of its own. */
export const OBJECT_STORE_URL = settings.objectStoreUrl;
export const DEFAULT_OBJECT_STORE_URL = `${DIRECT_API_URL}/noka/`;
export const REMOTE_CONFIG_URL = settings.remoteConfigUrl.trim();

/** The host that delivers uploaded films. It is another one than the object store's. */
export const MEDIA_HOST = settings.mediaHost.trim();

/** The product's website, where browsers find the Android app. */
export const ANDROID_APP_URL = settings.androidAppUrl.trim();

/** Without a key, analytics is silent; without an address, so are crash reports. */
export const POSTHOG_API_KEY = settings.analyticsKey.trim();
export const CRASH_REPORT_ADDRESS = settings.crashReportAddress.trim();

/** The source revision that the build was made from. */
export const BUILD_COMMIT = settings.buildCommit;

/** Opens the preview of the path's screens and its sample lessons. Releases are built without it. */
export const PATH_TEST_TOOLS = settings.pathTestTools === '1';

/** The distribution channel of this build. */
export const APP_CHANNEL: AppChannel = resolveAppChannel(Constants.expoConfig?.extra?.appChannel, settings.appChannel);

export function resolveAppChannel(configured: unknown, buildSetting: string): AppChannel {
  return asChannel(configured) ?? asChannel(buildSetting) ?? 'bazaar';
}

function asChannel(value: unknown): AppChannel | null {
  const channel = typeof value === 'string' ? value.trim().toLowerCase() : '';
  return channel === 'bazaar' || channel === 'myket' || channel === 'direct_web' ? channel : null;
}

function withoutTrailingSlashes(address: string): string {
  return address.replace(/\/+$/, '');
}
