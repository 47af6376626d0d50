import { type ApiRequest, type CancellablePromise, customInstance } from '@/core/http/customInstance';
import { type PathValue, toSegment } from './bindings';
import type { Endpoint, OperationOf, ReplyOf } from './operations';
import { readReply } from './readReply';

type PathValues<Path> = Path extends `${string}{${infer Name}}${infer Rest}`
  ? Record<Name, PathValue> & PathValues<Rest>
  : unknown;

/** The same that a mutation is run with; a form is sent as it is. */
type Variables<Name extends Endpoint> = PathValues<Name> &
  (OperationOf<Name> extends { body: infer Body }
    ? { data: Body }
    : OperationOf<Name> extends { form: object }
      ? { data: FormData }
      : { data?: undefined }) &
  (OperationOf<Name> extends { params: infer Params extends object } ? { params?: Params } : { params?: undefined });

/**
 * Every request to the backend, by the name of its endpoint: the bindings send theirs from here, and so does whoever
 * wants headers or a time limit of its own. The reply comes through the door of `readReply`.
 */
export function sendRequest<Name extends Endpoint>(
  endpoint: Name,
  variables: Variables<Name>,
  settings?: Omit<ApiRequest, 'url' | 'method' | 'params' | 'data' | 'baseURL'>,
): CancellablePromise<ReplyOf<Name>> {
  const [method, path = ''] = endpoint.split(' ');
  const { data, params } = variables;
  const ids: object = variables;
  const url = path.replace(/\{(\w+)\}/g, (_, id: string) => toSegment(Reflect.get(ids, id)));
  const { signal, ...others } = settings ?? {};
  const request = customInstance<unknown>({ url, method, data, params, ...others });
  // A reply that nobody waits for any more need not be loaded.
  signal?.addEventListener('abort', () => request.cancel());
  return Object.assign(
    request.then((reply) => readReply(endpoint, reply)),
    { cancel: request.cancel },
  );
}
