import type { NotificationActionData } from '@/api/shapes/notifications';
import { SCENE_PLAYER_PARAMS } from '@/catalog/model/sceneLinks';

/** What a push message or an item of the inbox carries along. */
export type PushNotificationData = Partial<Record<string, string>>;

/** A message says which scene, not where it is opened from. */
const SCENE_PARAM_KEYS = SCENE_PLAYER_PARAMS.filter((key) => key !== 'source');
type SceneParams = Partial<Record<(typeof SCENE_PARAM_KEYS)[number], string>>;

/** What is to happen when it is opened; messages of older kinds say it in fields of their own. */
export function parseActionData(data: PushNotificationData): NotificationActionData | null {
  const action = parseObject(data.actionData);
  const merged = mergeLegacyDeepLinkData(data);
  if (action?.type === 'external' && typeof action.url === 'string' && action.url.trim())
    return { type: 'external', url: action.url.trim() };
  if (action?.type === 'internal' && typeof action.screen === 'string') {
    const params = isObject(action.params) ? action.params : {};
    // An id that is no text leads nowhere, not to a page without it.
    if (typeof (params.nodeId ?? '') !== 'string') return null;
    const texts = Object.fromEntries(Object.entries(params).filter(isTextEntry));
    return { type: 'internal', screen: action.screen, params: { ...texts, ...pickSceneParams(params, merged) } };
  }
  const { screen, videoId, seriesId } = merged;
  if (!screen) return null;
  const ids = Object.fromEntries(Object.entries({ videoId, seriesId }).filter(isTextEntry));
  return { type: 'internal', screen, params: { ...ids, ...pickSceneParams(null, merged) } };
}

/** Fills what is missing from the deep link of older messages. */
function mergeLegacyDeepLinkData(data: PushNotificationData): PushNotificationData {
  const merged = { ...data };
  for (const [key, value] of Object.entries(parseObject(data.deepLinkData) ?? {}))
    if (value !== null && !merged[key]) merged[key] = String(value);
  return merged;
}

/** A value of the first map that is no text hides that of the second. */
export function pickSceneParams(primary: Record<string, unknown> | null, fallback: PushNotificationData): SceneParams {
  const params: SceneParams = {};
  for (const key of SCENE_PARAM_KEYS) {
    const value = primary?.[key] ?? fallback[key];
    if (typeof value === 'string' && value.trim()) params[key] = value.trim();
  }
  return params;
}

function parseObject(text: string | undefined): Record<string, unknown> | null {
  if (typeof text !== 'string' || !text.trim()) return null;
  try {
    const value: unknown = JSON.parse(text);
    return isObject(value) ? value : null;
  } catch {
    return null;
  }
}

const isObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const isTextEntry = (entry: [string, unknown]): entry is [string, string] => typeof entry[1] === 'string';
