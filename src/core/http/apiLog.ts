/*
 * Prints API traffic as blocks of labelled lines between dividers, while a switch in memory is on.
 * Each of the three log functions checks the switch, writes a headline with method and address,
 * and hands label and value pairs to one writer, which redacts and serializes them.
 */
import { logger } from '../logger';
import type { ApiRequest } from './customInstance';
import type { HttpAnswer, HttpError } from './httpError';

const SCOPE = 'api';
const DIVIDER = '-'.repeat(40);
/**
 * Tested against field names, not values, and matches anywhere in a name: "accessToken" and
 * "Set-Cookie" both count.
 */
const SECRET = /authorization|cookie|token|password|secret|api-key/i;

let enabled = false;

/** Writes every request and answer to the log of a development build, without secrets. */
export function setApiLogEnabled(value: boolean): void {
  enabled = value;
  logger.debug('api-logger', value ? 'ENABLED' : 'DISABLED');
}

export const getApiLogEnabled = () => enabled;

export function logApiRequest(request: ApiRequest, baseUrl: string): void {
  if (!enabled) return;
  logger.debug(SCOPE, `REQUEST ${target(request, baseUrl)}`);
  writeBlock(requestLines(request));
}

/**
 * The request is repeated here, so a block can be read alone when several requests overlap.
 */
export function logApiResponse(request: ApiRequest, answer: HttpAnswer, durationMs: number, baseUrl: string): void {
  if (!enabled) return;
  logger.debug(SCOPE, `RESPONSE ${answer.status} ${target(request, baseUrl)} (${durationMs}ms)`);
  writeBlock([...requestLines(request), ['Response Body', answer.data]]);
}

export function logApiError(request: ApiRequest, error: HttpError, durationMs: number, baseUrl: string): void {
  if (!enabled) return;
  // A failure may carry an answer, a page or neither; with neither, the status reads NO_STATUS and
  // the body line is left out.
  const answer = error.response ?? error.page;
  logger.warn(SCOPE, `ERROR ${target(request, baseUrl)} (${durationMs}ms)`);
  writeBlock([
    ['Message', error.message],
    ['Code', error.code],
    ['Status', answer?.status ?? 'NO_STATUS'],
    ...requestLines(request),
    ['Response Body', answer?.data],
  ]);
}

type Line = [label: string, value: unknown];

const requestLines = ({ headers, params, data }: ApiRequest): Line[] => [
  ['Request Headers', headers ?? {}],
  ['Request Query', params],
  ['Request Body', data],
];

function writeBlock(lines: Line[]): void {
  logger.debug(SCOPE, DIVIDER);
  for (const [label, value] of lines) {
    // Undefined values are skipped, while null is printed. Redaction builds new objects, so the
    // request itself stays as it was.
    if (value !== undefined) logger.debug(SCOPE, `${label} ${JSON.stringify(redact(value))}`);
  }
  logger.debug(SCOPE, DIVIDER);
}

function target({ method = 'get', url, baseURL }: ApiRequest, baseUrl: string): string {
  // A full address is taken as it is. Otherwise the request's own base wins over the given one,
  // and the parts are joined without adding a slash.
  const address = /^https?:\/\//i.test(url) ? url : (baseURL ?? baseUrl) + url;
  return `${method.toUpperCase()} ${address}`;
}

/**
 * Walks through arrays and nested objects. A matching name hides its whole value, so { user: {
 * password: "x" } } keeps `user` and loses only the inner text.
 */
function redact(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(redact);
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(
    Object.entries(value).map(([key, inner]) => [key, SECRET.test(key) ? '[REDACTED]' : redact(inner)]),
  );
}
