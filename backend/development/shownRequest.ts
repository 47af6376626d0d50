const SHOWN_HEADERS = ['content-type', 'x-app-channel', 'x-guest-id', 'idempotency-key', 'origin'];

/** The headers that tests ask for; of the authorization only whether there was one. */
export function shownHeaders(headers: Headers): Record<string, string> {
  const shown = Object.fromEntries([...headers].filter(([name]) => SHOWN_HEADERS.includes(name)));
  return headers.has('authorization') ? { ...shown, authorization: 'given' } : shown;
}

/** The link for a new password carries its token in the path. */
export const shownPath = (path: string) => path.replace(/(\/reset-password\/).+/, '$1hidden');

export const shownQuery = (query: string) => query.replace(/([^&=]*(?:password|token)[^&=]*=)[^&]+/gi, '$1hidden');

/** What was sent, without passwords and sign-in tokens. */
export function shownBody(path: string, body: Buffer, contentType = ''): unknown {
  if (body.length === 0) return null;
  const value = contentType.includes('json') ? jsonOrText(body.toString('utf8')) : undefined;
  const isSecret = /^\/api\/auth\/|password/.test(path);
  // A text is JSON that cannot be read: whatever it holds has no names to go by.
  if (value === undefined || (isSecret && typeof value === 'string')) return `${body.length} bytes`;
  return isSecret ? withoutSecrets(value) : value;
}

function withoutSecrets(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(withoutSecrets);
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(
    Object.entries(value).map(([key, item]) => [key, /password|token/i.test(key) ? 'hidden' : withoutSecrets(item)]),
  );
}

export function jsonOrText(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}
