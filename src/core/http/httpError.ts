export type HttpErrorCode =
  /** No answer in time. */
  | 'ECONNABORTED'
  /** No connection, or one that broke before the whole answer was there. */
  | 'ERR_NETWORK'
  | 'ERR_CANCELED'
  /** The server refused: a status below 500. */
  | 'ERR_BAD_REQUEST'
  /** The server failed, or what answered is not our server: no JSON, or far too much of it. */
  | 'ERR_BAD_RESPONSE';

export interface HttpAnswer {
  status: number;
  /** The server's own word for the status, of an error. Newer servers send none. */
  statusText?: string;
  /** The parsed body, or its text when it is no JSON. */
  data: unknown;
}

/** What a failed request rejects with. `response` is there when somebody answered. */
export class HttpError extends Error {
  override readonly name = 'HttpError';

  constructor(
    message: string,
    readonly code: HttpErrorCode,
    readonly response?: HttpAnswer,
    cause?: unknown,
  ) {
    super(message, { cause });
  }
}

/** The status of an answer that will always be the same; null when another try may end otherwise. */
export function refusalOf(error: unknown): number | null {
  const status = (error instanceof HttpError && error.response?.status) || 0;
  return status >= 400 && status < 500 && ![401, 408, 429].includes(status) ? status : null;
}
