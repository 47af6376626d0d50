/*
 * Reads Node's request headers: as web Headers, and for whether gzip is accepted.
 */
import type { IncomingMessage } from 'node:http';

/** A request's headers as the web's own type. */
export function webHeaders(req: IncomingMessage): Headers {
  const headers = new Headers();
  for (const [name, value] of Object.entries(req.headers)) {
    // A list is appended item by item; an undefined value adds nothing.
    for (const item of [value ?? []].flat()) headers.append(name, item);
  }
  return headers;
}

export const takesGzip = (req: IncomingMessage): boolean => /\bgzip\b/.test(String(req.headers['accept-encoding']));
