import { createReadStream, existsSync, type Stats, statSync } from 'node:fs';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { extname, join, resolve, sep } from 'node:path';
import { pipeline } from 'node:stream';
import { takesGzip } from './webHeaders';

/** The file that a request path names in a folder; null when there is none or the path leads out of the folder. */
export function findFile(folder: string, path: string): string | null {
  const root = resolve(folder);
  const file = resolve(join(root, path));
  if (path.includes('\0') || !file.startsWith(root + sep)) return null;
  try {
    return statSync(file).isFile() ? file : null;
  } catch {
    return null; // there is none, or the name is longer than any file's
  }
}

/** Sends a file, or the one range of it that is asked for. Where a compressed copy lies beside it, that one goes out. */
export function sendFile(req: IncomingMessage, res: ServerResponse, name: string, headers = {}): void {
  const isCompressed = takesGzip(req) && !req.headers.range && existsSync(`${name}.gz`);
  const file = isCompressed ? `${name}.gz` : name;
  const stat = statSync(file);
  const etag = `"${stat.size.toString(36)}-${Math.round(stat.mtimeMs).toString(36)}"`;
  const common = {
    'Cache-Control': 'no-cache',
    ...headers,
    'Accept-Ranges': 'bytes',
    ETag: etag,
    Vary: 'Accept-Encoding, Origin',
    ...(isCompressed && { 'Content-Encoding': 'gzip' }),
  };
  if (req.headers['if-none-match'] === etag) {
    res.writeHead(304, common).end();
    return;
  }
  const range = requestedRange(req.headers.range, stat);
  if (range === 'unsatisfiable') {
    res.writeHead(416, { ...common, 'Content-Range': `bytes */${stat.size}` }).end();
    return;
  }
  const { start, end } = range ?? { start: 0, end: stat.size - 1 };
  res.writeHead(range ? 206 : 200, {
    ...common,
    'Content-Type': contentTypes[extname(name)] ?? 'application/octet-stream',
    'Content-Length': end - start + 1,
    'X-Content-Type-Options': 'nosniff',
    ...(range && { 'Content-Range': `bytes ${start}-${end}/${stat.size}` }),
  });
  if (req.method === 'HEAD' || stat.size === 0) res.end();
  else pipeline(createReadStream(file, { start, end }), res, () => undefined);
}

/** A header that is no single byte range is ignored, as the protocol allows. */
function requestedRange(header: string | undefined, { size }: Stats) {
  const match = /^bytes=(\d*)-(\d*)$/.exec(header ?? '');
  if (!match || (!match[1] && !match[2])) return null;
  const start = match[1] ? Number(match[1]) : Math.max(0, size - Number(match[2]));
  const end = match[1] && match[2] ? Math.min(Number(match[2]), size - 1) : size - 1;
  return start > end ? 'unsatisfiable' : { start, end };
}

const contentTypes: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.mjs': 'text/javascript; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.wasm': 'application/wasm',
  '.ttf': 'font/ttf',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.webp': 'image/webp',
  '.gif': 'image/gif',
  '.svg': 'image/svg+xml',
  '.ico': 'image/x-icon',
  '.vtt': 'text/vtt; charset=utf-8',
  '.m3u8': 'application/vnd.apple.mpegurl',
  '.m4s': 'video/iso.segment',
  '.mp4': 'video/mp4',
  '.zip': 'application/zip',
};
