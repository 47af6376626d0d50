import type { TFunction } from 'i18next';
import { HttpError, isCanceled, isNetworkError } from '@/core/http/httpError';
import { showAlert } from '@/platform/alert';
import { getNetworkState, refreshNetworkState } from '@/platform/networkState';

/** The refusals that the path understands, with their texts under `path.errors`. */
const ERROR_KEYS = {
  PATH_NODE_LOCKED: 'node_locked',
  PATH_NODE_NOT_FOUND: 'node_not_found',
  PATH_CHALLENGE_NOT_FOUND: 'challenge_not_found',
  PATH_NODE_NOT_PLAYABLE: 'node_not_playable',
  PATH_ATTEMPT_NOT_FOUND: 'attempt_not_found',
  PATH_ATTEMPT_EXPIRED: 'attempt_expired',
  PATH_PRE_NOT_SUBMITTED: 'pre_not_submitted',
  PATH_PRE_ALREADY_SUBMITTED: 'pre_already_submitted',
  PATH_SYNC_FAILED: 'sync_failed',
  USER_INVALID_CEFR_LEVEL: 'invalid_cefr',
  PATH_TRACK_INACTIVE: 'track_inactive',
  PATH_TRACK_NOT_FOUND: 'track_not_found',
  PATH_CHALLENGE_REQUIRED: 'challenge_required',
  PATH_NODE_NOT_IN_CHALLENGE: 'node_not_in_challenge',
  PATH_DAY_MISMATCH: 'day_mismatch',
  CHALLENGE_NOT_DAY_MODEL: 'not_day_model',
  CHALLENGE_DAY_NOT_FOUND: 'day_not_found',
  CHALLENGE_DAY_ITEM_NOT_FOUND: 'day_item_not_found',
  CHALLENGE_DAY_WRONG_ITEM_TYPE: 'wrong_item_type',
  PATH_QUESTION_NOT_FOUND: 'question_not_found',
  PATH_HINT_LIMIT_REACHED: 'hint_limit',
  PATH_HINT_UNAVAILABLE: 'hint_unavailable',
  PATH_HINT_PHASE_CLOSED: 'hint_phase_closed',
} as const;

export type PathErrorCode = keyof typeof ERROR_KEYS;
export const PATH_ERROR_CODES = Object.keys(ERROR_KEYS) as PathErrorCode[];
type PathErrorKey = (typeof ERROR_KEYS)[PathErrorCode] | 'network' | 'unknown';

/** Why the backend refused, when the path knows the reason. */
export function extractPathErrorCode(error: unknown): PathErrorCode | null {
  if (!(error instanceof HttpError)) return null;
  const body = error.response?.data as { error?: { data?: { code?: unknown } | null } | null } | null | undefined;
  const code = body?.error?.data?.code;
  return PATH_ERROR_CODES.find((known) => known === code) ?? null;
}

/** The text under `path.errors` that tells of a failure. */
export function mapPathErrorToKey(error: unknown): PathErrorKey {
  const code = extractPathErrorCode(error);
  if (code) return ERROR_KEYS[code];
  return isNetworkError(error) ? 'network' : 'unknown';
}

/** Tells the learner what went wrong, unless they have left. */
export function showPathError(t: TFunction, error: unknown): void {
  if (!isCanceled(error)) showAlert(t(`path.errors.${mapPathErrorToKey(error)}`));
}

/** Whether the device is online; one that has only just woken gets a moment to find out. */
export async function hasConnection(): Promise<boolean> {
  for (const wait of [0, 400, 800]) {
    if (wait > 0) await new Promise((resolve) => setTimeout(resolve, wait));
    const isConnected = await (wait > 0 ? refreshNetworkState() : getNetworkState()).then(
      (state) => state.isConnected,
      () => false,
    );
    if (isConnected) return true;
  }
  return false;
}
