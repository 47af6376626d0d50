import type { IncomingMessage, ServerResponse } from 'node:http';

/** A page of this computer, whatever its port. */
export const isLocalOrigin = (origin: string | undefined) =>
  /^https?:\/\/(localhost|127\.0\.0\.1)(:\d+)?$/.test(origin ?? '');

/** The object store's folders: the app's own, and the one with the dictionary. Here both hold the same. */
export const isInStore = (path: string) => /^\/noka(-production-uploads)?\//.test(path);

/** Pages from elsewhere on this computer may call, and anybody may read the public files. */
export function allowOtherOrigins(req: IncomingMessage, res: ServerResponse, path: string): void {
  const { origin } = req.headers;
  const isPublic = isInStore(path);
  if (!isPublic && !isLocalOrigin(origin)) return;
  res.setHeader('Access-Control-Allow-Origin', isPublic ? '*' : (origin ?? ''));
  res.setHeader('Vary', 'Origin');
  res.setHeader('Access-Control-Allow-Methods', isPublic ? 'GET, HEAD' : 'GET, POST, PUT, PATCH, DELETE');
  res.setHeader(
    'Access-Control-Allow-Headers',
    'Authorization, Cache-Control, Content-Type, Content-Encoding, Range, X-App-Channel, X-Guest-Id, Idempotency-Key, X-Action-Age, Baggage, Sentry-Trace',
  );
  res.setHeader('Access-Control-Expose-Headers', 'Set-Auth-Token, Content-Range, Accept-Ranges, Date');
  res.setHeader('Access-Control-Max-Age', '600');
}
