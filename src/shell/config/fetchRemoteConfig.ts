import { exchange, type Cancellation } from '@/core/http/exchange';
import type { HttpAnswer } from '@/core/http/httpError';

/** A plain request, without the headers and the second address of requests to the backend. */
export const fetchRemoteConfig = (address: string, timeout: number, cancellation: Cancellation): Promise<HttpAnswer> =>
  exchange({ address, method: 'GET', headers: {}, body: undefined, timeout, asBytes: false }, cancellation);
