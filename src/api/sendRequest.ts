import { type ApiRequest, customInstance } from '@/core/http/customInstance';
import { type PathValue, toSegment } from './bindings';
import type { Endpoint, OperationOf, ReplyOf } from './operations';

type PathValues<Path> = Path extends `${string}{${infer Name}}${infer Rest}`
  ? Record<Name, PathValue> & PathValues<Rest>
  : unknown;

/** The same that a mutation is run with. */
type Variables<Name extends Endpoint> = PathValues<Name> &
  (OperationOf<Name> extends { body: infer Body } ? { data: Body } : { data?: undefined }) &
  (OperationOf<Name> extends { params: infer Params extends object } ? { params: Params } : { params?: undefined });

/** For what the bindings do not do: headers or a time limit of its own, or an endpoint that has no bindings. */
export function sendRequest<Name extends Endpoint>(
  endpoint: Name,
  variables: Variables<Name>,
  settings?: Pick<ApiRequest, 'headers' | 'timeout' | 'signal' | 'expectsAnswer'>,
) {
  const [method, path = ''] = endpoint.split(' ');
  const { data, params } = variables;
  const ids: object = variables;
  const url = path.replace(/\{(\w+)\}/g, (_, id: string) => toSegment(Reflect.get(ids, id)));
  const { signal, ...others } = settings ?? {};
  const request = customInstance<ReplyOf<Name>>({ url, method, data, params, ...others });
  signal?.addEventListener('abort', request.cancel);
  return request;
}
