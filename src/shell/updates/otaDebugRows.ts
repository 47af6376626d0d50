/*
 * Gathers the build facts into label and value pairs in the order they are shown, with a dash for
 * what is missing. The version rows set the installed version beside the one in the running bundle
 * and mark whether they differ.
 */
import Constants from 'expo-constants';
import {
  BUILD_COMMIT,
  IS_EMBEDDED_LAUNCH,
  IS_UPDATES_ENABLED,
  RUNTIME_VERSION,
  UPDATE_CREATED_AT,
  UPDATE_ID,
} from '@/core/buildFacts';
import { VERSION_NAME } from '@/platform/appInfo';

const NONE = '—';
/**
 * Uses || so that an empty id gives the dash as null does. '0123456789abcdef' gives '01234567';
 * '1.0.0' stays whole.
 */
const short = (id: string | null) => id?.slice(0, 8) || NONE;

/** What runs on this device, as label and value, for whoever helps a learner. */
export function otaDebugRows(): [label: string, value: string][] {
  const installed = VERSION_NAME || NONE;
  const running = Constants.expoConfig?.version || NONE;
  return [
    ['OTA enabled', IS_UPDATES_ENABLED ? 'yes' : 'no'],
    ['Source', IS_EMBEDDED_LAUNCH ? 'embedded (store build)' : 'OTA update'],
    ['App version (APK)', installed],
    ['Script version (OTA)', `${running}  ${running === installed ? '(same)' : '← updated'}`],
    ['Update id', short(UPDATE_ID)],
    ['Runtime version', short(RUNTIME_VERSION)],
    ['Applied at', UPDATE_CREATED_AT?.toLocaleString() ?? NONE],
    ['Build commit', short(BUILD_COMMIT)],
  ];
}
