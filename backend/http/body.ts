import type { IncomingMessage, ServerResponse } from 'node:http';
import { gunzipSync, gzipSync } from 'node:zlib';
import { Refusal } from '../contract';
import { takesGzip } from './webHeaders';

const LARGEST_WASTE = 50_000_000;
/** What fits into one packet arrives no sooner for being smaller. */
const LARGEST_PACKET = 1_400;

/**
 * Reads a whole request body and refuses one that is larger than allowed. What is too much is still taken in and
 * dropped, within reason: a client that is cut off while it sends never reads the refusal.
 */
export async function readBody(req: IncomingMessage, maxBytes: number): Promise<Buffer> {
  const chunks: Buffer[] = [];
  let size = 0;
  for await (const chunk of req as AsyncIterable<Buffer>) {
    size += chunk.length;
    if (size <= maxBytes) chunks.push(chunk);
    else if (size > maxBytes + LARGEST_WASTE) break;
  }
  if (size > maxBytes) throw new Refusal(413, 'BODY_TOO_LARGE', `The body is larger than ${maxBytes} bytes`);
  const body = Buffer.concat(chunks);
  if (!isGzip(body)) return body;
  try {
    return gunzipSync(body, { maxOutputLength: maxBytes });
  } catch {
    throw new Refusal(400, 'BODY_NOT_READABLE', 'The compressed body cannot be read or is too large');
  }
}

/** JSON as a value, a multipart body as form data, an empty body as undefined. */
export async function parseBody(body: Buffer, contentType: string | undefined): Promise<unknown> {
  if (body.length === 0) return undefined;
  try {
    if (contentType?.startsWith('multipart/form-data')) {
      return await new Response(new Uint8Array(body), { headers: { 'content-type': contentType } }).formData();
    }
    return JSON.parse(body.toString('utf8'));
  } catch {
    throw new Refusal(400, 'BODY_NOT_READABLE', 'The body is not what its content type says');
  }
}

export function sendJson(res: ServerResponse, status: number, body: unknown): void {
  const text = Buffer.from(JSON.stringify(body ?? null));
  const isCompressed = text.length > LARGEST_PACKET && takesGzip(res.req);
  const sent = isCompressed ? gzipSync(text) : text;
  res.writeHead(status, {
    'Content-Type': 'application/json; charset=utf-8',
    'Content-Length': sent.length,
    'Cache-Control': 'no-store',
    ...(isCompressed && { 'Content-Encoding': 'gzip' }),
  });
  res.end(sent);
}

const isGzip = (body: Buffer) => body[0] === 0x1f && body[1] === 0x8b;
