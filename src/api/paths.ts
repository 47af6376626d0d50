// Made by scripts/api/generate.ts: change the tables it reads, not this file.
import type { QueryClient } from '@tanstack/react-query';
import {
  mutationHookOf,
  mutationOptionsOf,
  path,
  type PathValue,
  readOptions,
  type ReadSettings,
  replyKey,
  useRead,
} from './bindings';
import type { Data, Page } from './operations';
import { sendRequest } from './sendRequest';
import type {
  AttemptCompleteRequest,
  AttemptPreRequest,
  NodeAttemptRequest,
  PathAttemptQueueItem,
} from './shapes/missions';
import type {
  ChallengeDayList,
  ChallengeDayReply,
  ChallengeDetail,
  ChallengeRoadmap,
  ChallengeSummary,
  DayItemCompletionRequest,
  PathCatalogEntry,
  PathEnrollRequest,
  PathsHome,
  XpLedgerPage,
} from './shapes/paths';

/** GET /api/v1/paths/home */
export const getApiV1PathsHome = (signal?: AbortSignal) => sendRequest('GET /api/v1/paths/home', {}, { signal });
/**
 * The key is made in one place, so code that reads, refreshes or fills this cache entry should
 * call this function and not write the path by hand. The type argument ties the key to the reply
 * it stands for.
 */
export const getGetApiV1PathsHomeQueryKey = () => replyKey<Data<PathsHome>>('/api/v1/paths/home');
/**
 * Joins the key to the request that fills it. The signal comes from the running read and is passed
 * on, so that a cancelled read can abort its request. `TData` is what the caller ends up with;
 * unless told otherwise it is the whole reply, envelope included.
 */
export const getGetApiV1PathsHomeQueryOptions = <TData = Data<PathsHome>>(
  settings?: ReadSettings<Data<PathsHome>, TData>,
) => readOptions(getGetApiV1PathsHomeQueryKey(), (signal) => getApiV1PathsHome(signal), settings);
/**
 * Adds nothing to the options but the hook, so a component and a prefetch built from the same
 * options use the same key.
 */
export const useGetApiV1PathsHome = <TData = Data<PathsHome>>(
  settings?: ReadSettings<Data<PathsHome>, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1PathsHomeQueryOptions(settings), client);

/** GET /api/v1/paths/catalog */
export const getApiV1PathsCatalog = (params?: { level?: 'A2' | 'B1' | 'B2' }, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/paths/catalog', { params }, { signal });
/**
 * The parameters are part of the key. Without them the lists for 'A2' and 'B1' would share one
 * entry, and a change of level could show the wrong one.
 */
export const getGetApiV1PathsCatalogQueryKey = (params?: { level?: 'A2' | 'B1' | 'B2' }) =>
  replyKey<Data<PathCatalogEntry[]>>('/api/v1/paths/catalog', params);
/**
 * The same `params` go to the key and to the request. They must stay the same object's values in
 * both places, or a reply would be stored under a filter it was not made with.
 */
export const getGetApiV1PathsCatalogQueryOptions = <TData = Data<PathCatalogEntry[]>>(
  params?: { level?: 'A2' | 'B1' | 'B2' },
  settings?: ReadSettings<Data<PathCatalogEntry[]>, TData>,
) => readOptions(getGetApiV1PathsCatalogQueryKey(params), (signal) => getApiV1PathsCatalog(params, signal), settings);
/**
 * Parameters come before settings. To pass settings without a filter, give undefined first.
 */
export const useGetApiV1PathsCatalog = <TData = Data<PathCatalogEntry[]>>(
  params?: { level?: 'A2' | 'B1' | 'B2' },
  settings?: ReadSettings<Data<PathCatalogEntry[]>, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1PathsCatalogQueryOptions(params, settings), client);

/** POST /api/v1/paths/enroll */
export const postApiV1PathsEnroll = (data: PathEnrollRequest, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/paths/enroll', { data }, { signal });
/**
 * A mutation takes one argument, so the body is wrapped: call it with `{ data }`, not with the
 * request itself. No signal is passed here; a caller that wants to abort has to use the plain
 * function.
 */
export const getPostApiV1PathsEnrollMutationOptions = mutationOptionsOf(
  'postApiV1PathsEnroll',
  ({ data }: { data: PathEnrollRequest }) => postApiV1PathsEnroll(data),
);
/**
 * Built once when the module loads, not on each render, so this line has to stay below the options
 * it takes.
 */
export const usePostApiV1PathsEnroll = mutationHookOf(getPostApiV1PathsEnrollMutationOptions);

/** GET /api/v1/challenges */
export const getApiV1Challenges = (params?: { category?: string; level?: string }, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/challenges', { params }, { signal });
/**
 * Category and level both count: `{ level: 'B1' }` and `{ level: 'B1', category: 'x' }` are
 * different lists and need different keys.
 */
export const getGetApiV1ChallengesQueryKey = (params?: { category?: string; level?: string }) =>
  replyKey<Data<ChallengeSummary[]>>('/api/v1/challenges', params);
/**
 * Here the level is any string, unlike in the path catalog, so a level that does not exist is not
 * caught by the compiler.
 */
export const getGetApiV1ChallengesQueryOptions = <TData = Data<ChallengeSummary[]>>(
  params?: { category?: string; level?: string },
  settings?: ReadSettings<Data<ChallengeSummary[]>, TData>,
) => readOptions(getGetApiV1ChallengesQueryKey(params), (signal) => getApiV1Challenges(params, signal), settings);
/**
 * A new category or level leads to a new key and so to a read of its own, not to an update of the
 * list shown before.
 */
export const useGetApiV1Challenges = <TData = Data<ChallengeSummary[]>>(
  params?: { category?: string; level?: string },
  settings?: ReadSettings<Data<ChallengeSummary[]>, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1ChallengesQueryOptions(params, settings), client);

/** GET /api/v1/challenges/{id} */
export const getApiV1ChallengesId = (id: PathValue, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/challenges/{id}', { id }, { signal });
/**
 * The id is filled into the path, so id 7 stands for `/api/v1/challenges/7`. The request is given
 * the pattern with `{id}` and the value separately; the two have to describe the same address.
 */
export const getGetApiV1ChallengesIdQueryKey = (id: PathValue) =>
  replyKey<Data<ChallengeDetail>>(path`/api/v1/challenges/${id}`);
/**
 * The id is also handed over in a list at the end, as the value this path depends on. Reads
 * without a placeholder in their path pass no such list.
 */
export const getGetApiV1ChallengesIdQueryOptions = <TData = Data<ChallengeDetail>>(
  id: PathValue,
  settings?: ReadSettings<Data<ChallengeDetail>, TData>,
) => readOptions(getGetApiV1ChallengesIdQueryKey(id), (signal) => getApiV1ChallengesId(id, signal), settings, [id]);
/**
 * The id comes first and is required by the type, while settings and client may be left out.
 */
export const useGetApiV1ChallengesId = <TData = Data<ChallengeDetail>>(
  id: PathValue,
  settings?: ReadSettings<Data<ChallengeDetail>, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1ChallengesIdQueryOptions(id, settings), client);

/** GET /api/v1/challenges/{id}/days */
export const getApiV1ChallengesIdDays = (id: PathValue, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/challenges/{id}/days', { id }, { signal });
/**
 * The ending `/days` sets this apart from the challenge's own key: for id 7 the list of days and
 * the details are two entries, each with its own reply type.
 */
export const getGetApiV1ChallengesIdDaysQueryKey = (id: PathValue) =>
  replyKey<Data<ChallengeDayList>>(path`/api/v1/challenges/${id}/days`);
/**
 * The id is used three times: in the key, in the request and in the list of path values. A
 * placeholder added to the path has to be added in all three.
 */
export const getGetApiV1ChallengesIdDaysQueryOptions = <TData = Data<ChallengeDayList>>(
  id: PathValue,
  settings?: ReadSettings<Data<ChallengeDayList>, TData>,
) =>
  readOptions(getGetApiV1ChallengesIdDaysQueryKey(id), (signal) => getApiV1ChallengesIdDays(id, signal), settings, [
    id,
  ]);
/**
 * Gives the list of days; the content of one day is a separate read, with the day's index as a
 * second argument.
 */
export const useGetApiV1ChallengesIdDays = <TData = Data<ChallengeDayList>>(
  id: PathValue,
  settings?: ReadSettings<Data<ChallengeDayList>, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1ChallengesIdDaysQueryOptions(id, settings), client);

/** GET /api/v1/challenges/{id}/days/{dayIndex} */
export const getApiV1ChallengesIdDaysDayIndex = (id: PathValue, dayIndex: PathValue, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/challenges/{id}/days/{dayIndex}', { id, dayIndex }, { signal });
/**
 * The order of the arguments counts, and the compiler cannot help as both have the same type. Id 7
 * and day 3 stand for `/api/v1/challenges/7/days/3`; swapped, they would mean day 7 of challenge
 * 3.
 */
export const getGetApiV1ChallengesIdDaysDayIndexQueryKey = (id: PathValue, dayIndex: PathValue) =>
  replyKey<Data<ChallengeDayReply>>(path`/api/v1/challenges/${id}/days/${dayIndex}`);
/**
 * Both values are listed at the end, because the path is complete only when both are known.
 */
export const getGetApiV1ChallengesIdDaysDayIndexQueryOptions = <TData = Data<ChallengeDayReply>>(
  id: PathValue,
  dayIndex: PathValue,
  settings?: ReadSettings<Data<ChallengeDayReply>, TData>,
) =>
  readOptions(
    getGetApiV1ChallengesIdDaysDayIndexQueryKey(id, dayIndex),
    (signal) => getApiV1ChallengesIdDaysDayIndex(id, dayIndex, signal),
    settings,
    [id, dayIndex],
  );
/**
 * Moving to another day changes the key, so each day is kept as an entry of its own.
 */
export const useGetApiV1ChallengesIdDaysDayIndex = <TData = Data<ChallengeDayReply>>(
  id: PathValue,
  dayIndex: PathValue,
  settings?: ReadSettings<Data<ChallengeDayReply>, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1ChallengesIdDaysDayIndexQueryOptions(id, dayIndex, settings), client);

/** POST /api/v1/challenges/{id}/days/{dayIndex}/items/{itemId}/complete */
export const postApiV1ChallengesIdDaysDayIndexItemsItemIdComplete = (
  id: PathValue,
  dayIndex: PathValue,
  itemId: PathValue,
  data: DayItemCompletionRequest,
  signal?: AbortSignal,
) =>
  sendRequest(
    'POST /api/v1/challenges/{id}/days/{dayIndex}/items/{itemId}/complete',
    { id, dayIndex, itemId, data },
    { signal },
  );
/**
 * The values are passed by name in one object, so three path values of the same type cannot be
 * mixed up by position, as they could be in the plain function.
 */
export const getPostApiV1ChallengesIdDaysDayIndexItemsItemIdCompleteMutationOptions = mutationOptionsOf(
  'postApiV1ChallengesIdDaysDayIndexItemsItemIdComplete',
  ({
    id,
    dayIndex,
    itemId,
    data,
  }: {
    /**
     * The challenge, not the day or the item.
     */
    id: PathValue;
    dayIndex: PathValue;
    itemId: PathValue;
    /**
     * The only one of the four that goes into the body; the other three fill the path.
     */
    data: DayItemCompletionRequest;
  }) => postApiV1ChallengesIdDaysDayIndexItemsItemIdComplete(id, dayIndex, itemId, data),
);
/**
 * The path values are given when the mutation is called and not to the hook, so one hook can serve
 * all the items of a day.
 */
export const usePostApiV1ChallengesIdDaysDayIndexItemsItemIdComplete = mutationHookOf(
  getPostApiV1ChallengesIdDaysDayIndexItemsItemIdCompleteMutationOptions,
);

/** GET /api/v1/challenges/{id}/roadmap */
export const getApiV1ChallengesIdRoadmap = (id: PathValue, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/challenges/{id}/roadmap', { id }, { signal });
/**
 * Belongs to one challenge; another id means another entry.
 */
export const getGetApiV1ChallengesIdRoadmapQueryKey = (id: PathValue) =>
  replyKey<Data<ChallengeRoadmap>>(path`/api/v1/challenges/${id}/roadmap`);
/**
 * Same build as the other reads by id: key, request and list of path values all come from the one
 * `id`.
 */
export const getGetApiV1ChallengesIdRoadmapQueryOptions = <TData = Data<ChallengeRoadmap>>(
  id: PathValue,
  settings?: ReadSettings<Data<ChallengeRoadmap>, TData>,
) =>
  readOptions(
    getGetApiV1ChallengesIdRoadmapQueryKey(id),
    (signal) => getApiV1ChallengesIdRoadmap(id, signal),
    settings,
    [id],
  );
/**
 * Typed as a read of `ChallengeRoadmap` inside `Data`, so the content is at `data.data` in the
 * hook's result unless the settings change it.
 */
export const useGetApiV1ChallengesIdRoadmap = <TData = Data<ChallengeRoadmap>>(
  id: PathValue,
  settings?: ReadSettings<Data<ChallengeRoadmap>, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1ChallengesIdRoadmapQueryOptions(id, settings), client);

/** POST /api/v1/challenges/{id}/start */
export const postApiV1ChallengesIdStart = (id: PathValue, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/challenges/{id}/start', { id }, { signal });
/**
 * Even with no body the id is wrapped in an object: call it with `{ id }`, not with the bare id.
 */
export const getPostApiV1ChallengesIdStartMutationOptions = mutationOptionsOf(
  'postApiV1ChallengesIdStart',
  ({ id }: { id: PathValue }) => postApiV1ChallengesIdStart(id),
);
/**
 * The reply is `unknown`, so the result tells success or failure and holds nothing to show.
 */
export const usePostApiV1ChallengesIdStart = mutationHookOf(getPostApiV1ChallengesIdStartMutationOptions);

/** POST /api/v1/nodes/{id}/attempts */
export const postApiV1NodesIdAttempts = (id: PathValue, data: NodeAttemptRequest, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/nodes/{id}/attempts', { id, data }, { signal });
/**
 * The `id` is the node's. The reply describes the attempt that was opened, and the calls below go
 * by the attempt.
 */
export const getPostApiV1NodesIdAttemptsMutationOptions = mutationOptionsOf(
  'postApiV1NodesIdAttempts',
  ({ id, data }: { id: PathValue; data: NodeAttemptRequest }) => postApiV1NodesIdAttempts(id, data),
);
/**
 * The node is chosen at the call, so the hook needs no id while rendering.
 */
export const usePostApiV1NodesIdAttempts = mutationHookOf(getPostApiV1NodesIdAttemptsMutationOptions);

/** POST /api/v1/attempts/{id}/pre */
export const postApiV1AttemptsIdPre = (id: PathValue, data: AttemptPreRequest, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/attempts/{id}/pre', { id, data }, { signal });
/**
 * Here `id` is an attempt's. A node's id has the same type and would compile, but would address
 * something else.
 */
export const getPostApiV1AttemptsIdPreMutationOptions = mutationOptionsOf(
  'postApiV1AttemptsIdPre',
  ({ id, data }: { id: PathValue; data: AttemptPreRequest }) => postApiV1AttemptsIdPre(id, data),
);
/**
 * Each call sends its own attempt id and body; nothing is carried over from the hook that opened
 * the attempt.
 */
export const usePostApiV1AttemptsIdPre = mutationHookOf(getPostApiV1AttemptsIdPreMutationOptions);

/** POST /api/v1/attempts/{id}/complete */
export const postApiV1AttemptsIdComplete = (id: PathValue, data: AttemptCompleteRequest, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/attempts/{id}/complete', { id, data }, { signal });
/**
 * Takes the same attempt id as the `pre` call, with a body type of its own, so the two requests
 * cannot be exchanged unnoticed where their fields differ.
 */
export const getPostApiV1AttemptsIdCompleteMutationOptions = mutationOptionsOf(
  'postApiV1AttemptsIdComplete',
  ({ id, data }: { id: PathValue; data: AttemptCompleteRequest }) => postApiV1AttemptsIdComplete(id, data),
);
/**
 * The reply is read here and typed as `MissionCompletion`, so the outcome can be taken from the
 * mutation's result.
 */
export const usePostApiV1AttemptsIdComplete = mutationHookOf(getPostApiV1AttemptsIdCompleteMutationOptions);

/** POST /api/v1/attempts/sync */
export const postApiV1AttemptsSync = (data: { items: PathAttemptQueueItem[] }, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/attempts/sync', { data }, { signal });
/**
 * There is no id in the path, as the items may belong to several attempts. The list is nested
 * twice for the caller: `{ data: { items } }`.
 */
export const getPostApiV1AttemptsSyncMutationOptions = mutationOptionsOf(
  'postApiV1AttemptsSync',
  ({ data }: { data: { items: PathAttemptQueueItem[] } }) => postApiV1AttemptsSync(data),
);
/**
 * One call covers the whole queue, so its success or failure is reported for the request and not
 * item by item; details have to come from the reply.
 */
export const usePostApiV1AttemptsSync = mutationHookOf(getPostApiV1AttemptsSyncMutationOptions);

/** GET /api/v1/me/xp */
export const getApiV1MeXp = (params?: Page, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/me/xp', { params }, { signal });
/**
 * Page and limit are both in the key: page 1 and page 2 are separate entries, and so is page 1
 * with another limit.
 */
export const getGetApiV1MeXpQueryKey = (params?: Page) => replyKey<Data<XpLedgerPage>>('/api/v1/me/xp', params);
/**
 * Reads a single page. Nothing here joins pages together, so a growing list has to be put together
 * by the caller.
 */
export const getGetApiV1MeXpQueryOptions = <TData = Data<XpLedgerPage>>(
  params?: Page,
  settings?: ReadSettings<Data<XpLedgerPage>, TData>,
) => readOptions(getGetApiV1MeXpQueryKey(params), (signal) => getApiV1MeXp(params, signal), settings);
/**
 * With no `params` the request names neither page nor limit, and the backend decides what comes
 * back.
 */
export const useGetApiV1MeXp = <TData = Data<XpLedgerPage>>(
  params?: Page,
  settings?: ReadSettings<Data<XpLedgerPage>, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1MeXpQueryOptions(params, settings), client);
