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
import type { Data } from './operations';
import { sendRequest } from './sendRequest';
import type { ConceptProgressRequest, GrammarConceptDetail, GrammarRoadmap, VideoGrammar } from './shapes/grammar';

/** GET /api/v1/grammar/roadmap */
export const getApiV1GrammarRoadmap = (params?: object, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/grammar/roadmap', { params }, { signal });
/**
 * Takes the same params as the request, because replies that differ by params must not share one
 * cache entry. The type argument ties the key to the shape of the reply.
 */
export const getGetApiV1GrammarRoadmapQueryKey = (params?: object) =>
  replyKey<Data<GrammarRoadmap>>('/api/v1/grammar/roadmap', params);
/**
 * Passes one params value to both the key and the request, so what is cached under the key is what
 * was asked for. The signal comes from whoever runs the read and goes on to sendRequest, which
 * lets a cancelled read reach the request. TData is the whole reply unless the caller picks
 * another result type.
 */
export const getGetApiV1GrammarRoadmapQueryOptions = <TData = Data<GrammarRoadmap>>(
  params?: object,
  settings?: ReadSettings<Data<GrammarRoadmap>, TData>,
) =>
  readOptions(getGetApiV1GrammarRoadmapQueryKey(params), (signal) => getApiV1GrammarRoadmap(params, signal), settings);
/**
 * Adds only the optional client to the options above, so code that reads outside a component can
 * use those options and meet the same key.
 */
export const useGetApiV1GrammarRoadmap = <TData = Data<GrammarRoadmap>>(
  params?: object,
  settings?: ReadSettings<Data<GrammarRoadmap>, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1GrammarRoadmapQueryOptions(params, settings), client);

/** GET /api/v1/grammar/concepts/{conceptKey} */
export const getApiV1GrammarConceptsConceptKey = (conceptKey: PathValue, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/grammar/concepts/{conceptKey}', { conceptKey }, { signal });
/**
 * The key holds the path with the concept already filled in, so each concept has an entry of its
 * own: "articles" gives /api/v1/grammar/concepts/articles. The request instead sends the route
 * with its placeholder and the value beside it, so both must name the same route.
 */
export const getGetApiV1GrammarConceptsConceptKeyQueryKey = (conceptKey: PathValue) =>
  replyKey<Data<GrammarConceptDetail>>(path`/api/v1/grammar/concepts/${conceptKey}`);
/**
 * The closing list names the path value this read depends on; the roadmap read has none and leaves
 * the list out.
 */
export const getGetApiV1GrammarConceptsConceptKeyQueryOptions = <TData = Data<GrammarConceptDetail>>(
  conceptKey: PathValue,
  settings?: ReadSettings<Data<GrammarConceptDetail>, TData>,
) =>
  readOptions(
    getGetApiV1GrammarConceptsConceptKeyQueryKey(conceptKey),
    (signal) => getApiV1GrammarConceptsConceptKey(conceptKey, signal),
    settings,
    [conceptKey],
  );
/**
 * A new conceptKey gives a new query key, so the component moves to another cache entry and does
 * not overwrite the earlier one.
 */
export const useGetApiV1GrammarConceptsConceptKey = <TData = Data<GrammarConceptDetail>>(
  conceptKey: PathValue,
  settings?: ReadSettings<Data<GrammarConceptDetail>, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1GrammarConceptsConceptKeyQueryOptions(conceptKey, settings), client);

/** POST /api/v1/grammar/concepts/{conceptKey}/progress */
export const postApiV1GrammarConceptsConceptKeyProgress = (
  conceptKey: PathValue,
  data: ConceptProgressRequest,
  signal?: AbortSignal,
) => sendRequest('POST /api/v1/grammar/concepts/{conceptKey}/progress', { conceptKey, data }, { signal });
/**
 * A mutation function gets a single variables object, so the path value and the body arrive
 * together and are unpacked here into separate arguments. No signal is passed on, although the
 * request function accepts one.
 */
export const getPostApiV1GrammarConceptsConceptKeyProgressMutationOptions = mutationOptionsOf(
  'postApiV1GrammarConceptsConceptKeyProgress',
  ({ conceptKey, data }: { conceptKey: PathValue; data: ConceptProgressRequest }) =>
    postApiV1GrammarConceptsConceptKeyProgress(conceptKey, data),
);
/**
 * Built once when the module loads, from the options constant above; that constant must stay
 * first, since reading it before it is set would throw.
 */
export const usePostApiV1GrammarConceptsConceptKeyProgress = mutationHookOf(
  getPostApiV1GrammarConceptsConceptKeyProgressMutationOptions,
);

/** GET /api/v1/videos/{videoId}/grammar */
export const getApiV1VideosVideoIdGrammar = (videoId: PathValue, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/videos/{videoId}/grammar', { videoId }, { signal });
/**
 * The /grammar ending is part of the key, which keeps this reply apart from others stored for the
 * same video.
 */
export const getGetApiV1VideosVideoIdGrammarQueryKey = (videoId: PathValue) =>
  replyKey<Data<VideoGrammar>>(path`/api/v1/videos/${videoId}/grammar`);
/**
 * The videoId goes to three places, the key, the request and the dependency list, and has to be
 * the same in each.
 */
export const getGetApiV1VideosVideoIdGrammarQueryOptions = <TData = Data<VideoGrammar>>(
  videoId: PathValue,
  settings?: ReadSettings<Data<VideoGrammar>, TData>,
) =>
  readOptions(
    getGetApiV1VideosVideoIdGrammarQueryKey(videoId),
    (signal) => getApiV1VideosVideoIdGrammar(videoId, signal),
    settings,
    [videoId],
  );
export const useGetApiV1VideosVideoIdGrammar = <TData = Data<VideoGrammar>>(
  videoId: PathValue,
  settings?: ReadSettings<Data<VideoGrammar>, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1VideosVideoIdGrammarQueryOptions(videoId, settings), client);

/** GET /api/v1/internal/grammar/concepts */
export const getApiV1InternalGrammarConcepts = (signal?: AbortSignal) =>
  sendRequest('GET /api/v1/internal/grammar/concepts', {}, { signal });
/**
 * Takes no arguments, so every caller shares one key. The reply is typed unknown, and callers must
 * narrow it before use.
 */
export const getGetApiV1InternalGrammarConceptsQueryKey = () => replyKey<unknown>('/api/v1/internal/grammar/concepts');
/**
 * TData also starts as unknown, so a caller gets a usable type only by naming one.
 */
export const getGetApiV1InternalGrammarConceptsQueryOptions = <TData = unknown>(
  settings?: ReadSettings<unknown, TData>,
) =>
  readOptions(
    getGetApiV1InternalGrammarConceptsQueryKey(),
    (signal) => getApiV1InternalGrammarConcepts(signal),
    settings,
  );
export const useGetApiV1InternalGrammarConcepts = <TData = unknown>(
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1InternalGrammarConceptsQueryOptions(settings), client);
