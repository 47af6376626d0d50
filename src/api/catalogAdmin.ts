// Made by scripts/api/generate.ts: change the tables it reads, not this file.
import type { QueryClient } from '@tanstack/react-query';
import type { FilePart } from '@/platform/filePart';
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
import { formData } from './formData';
import type { CreateVideoDtoStatus } from './model/createVideoDtoStatus';
import type { PostApiV1AdminVideosImportBodyStatus } from './model/postApiV1AdminVideosImportBodyStatus';
import type { PostApiV1AdminVideosUploadBodyStatus } from './model/postApiV1AdminVideosUploadBodyStatus';
import { sendRequest } from './sendRequest';

/** GET /api/v1/internal/videos */
export const getApiV1InternalVideos = (params?: object, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/internal/videos', { params }, { signal });
/**
 * This key differs from those of the public and the admin video lists, so the three are cached
 * apart and a change that affects several of them needs several invalidations.
 */
export const getGetApiV1InternalVideosQueryKey = (params?: object) =>
  replyKey<unknown>('/api/v1/internal/videos', params);
export const getGetApiV1InternalVideosQueryOptions = <TData = unknown>(
  params?: object,
  settings?: ReadSettings<unknown, TData>,
) =>
  readOptions(getGetApiV1InternalVideosQueryKey(params), (signal) => getApiV1InternalVideos(params, signal), settings);
/**
 * The settings win over the binding except that a missing `queryKey` falls back to the key above.
 * If a caller sets its own, the reply is cached there and the result's `queryKey` names that one.
 */
export const useGetApiV1InternalVideos = <TData = unknown>(
  params?: object,
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1InternalVideosQueryOptions(params, settings), client);

/** GET /api/v1/internal/series */
export const getApiV1InternalSeries = (params?: object, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/internal/series', { params }, { signal });
/**
 * Passing this key without params to invalidateQueries matches every params variant cached under
 * the same path, because the match is by prefix.
 */
export const getGetApiV1InternalSeriesQueryKey = (params?: object) =>
  replyKey<unknown>('/api/v1/internal/series', params);
export const getGetApiV1InternalSeriesQueryOptions = <TData = unknown>(
  params?: object,
  settings?: ReadSettings<unknown, TData>,
) =>
  readOptions(getGetApiV1InternalSeriesQueryKey(params), (signal) => getApiV1InternalSeries(params, signal), settings);
export const useGetApiV1InternalSeries = <TData = unknown>(
  params?: object,
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1InternalSeriesQueryOptions(params, settings), client);

/** POST /api/v1/admin/series */
export const postApiV1AdminSeries = (data: object, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/admin/series', { data }, { signal });
/**
 * Only `data` is taken from the variables, so a write started through these options carries no
 * abort signal. Code that must be able to abort calls postApiV1AdminSeries directly with one.
 */
export const getPostApiV1AdminSeriesMutationOptions = mutationOptionsOf(
  'postApiV1AdminSeries',
  ({ data }: { data: object }) => postApiV1AdminSeries(data),
);
/**
 * The options are memoized by the identity of the settings object. A literal written inside the
 * component is new on each render and so builds new options each time; a constant or memoized
 * object keeps them.
 */
export const usePostApiV1AdminSeries = mutationHookOf(getPostApiV1AdminSeriesMutationOptions);

/** PUT /api/v1/admin/series/{id} */
export const putApiV1AdminSeriesId = (id: PathValue, data: object) =>
  sendRequest('PUT /api/v1/admin/series/{id}', { id, data });
/**
 * A mutation function takes a single argument, so id and body travel together: mutate({ id: 7,
 * data }) ends in putApiV1AdminSeriesId(7, data).
 */
export const getPutApiV1AdminSeriesIdMutationOptions = mutationOptionsOf(
  'putApiV1AdminSeriesId',
  ({ id, data }: { id: PathValue; data: object }) => putApiV1AdminSeriesId(id, data),
);
export const usePutApiV1AdminSeriesId = mutationHookOf(getPutApiV1AdminSeriesIdMutationOptions);

/** DELETE /api/v1/admin/series/{id} */
export const deleteApiV1AdminSeriesId = (id: PathValue) => sendRequest('DELETE /api/v1/admin/series/{id}', { id });
/**
 * Nothing in these options touches cached reads. After a delete, the caller invalidates or removes
 * the affected keys itself, for example in `onSuccess` of the settings.
 */
export const getDeleteApiV1AdminSeriesIdMutationOptions = mutationOptionsOf(
  'deleteApiV1AdminSeriesId',
  ({ id }: { id: PathValue }) => deleteApiV1AdminSeriesId(id),
);
/**
 * The id is given to mutate and not to the hook, so one hook can serve a whole list of rows. Its
 * state follows the latest call only.
 */
export const useDeleteApiV1AdminSeriesId = mutationHookOf(getDeleteApiV1AdminSeriesIdMutationOptions);

/** GET /api/v1/admin/videos */
export const getApiV1AdminVideos = (params?: object, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/admin/videos', { params }, { signal });
/**
 * The key holds the params object as it is given, so values in it should be serializable: React
 * Query hashes keys through JSON.
 */
export const getGetApiV1AdminVideosQueryKey = (params?: object) => replyKey<unknown>('/api/v1/admin/videos', params);
export const getGetApiV1AdminVideosQueryOptions = <TData = unknown>(
  params?: object,
  settings?: ReadSettings<unknown, TData>,
) => readOptions(getGetApiV1AdminVideosQueryKey(params), (signal) => getApiV1AdminVideos(params, signal), settings);
export const useGetApiV1AdminVideos = <TData = unknown>(
  params?: object,
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1AdminVideosQueryOptions(params, settings), client);

/** POST /api/v1/admin/videos */
export const postApiV1AdminVideos = (
  data: { status?: CreateVideoDtoStatus; [name: string]: unknown },
  signal?: AbortSignal,
) => sendRequest('POST /api/v1/admin/videos', { data }, { signal });
/**
 * The mutation key defaults to ['postApiV1AdminVideos'], which is how useIsMutating or mutation
 * defaults can find this write. A `mutationKey` in the settings replaces it.
 */
export const getPostApiV1AdminVideosMutationOptions = mutationOptionsOf(
  'postApiV1AdminVideos',
  ({ data }: { data: { status?: CreateVideoDtoStatus; [name: string]: unknown } }) => postApiV1AdminVideos(data),
);
export const usePostApiV1AdminVideos = mutationHookOf(getPostApiV1AdminVideosMutationOptions);

/** PUT /api/v1/admin/videos/{id} */
export const putApiV1AdminVideosId = (id: PathValue, data: object) =>
  sendRequest('PUT /api/v1/admin/videos/{id}', { id, data });
/**
 * Unlike the reads, writes have no check for an empty id in their options, so the caller makes
 * sure that the id is there before it calls mutate.
 */
export const getPutApiV1AdminVideosIdMutationOptions = mutationOptionsOf(
  'putApiV1AdminVideosId',
  ({ id, data }: { id: PathValue; data: object }) => putApiV1AdminVideosId(id, data),
);
export const usePutApiV1AdminVideosId = mutationHookOf(getPutApiV1AdminVideosIdMutationOptions);

/** DELETE /api/v1/admin/videos/{id} */
export const deleteApiV1AdminVideosId = (id: PathValue) => sendRequest('DELETE /api/v1/admin/videos/{id}', { id });
export const getDeleteApiV1AdminVideosIdMutationOptions = mutationOptionsOf(
  'deleteApiV1AdminVideosId',
  ({ id }: { id: PathValue }) => deleteApiV1AdminVideosId(id),
);
/**
 * TContext is inferred from `onMutate` in the settings. What that returns reaches `onError` and
 * `onSettled`, which is the place to restore a list that was changed ahead of the reply.
 */
export const useDeleteApiV1AdminVideosId = mutationHookOf(getDeleteApiV1AdminVideosIdMutationOptions);

/** GET /api/v1/admin/videos/import/template */
export const getApiV1AdminVideosImportTemplate = (params?: object, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/admin/videos/import/template', { params }, { signal, responseType: 'arraybuffer' });
/**
 * The reply type is ArrayBuffer because the request asks for `responseType: 'arraybuffer'`. The
 * two must change together, since the type on the key is a promise to readers of the cache and is
 * not checked at run time.
 */
export const getGetApiV1AdminVideosImportTemplateQueryKey = (params?: object) =>
  replyKey<ArrayBuffer>('/api/v1/admin/videos/import/template', params);
/**
 * As a read without ids this fetches on mount. A screen that wants the file only on a button press
 * sets `enabled: false` and calls `refetch`, which runs even when the query is disabled.
 */
export const getGetApiV1AdminVideosImportTemplateQueryOptions = <TData = ArrayBuffer>(
  params?: object,
  settings?: ReadSettings<ArrayBuffer, TData>,
) =>
  readOptions(
    getGetApiV1AdminVideosImportTemplateQueryKey(params),
    (signal) => getApiV1AdminVideosImportTemplate(params, signal),
    settings,
  );
export const useGetApiV1AdminVideosImportTemplate = <TData = ArrayBuffer>(
  params?: object,
  settings?: ReadSettings<ArrayBuffer, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1AdminVideosImportTemplateQueryOptions(params, settings), client);

/** POST /api/v1/admin/videos/import */
export const postApiV1AdminVideosImport = async (
  data: {
    /**
     * These six names appear again in the list given to formData and in the variables type of the
     * mutation, so a renamed or added field has to change in all three places.
     */
    file?: FilePart;
    seriesId?: string;
    contentType?: string;
    level?: string;
    ageRating?: string;
    status?: PostApiV1AdminVideosImportBodyStatus;
  },
  signal?: AbortSignal,
) =>
  sendRequest(
    'POST /api/v1/admin/videos/import',
    { data: await formData(data, ['file', 'seriesId', 'contentType', 'level', 'ageRating', 'status']) },
    { signal },
  );
/**
 * The form is built anew from `data` on each run, and the request is made only once that is done.
 * If building it fails, the mutation fails with that error and no request is sent.
 */
export const getPostApiV1AdminVideosImportMutationOptions = mutationOptionsOf(
  'postApiV1AdminVideosImport',
  ({
    data,
  }: {
    data: {
      file?: FilePart;
      seriesId?: string;
      contentType?: string;
      level?: string;
      ageRating?: string;
      status?: PostApiV1AdminVideosImportBodyStatus;
    };
  }) => postApiV1AdminVideosImport(data),
);
export const usePostApiV1AdminVideosImport = mutationHookOf(getPostApiV1AdminVideosImportMutationOptions);

/** POST /api/v1/admin/videos/upload */
export const postApiV1AdminVideosUpload = async (
  data: {
    /**
     * The types let `file` be left out, so a screen that needs one has to check for it before it
     * calls mutate.
     */
    file?: FilePart;
    title?: string;
    seriesId?: string;
    seasonNumber?: number;
    episodeNumber?: number;
    level?: string;
    status?: PostApiV1AdminVideosUploadBodyStatus;
    /**
     * The two image addresses are the only fields that the type requires here.
     */
    posterUrl: string;
    backdropUrl: string;
    ageRating?: string;
    genres?: string;
  },
  signal?: AbortSignal,
) =>
  sendRequest(
    'POST /api/v1/admin/videos/upload',
    {
      data: await formData(data, [
        'file',
        'title',
        'seriesId',
        'seasonNumber',
        'episodeNumber',
        'level',
        'status',
        'posterUrl',
        'backdropUrl',
        'ageRating',
        'genres',
      ]),
    },
    { signal },
  );
/**
 * The variables wrap the fields once more, as in mutate({ data: { file, posterUrl, backdropUrl }
 * }), which keeps the same shape as writes that also take an id.
 */
export const getPostApiV1AdminVideosUploadMutationOptions = mutationOptionsOf(
  'postApiV1AdminVideosUpload',
  ({
    data,
  }: {
    data: {
      file?: FilePart;
      title?: string;
      seriesId?: string;
      seasonNumber?: number;
      episodeNumber?: number;
      level?: string;
      status?: PostApiV1AdminVideosUploadBodyStatus;
      posterUrl: string;
      backdropUrl: string;
      ageRating?: string;
      genres?: string;
    };
  }) => postApiV1AdminVideosUpload(data),
);
export const usePostApiV1AdminVideosUpload = mutationHookOf(getPostApiV1AdminVideosUploadMutationOptions);

/** GET /api/v1/admin/videos/processing */
export const getApiV1AdminVideosProcessing = (params?: object, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/admin/videos/processing', { params }, { signal });
/**
 * This is the list over all videos. It shares no prefix element with the key for a single video's
 * processing, so the two are refreshed separately.
 */
export const getGetApiV1AdminVideosProcessingQueryKey = (params?: object) =>
  replyKey<unknown>('/api/v1/admin/videos/processing', params);
export const getGetApiV1AdminVideosProcessingQueryOptions = <TData = unknown>(
  params?: object,
  settings?: ReadSettings<unknown, TData>,
) =>
  readOptions(
    getGetApiV1AdminVideosProcessingQueryKey(params),
    (signal) => getApiV1AdminVideosProcessing(params, signal),
    settings,
  );
/**
 * Nothing here polls. A screen that follows progress passes `refetchInterval` in the settings, and
 * can give it a function that returns false to stop.
 */
export const useGetApiV1AdminVideosProcessing = <TData = unknown>(
  params?: object,
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1AdminVideosProcessingQueryOptions(params, settings), client);

/** GET /api/v1/admin/videos/{id}/processing */
export const getApiV1AdminVideosIdProcessing = (id: PathValue, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/admin/videos/{id}/processing', { id }, { signal });
export const getGetApiV1AdminVideosIdProcessingQueryKey = (id: PathValue) =>
  replyKey<unknown>(path`/api/v1/admin/videos/${id}/processing`);
/**
 * The id check also holds back polling: with an empty id `enabled` is false and an interval from
 * the settings does not fetch. Setting `enabled` there drops this check, so such a caller has to
 * include the id in its own condition.
 */
export const getGetApiV1AdminVideosIdProcessingQueryOptions = <TData = unknown>(
  id: PathValue,
  settings?: ReadSettings<unknown, TData>,
) =>
  readOptions(
    getGetApiV1AdminVideosIdProcessingQueryKey(id),
    (signal) => getApiV1AdminVideosIdProcessing(id, signal),
    settings,
    [id],
  );
export const useGetApiV1AdminVideosIdProcessing = <TData = unknown>(
  id: PathValue,
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1AdminVideosIdProcessingQueryOptions(id, settings), client);

/** POST /api/v1/admin/videos/{id}/retry-processing */
export const postApiV1AdminVideosIdRetryProcessing = (id: PathValue, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/admin/videos/{id}/retry-processing', { id }, { signal });
/**
 * The request has no body; the id in the path is all it sends. Its success only means that this
 * call was answered, so the processing read has to be fetched again to see a new state.
 */
export const getPostApiV1AdminVideosIdRetryProcessingMutationOptions = mutationOptionsOf(
  'postApiV1AdminVideosIdRetryProcessing',
  ({ id }: { id: PathValue }) => postApiV1AdminVideosIdRetryProcessing(id),
);
export const usePostApiV1AdminVideosIdRetryProcessing = mutationHookOf(
  getPostApiV1AdminVideosIdRetryProcessingMutationOptions,
);

/** POST /api/v1/admin/videos/{id}/cancel-processing */
export const postApiV1AdminVideosIdCancelProcessing = (id: PathValue, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/admin/videos/{id}/cancel-processing', { id }, { signal });
/**
 * This concerns the request for the given id and does not abort a pending upload or retry call
 * made from this client.
 */
export const getPostApiV1AdminVideosIdCancelProcessingMutationOptions = mutationOptionsOf(
  'postApiV1AdminVideosIdCancelProcessing',
  ({ id }: { id: PathValue }) => postApiV1AdminVideosIdCancelProcessing(id),
);
export const usePostApiV1AdminVideosIdCancelProcessing = mutationHookOf(
  getPostApiV1AdminVideosIdCancelProcessingMutationOptions,
);

/** POST /api/v1/admin/videos/{id}/subtitles */
export const postApiV1AdminVideosIdSubtitles = async (
  id: PathValue,
  data: { file?: FilePart; language: string; strict?: boolean },
  signal?: AbortSignal,
) =>
  sendRequest(
    'POST /api/v1/admin/videos/{id}/subtitles',
    { id, data: await formData(data, ['file', 'language', 'strict']) },
    { signal },
  );
/**
 * The id goes into the path and stays out of the form, which is built from `file`, `language` and
 * `strict` alone. Of these only `language` is required by the type.
 */
export const getPostApiV1AdminVideosIdSubtitlesMutationOptions = mutationOptionsOf(
  'postApiV1AdminVideosIdSubtitles',
  ({ id, data }: { id: PathValue; data: { file?: FilePart; language: string; strict?: boolean } }) =>
    postApiV1AdminVideosIdSubtitles(id, data),
);
/**
 * `mutate` reports failure through the hook's state and callbacks, while `mutateAsync` returns a
 * promise that rejects, so its caller has to catch the error.
 */
export const usePostApiV1AdminVideosIdSubtitles = mutationHookOf(getPostApiV1AdminVideosIdSubtitlesMutationOptions);
