/*
 * Sorts a failed request by its HTTP status and by the refusal that the body may carry under
 * `error.data`. The body is read as unknown at each level, so a missing or differently shaped one
 * gives no refusal instead of throwing.
 */
import type { AiExplainRefusal } from '@/api/shapes/ai';
import { HttpError } from '@/core/http/httpError';
import type { AiExplainQuotaMeta } from './explanation';

type AiExplainErrorClass =
  /** The allowance of the day is used up, a learner's own or a guest's. */
  | { kind: 'quota' | 'guest_quota'; meta: AiExplainQuotaMeta }
  | { kind: 'guest_not_allowed' | 'signup_required' | 'unknown' };

/** Sorts the failures of a plain request for an explanation. */
export function classifyAiExplainError(
  error: unknown,
  { isAuthenticated }: { isAuthenticated: boolean },
): AiExplainErrorClass {
  if (!(error instanceof HttpError)) return { kind: 'unknown' };
  const status = error.response?.status;
  const refusal = readRefusal(error.response?.data);
  // A quota code counts only together with status 403, since its `meta` is passed on; the guest
  // refusal below holds with any status.
  if (refusal && status === 403) {
    if (refusal.errorCode === 'QUOTA_EXCEEDED') return { kind: 'quota', meta: refusal };
    if (refusal.errorCode === 'GUEST_QUOTA_EXCEEDED') return { kind: 'guest_quota', meta: refusal };
  }
  if (refusal?.errorCode === 'GUEST_NOT_ALLOWED') return { kind: 'guest_not_allowed' };
  return { kind: status === 401 && isAuthenticated ? 'signup_required' : 'unknown' };
}

function readRefusal(body: unknown): AiExplainRefusal | null {
  const error = memberOf(body, 'error');
  const data = memberOf(error, 'data');
  // `typeof null` is "object" too, so a null comes out as no refusal. The fields inside are not
  // checked.
  return typeof data === 'object' ? data : null;
}

const memberOf = (value: unknown, name: string): unknown =>
  typeof value === 'object' && value !== null ? Reflect.get(value, name) : undefined;
