/**
 * Turns any failure into a text key by the first rule that fits, either by its status or by a
 * phrase in its code and message. The order of the rules is therefore their rank. Phrases have to
 * be in lower case, since the text is lowered before the search.
 */
const RULES = [
  {
    key: 'auth.invalid_credentials',
    status: 401,
    phrases: ['invalid credential', 'invalid email', 'invalid password', 'wrong password', 'user not found'],
  },
  { key: 'auth.too_many_attempts', status: 429, phrases: ['too many', 'rate limit'] },
  { key: 'auth.network_error', status: null, phrases: ['network', 'failed to fetch', 'timeout', 'connection'] },
] as const;

/**
 * The last two belong to no rule: one is the fallback below, the other is for callers to set
 * themselves.
 */
export type AuthErrorKey = (typeof RULES)[number]['key'] | 'auth.request_failed' | 'auth.google_failed';

/** The text that tells a learner why signing in failed, from a refusal of the service or anything thrown. */
export function resolveAuthErrorKey(failure: unknown): AuthErrorKey {
  const outer = fieldsOf(failure);
  const nested = fieldsOf(outer.error);
  // Each field falls back on its own, so an outer code can stand beside a nested message.
  const text = `${outer.code ?? nested.code ?? ''} ${outer.message ?? nested.message ?? ''}`.toLowerCase();
  // No status gives 0 and a word gives NaN; neither equals a rule's status, so the phrases decide.
  const status = Number(outer.status ?? outer.statusCode ?? nested.status ?? 0);
  const rule = RULES.find((one) => one.status === status || one.phrases.some((phrase) => text.includes(phrase)));
  return rule?.key ?? 'auth.request_failed';
}

/**
 * Errors pass as objects, so their message can be read; text, null and undefined become an empty
 * record.
 */
const fieldsOf = (value: unknown): Record<string, unknown> =>
  typeof value === 'object' && value !== null ? (value as Record<string, unknown>) : {};
