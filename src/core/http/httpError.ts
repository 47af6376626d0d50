export type HttpErrorCode =
  /** No answer in time. */
  | 'ECONNABORTED'
  /** No connection, or one that broke before the whole answer was there. */
  | 'ERR_NETWORK'
  /** The backend has answered, but its reply lacks what the app reads of it. */
  | 'ERR_INCOMPLETE'
  | 'ERR_CANCELED'
  /** The server refused: a status below 500. */
  | 'ERR_BAD_REQUEST'
  /** The server failed, or what answered is not our server. */
  | 'ERR_BAD_RESPONSE';

export interface HttpAnswer {
  status: number;
  /** The server's own word for the status, of an error. Newer servers send none. */
  statusText?: string;
  /** The parsed body, or its text when it is no JSON. */
  data: unknown;
}

/**
 * What a failed request rejects with. `response` is what the backend answered. A filter, a delivery network and the
 * sign-in page of a hotel answer as well, with any status: theirs is a `page`, and says neither yes nor no.
 */
export class HttpError extends Error {
  override readonly name = 'HttpError';
  readonly page?: HttpAnswer;

  constructor(
    message: string,
    readonly code: HttpErrorCode,
    readonly response?: HttpAnswer,
    { cause, page }: { cause?: unknown; page?: HttpAnswer } = {},
  ) {
    super(message, { cause });
    this.page = page;
  }
}

/** Nobody answered: what was to be sent can be kept for later. */
export const isNetworkError = (error: unknown): boolean =>
  error instanceof HttpError && !isCanceled(error) && !isIncomplete(error) && !error.response;

/** Something is missing in the reply, not in the network. What was sent can be kept for later all the same. */
export const isIncomplete = (error: unknown): boolean => error instanceof HttpError && error.code === 'ERR_INCOMPLETE';

/** The learner has left, or the caller does not want the answer any more: there is nobody to tell, and nothing to mend. */
export const isCanceled = (error: unknown): boolean => error instanceof HttpError && error.code === 'ERR_CANCELED';

/** The status with which the backend refused for good; null when another try may end otherwise. */
export function refusalOf(error: unknown): number | null {
  const status = (error instanceof HttpError && error.response?.status) || 0;
  return status >= 400 && status < 500 && ![401, 408, 429].includes(status) ? status : null;
}
