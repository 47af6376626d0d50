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
import { sendRequest } from './sendRequest';

/** GET /api/v1/admin/videos/{videoId}/scenes */
export const getApiV1AdminVideosVideoIdScenes = (videoId: PathValue, params?: object, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/admin/videos/{videoId}/scenes', { videoId, params }, { signal });
/**
 * The params go into the key too, so that lists of one video read with different params are kept
 * apart. The reply is typed unknown: whoever reads it has to narrow it.
 */
export const getGetApiV1AdminVideosVideoIdScenesQueryKey = (videoId: PathValue, params?: object) =>
  replyKey<unknown>(path`/api/v1/admin/videos/${videoId}/scenes`, params);
/**
 * Key and request get the same videoId and params; if they differed, a reply would be kept under
 * the key of another list. The closing list holds the videoId only, as the params may be left out.
 */
export const getGetApiV1AdminVideosVideoIdScenesQueryOptions = <TData = unknown>(
  videoId: PathValue,
  params?: object,
  settings?: ReadSettings<unknown, TData>,
) =>
  readOptions(
    getGetApiV1AdminVideosVideoIdScenesQueryKey(videoId, params),
    (signal) => getApiV1AdminVideosVideoIdScenes(videoId, params, signal),
    settings,
    [videoId],
  );
/**
 * The settings come third here: a caller without params has to pass undefined in their place.
 */
export const useGetApiV1AdminVideosVideoIdScenes = <TData = unknown>(
  videoId: PathValue,
  params?: object,
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1AdminVideosVideoIdScenesQueryOptions(videoId, params, settings), client);

/** POST /api/v1/admin/videos/{videoId}/scenes */
export const postApiV1AdminVideosVideoIdScenes = (videoId: PathValue, data: object, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/admin/videos/{videoId}/scenes', { videoId, data }, { signal });
/**
 * Both values go in as one object, { videoId, data }, because a mutation takes a single argument.
 * The name videoId must stay: sendRequest fills {videoId} in the path by looking up that very
 * name.
 */
export const getPostApiV1AdminVideosVideoIdScenesMutationOptions = mutationOptionsOf(
  'postApiV1AdminVideosVideoIdScenes',
  ({ videoId, data }: { videoId: PathValue; data: object }) => postApiV1AdminVideosVideoIdScenes(videoId, data),
);
export const usePostApiV1AdminVideosVideoIdScenes = mutationHookOf(getPostApiV1AdminVideosVideoIdScenesMutationOptions);

/** PUT /api/v1/admin/videos/{videoId}/scenes/reorder */
export const putApiV1AdminVideosVideoIdScenesReorder = (videoId: PathValue, data: object) =>
  sendRequest('PUT /api/v1/admin/videos/{videoId}/scenes/reorder', { videoId, data });
/**
 * The id is that of the video, not of a scene. As the body is typed object, its fields are not
 * checked here.
 */
export const getPutApiV1AdminVideosVideoIdScenesReorderMutationOptions = mutationOptionsOf(
  'putApiV1AdminVideosVideoIdScenesReorder',
  ({ videoId, data }: { videoId: PathValue; data: object }) => putApiV1AdminVideosVideoIdScenesReorder(videoId, data),
);
export const usePutApiV1AdminVideosVideoIdScenesReorder = mutationHookOf(
  getPutApiV1AdminVideosVideoIdScenesReorderMutationOptions,
);

/** PUT /api/v1/admin/scenes/{id} */
export const putApiV1AdminScenesId = (id: PathValue, data: object) =>
  sendRequest('PUT /api/v1/admin/scenes/{id}', { id, data });
/**
 * Here the id is the scene's own. Neither path nor variables name the video, so a caller who wants
 * to refresh the video's list needs its videoId from elsewhere.
 */
export const getPutApiV1AdminScenesIdMutationOptions = mutationOptionsOf(
  'putApiV1AdminScenesId',
  ({ id, data }: { id: PathValue; data: object }) => putApiV1AdminScenesId(id, data),
);
export const usePutApiV1AdminScenesId = mutationHookOf(getPutApiV1AdminScenesIdMutationOptions);

/** DELETE /api/v1/admin/scenes/{id} */
export const deleteApiV1AdminScenesId = (id: PathValue) => sendRequest('DELETE /api/v1/admin/scenes/{id}', { id });
/**
 * There is no data to give: the id in the path says which scene is meant.
 */
export const getDeleteApiV1AdminScenesIdMutationOptions = mutationOptionsOf(
  'deleteApiV1AdminScenesId',
  ({ id }: { id: PathValue }) => deleteApiV1AdminScenesId(id),
);
export const useDeleteApiV1AdminScenesId = mutationHookOf(getDeleteApiV1AdminScenesIdMutationOptions);

/** PATCH /api/v1/admin/scenes/{id}/status */
export const patchApiV1AdminScenesIdStatus = (id: PathValue, data: object) =>
  sendRequest('PATCH /api/v1/admin/scenes/{id}/status', { id, data });
/**
 * The status has a path of its own below the scene's, so the id is the same as for the PUT above.
 */
export const getPatchApiV1AdminScenesIdStatusMutationOptions = mutationOptionsOf(
  'patchApiV1AdminScenesIdStatus',
  ({ id, data }: { id: PathValue; data: object }) => patchApiV1AdminScenesIdStatus(id, data),
);
export const usePatchApiV1AdminScenesIdStatus = mutationHookOf(getPatchApiV1AdminScenesIdStatusMutationOptions);

/** POST /api/v1/admin/scenes/{id}/regenerate-thumbnail */
export const postApiV1AdminScenesIdRegenerateThumbnail = (id: PathValue, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/admin/scenes/{id}/regenerate-thumbnail', { id }, { signal });
/**
 * Takes the scene's id and no body. The function above accepts a signal, but a run through these
 * options passes none.
 */
export const getPostApiV1AdminScenesIdRegenerateThumbnailMutationOptions = mutationOptionsOf(
  'postApiV1AdminScenesIdRegenerateThumbnail',
  ({ id }: { id: PathValue }) => postApiV1AdminScenesIdRegenerateThumbnail(id),
);
export const usePostApiV1AdminScenesIdRegenerateThumbnail = mutationHookOf(
  getPostApiV1AdminScenesIdRegenerateThumbnailMutationOptions,
);

/** POST /api/v1/admin/videos/{id}/extract-scenes */
export const postApiV1AdminVideosIdExtractScenes = (id: PathValue, data: object, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/admin/videos/{id}/extract-scenes', { id, data }, { signal });
/**
 * This id is the video's, though other paths call it videoId; the variable must be named id, as
 * the placeholder is.
 */
export const getPostApiV1AdminVideosIdExtractScenesMutationOptions = mutationOptionsOf(
  'postApiV1AdminVideosIdExtractScenes',
  ({ id, data }: { id: PathValue; data: object }) => postApiV1AdminVideosIdExtractScenes(id, data),
);
export const usePostApiV1AdminVideosIdExtractScenes = mutationHookOf(
  getPostApiV1AdminVideosIdExtractScenesMutationOptions,
);

/** GET /api/v1/admin/videos/{id}/scene-extraction-job */
export const getApiV1AdminVideosIdSceneExtractionJob = (id: PathValue, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/admin/videos/{id}/scene-extraction-job', { id }, { signal });
/**
 * Takes the same video id that the extraction is started with. The path differs from that of the
 * video's scenes, so the job and the list are kept under separate keys.
 */
export const getGetApiV1AdminVideosIdSceneExtractionJobQueryKey = (id: PathValue) =>
  replyKey<unknown>(path`/api/v1/admin/videos/${id}/scene-extraction-job`);
/**
 * There are no params here, so the id alone tells one read from another; key, request and closing
 * list must agree on it.
 */
export const getGetApiV1AdminVideosIdSceneExtractionJobQueryOptions = <TData = unknown>(
  id: PathValue,
  settings?: ReadSettings<unknown, TData>,
) =>
  readOptions(
    getGetApiV1AdminVideosIdSceneExtractionJobQueryKey(id),
    (signal) => getApiV1AdminVideosIdSceneExtractionJob(id, signal),
    settings,
    [id],
  );
export const useGetApiV1AdminVideosIdSceneExtractionJob = <TData = unknown>(
  id: PathValue,
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1AdminVideosIdSceneExtractionJobQueryOptions(id, settings), client);
