const SHOWN_HEADERS = ['content-type', 'x-app-channel', 'x-guest-id', 'idempotency-key', 'origin'];

/** The headers that tests ask for; of the authorization only whether there was one. */
export function shownHeaders(headers: Headers): Record<string, string> {
  const shown = Object.fromEntries([...headers].filter(([name]) => SHOWN_HEADERS.includes(name)));
  return headers.has('authorization') ? { ...shown, authorization: 'given' } : shown;
}

/** The link for a new password carries its token in the path. */
export const shownPath = (path: string) => path.replace(/(\/reset-password\/).+/, '$1hidden');

/** What was sent, without passwords and sign-in tokens. */
export function shownBody(path: string, body: Buffer, contentType = ''): unknown {
  if (body.length === 0) return null;
  if (!contentType.includes('json')) return `${body.length} bytes`;
  const value = jsonOrText(body.toString('utf8'));
  if (!/^\/api\/auth\/|password/.test(path) || typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(
    Object.entries(value).map(([key, item]) => [key, /password|token/i.test(key) ? 'hidden' : item]),
  );
}

export function jsonOrText(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}
