import {
  type DataTag,
  queryOptions,
  type QueryClient,
  type QueryKey,
  useMutation,
  type UseMutationOptions,
  type UnusedSkipTokenOptions,
  type UseMutationResult,
  useQuery,
  type UseQueryOptions,
  type UseQueryResult,
} from '@tanstack/react-query';
import { useMemo } from 'react';

export type PathValue = string | number;

/** A query key that knows the reply cached under it. */
export type ReplyKey<TReply> = DataTag<QueryKey, TReply, Error>;

/** What a caller may set for one read; it wins over what the binding sets itself. */
export type ReadSettings<TReply, TData = TReply> = {
  query?: Partial<Omit<UnusedSkipTokenOptions<TReply, Error, TData>, 'queryFn'>>;
};

/** What a caller may set for one write. */
export type WriteSettings<TReply, TVariables, TContext = unknown> = {
  mutation?: UseMutationOptions<TReply, Error, TVariables, TContext>;
};

/** Template tag that fills a request path: whatever a value holds, it stays one segment. */
export function path(texts: TemplateStringsArray, ...values: PathValue[]): string {
  return String.raw({ raw: texts }, ...values.map(toSegment));
}

export function toSegment(value: PathValue): string {
  const segment = encodeURIComponent(value);
  // "." and ".." would walk through the path even in their encoded form, so they are encoded twice.
  return /^\.{1,2}$/.test(segment) ? segment.replaceAll('.', '%252E') : segment;
}

export function replyKey<TReply>(filledPath: string, params?: object): ReplyKey<TReply> {
  const queryKey: QueryKey = params === undefined ? [filledPath] : [filledPath, params];
  return queryOptions<TReply>({ queryKey }).queryKey;
}

/** `ids` are the read's path parameters: while one of them is empty, it does not run by itself. */
export function readOptions<TReply, TData = TReply>(
  key: ReplyKey<TReply>,
  send: (signal: AbortSignal) => Promise<TReply>,
  settings?: ReadSettings<TReply, TData>,
  ids?: PathValue[],
) {
  const { queryKey = key, enabled = ids?.every(isSet), ...rest } = settings?.query ?? {};
  return queryOptions<TReply, Error, TData>({
    queryFn: ({ signal }) => send(signal),
    ...rest,
    ...(enabled !== undefined && { enabled }),
    queryKey,
  });
}

// A route parameter can be missing whatever its type says.
const isSet = (id: PathValue | undefined) => id === 0 || Boolean(id);

/** Subscribes to a read; the result also names the key that the reply is cached under. */
export function useRead<TReply, TData>(
  options: UseQueryOptions<TReply, Error, TData> & { queryKey: ReplyKey<TReply> },
  client?: QueryClient,
): UseQueryResult<TData, Error> & { queryKey: ReplyKey<TReply> } {
  const { queryKey } = options;
  const state = useQuery(options, client);
  // A copy would read every field, and the screen would redraw for each of them. The caller may make one all the same.
  return new Proxy(state, {
    get: (target, name) => (name === 'queryKey' ? queryKey : Reflect.get(target, name)),
    has: (target, name) => name === 'queryKey' || Reflect.has(target, name),
    ownKeys: (target) => [...Reflect.ownKeys(target), 'queryKey'],
    getOwnPropertyDescriptor: (target, name) =>
      name === 'queryKey'
        ? { value: queryKey, enumerable: true, configurable: true }
        : Reflect.getOwnPropertyDescriptor(target, name),
  }) as typeof state & { queryKey: ReplyKey<TReply> };
}

export function mutationOptionsOf<TReply, TVariables = void>(
  operation: string,
  send: (variables: TVariables) => Promise<TReply>,
) {
  return <TContext = unknown>(settings?: WriteSettings<TReply, TVariables, TContext>) => ({
    mutationFn: (variables: TVariables) => send(variables),
    ...settings?.mutation,
    mutationKey: settings?.mutation?.mutationKey ?? [operation],
  });
}

export function mutationHookOf<TReply, TVariables>(
  optionsOf: <TContext>(
    settings?: WriteSettings<TReply, TVariables, TContext>,
  ) => UseMutationOptions<TReply, Error, TVariables, TContext>,
) {
  return function useWrite<TContext = unknown>(
    settings?: WriteSettings<TReply, TVariables, TContext>,
    client?: QueryClient,
  ): UseMutationResult<TReply, Error, TVariables, TContext> {
    // Callers rely on it: the same settings object keeps the same options.
    const options = useMemo(() => optionsOf(settings), [settings]);
    return useMutation(options, client);
  };
}
