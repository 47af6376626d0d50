import { APP_CHANNEL, type AppChannel } from '@/core/buildSettings';
import type { RemoteAndroidBlock, RemoteAppConfig, LocalizedMessage } from './remoteAppConfig';

export interface UpdateData {
  releaseNotes: string[];
  /** Where this build's store offers the new version. */
  updateUrl: string;
}

export interface ConfigDemands {
  isMaintenance: boolean;
  maintenanceMessage: string;
  isUpdateAvailable: boolean;
  isForceUpdate: boolean;
  updateData: UpdateData | null;
}

export const NO_DEMANDS: ConfigDemands = {
  isMaintenance: false,
  maintenanceMessage: '',
  isUpdateAvailable: false,
  isForceUpdate: false,
  updateData: null,
};

/** What the document demands of an app of this version. During maintenance nobody is asked to update. */
export function computeFromConfig(
  config: RemoteAppConfig,
  appVersion: string | null | undefined,
  language: string,
): ConfigDemands {
  const { android, isMaintenanceMode: isMaintenance } = config;
  const demands = {
    ...NO_DEMANDS,
    isMaintenance,
    maintenanceMessage: pickRemoteBilingualString(config.maintenanceMessage, language),
  };
  if (isMaintenance || !appVersion || !android) return demands;

  const isForceUpdate = compareSemver(appVersion, android.minVersion) < 0;
  const isUpdateAvailable = isForceUpdate || compareSemver(appVersion, android.latestVersion) < 0;
  return {
    ...demands,
    isForceUpdate,
    isUpdateAvailable,
    updateData: isUpdateAvailable
      ? { releaseNotes: pickReleaseNotes(android, language), updateUrl: android.updateUrls[STORE[APP_CHANNEL]] }
      : null,
  };
}

const STORE = { bazaar: 'bazaar', myket: 'myket', direct_web: 'directWeb' } as const satisfies Record<
  AppChannel,
  string
>;

const pickReleaseNotes = ({ releaseNotes }: RemoteAndroidBlock, language: string) =>
  language === 'fa' && releaseNotes.fa.length > 0 ? releaseNotes.fa : releaseNotes.en;

/** Below 0 when `a` is the lower version, above 0 when it is the higher one. Pre-release and build suffixes do not count. */
export function compareSemver(a: string, b: string): number {
  const right = versionNumbers(b);
  const differences = versionNumbers(a).map((part, index) => part - (right[index] ?? 0));
  return differences.find((difference) => difference !== 0) ?? 0;
}

function versionNumbers(version: string): number[] {
  const [release = ''] = version.trim().split('-');
  const parts = release.split('.');
  return [0, 1, 2].map((index) => Number.parseInt(parts[index] ?? '', 10) || 0);
}

/** English stands in for a Persian text that was left empty. */
export function pickRemoteBilingualString(message: LocalizedMessage, language: string): string {
  const picked = language === 'fa' ? message.fa : message.en;
  return picked.trim() || message.en.trim();
}
