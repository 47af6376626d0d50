const REFERRAL = /^noka-ref:([\w-]{1,64})(?::([\w-]{1,64}))?$/;
const VISITOR_ID = /^[\w-]{1,64}$/;

/** Reads what an institute's page puts on the clipboard: "noka-ref:CODE", or "noka-ref:CODE:VISITOR". */
export function parseReferralText(value: unknown): { code: string; visitorId: string | null } | null {
  const [, code, visitorId = null] = (typeof value === 'string' && REFERRAL.exec(value.trim())) || [];
  return code ? { code: code.toUpperCase(), visitorId } : null;
}

export function normalizeVisitorId(value: unknown): string | null {
  const id = typeof value === 'string' ? value.trim() : '';
  return VISITOR_ID.test(id) ? id : null;
}
