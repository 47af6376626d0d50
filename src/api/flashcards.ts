// Made by scripts/api/generate.ts: change the tables it reads, not this file.
import type { QueryClient } from '@tanstack/react-query';
import {
  mutationHookOf,
  mutationOptionsOf,
  type PathValue,
  readOptions,
  type ReadSettings,
  replyKey,
  useRead,
} from './bindings';
import type { Page } from './operations';
import { sendRequest } from './sendRequest';
import type {
  FlashcardCreateRequest,
  FlashcardPage,
  FlashcardReviewRequest,
  FlashcardUpdateRequest,
} from './shapes/flashcards';

/** GET /api/v1/me/flashcards */
export const getApiV1MeFlashcards = (params?: Page, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/me/flashcards', { params }, { signal });
/**
 * params is part of the key, so pages asked for with different params are told apart. Without
 * params the key gets undefined in its place.
 */
export const getGetApiV1MeFlashcardsQueryKey = (params?: Page) =>
  replyKey<FlashcardPage>('/api/v1/me/flashcards', params);
/**
 * The same params go to the key and to the request. If only the request had them, one page could
 * be shown from the cache in place of another.
 */
export const getGetApiV1MeFlashcardsQueryOptions = <TData = FlashcardPage>(
  params?: Page,
  settings?: ReadSettings<FlashcardPage, TData>,
) => readOptions(getGetApiV1MeFlashcardsQueryKey(params), (signal) => getApiV1MeFlashcards(params, signal), settings);
/**
 * params comes before settings. A caller that wants settings but no params has to pass undefined
 * first.
 */
export const useGetApiV1MeFlashcards = <TData = FlashcardPage>(
  params?: Page,
  settings?: ReadSettings<FlashcardPage, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1MeFlashcardsQueryOptions(params, settings), client);

/** POST /api/v1/me/flashcards */
export const postApiV1MeFlashcards = (data: FlashcardCreateRequest, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/me/flashcards', { data }, { signal });
/**
 * The body is a FlashcardCreateRequest, so a missing field shows when compiling, unlike in the
 * batch route below, which takes any object.
 */
export const getPostApiV1MeFlashcardsMutationOptions = mutationOptionsOf(
  'postApiV1MeFlashcards',
  ({ data }: { data: FlashcardCreateRequest }) => postApiV1MeFlashcards(data),
);
export const usePostApiV1MeFlashcards = mutationHookOf(getPostApiV1MeFlashcardsMutationOptions);

/** PUT /api/v1/me/flashcards/{id} */
export const putApiV1MeFlashcardsId = (id: PathValue, data: FlashcardUpdateRequest) =>
  sendRequest('PUT /api/v1/me/flashcards/{id}', { id, data });
/**
 * Updating has a type of its own, apart from those for creating and reviewing, so the three bodies
 * cannot be taken for one another by name.
 */
export const getPutApiV1MeFlashcardsIdMutationOptions = mutationOptionsOf(
  'putApiV1MeFlashcardsId',
  ({ id, data }: { id: PathValue; data: FlashcardUpdateRequest }) => putApiV1MeFlashcardsId(id, data),
);
export const usePutApiV1MeFlashcardsId = mutationHookOf(getPutApiV1MeFlashcardsIdMutationOptions);

/** DELETE /api/v1/me/flashcards/{id} */
export const deleteApiV1MeFlashcardsId = (id: PathValue) => sendRequest('DELETE /api/v1/me/flashcards/{id}', { id });
/**
 * id is the only variable, yet it is still wrapped: callers pass { id }, not the bare id.
 */
export const getDeleteApiV1MeFlashcardsIdMutationOptions = mutationOptionsOf(
  'deleteApiV1MeFlashcardsId',
  ({ id }: { id: PathValue }) => deleteApiV1MeFlashcardsId(id),
);
export const useDeleteApiV1MeFlashcardsId = mutationHookOf(getDeleteApiV1MeFlashcardsIdMutationOptions);

/** POST /api/v1/me/flashcards/{id}/review */
export const postApiV1MeFlashcardsIdReview = (id: PathValue, data: FlashcardReviewRequest, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/me/flashcards/{id}/review', { id, data }, { signal });
/**
 * A review is sent to a route below the card and does not go through the PUT above, so its body
 * holds the review and not the card's fields.
 */
export const getPostApiV1MeFlashcardsIdReviewMutationOptions = mutationOptionsOf(
  'postApiV1MeFlashcardsIdReview',
  ({ id, data }: { id: PathValue; data: FlashcardReviewRequest }) => postApiV1MeFlashcardsIdReview(id, data),
);
/**
 * Neither the list nor the cards that are due are named here. A screen that shows them has to
 * refresh each by its own key after a review.
 */
export const usePostApiV1MeFlashcardsIdReview = mutationHookOf(getPostApiV1MeFlashcardsIdReviewMutationOptions);

/** GET /api/v1/me/flashcards/due */
export const getApiV1MeFlashcardsDue = (params?: object, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/me/flashcards/due', { params }, { signal });
/**
 * params is a plain object here and not a Page, and the reply is unknown, so neither side of this
 * read is checked by the compiler.
 */
export const getGetApiV1MeFlashcardsDueQueryKey = (params?: object) =>
  replyKey<unknown>('/api/v1/me/flashcards/due', params);
/**
 * The arrow closes over params, so the request uses the very object that the key was made from.
 * Changing that object afterwards would set the two at odds.
 */
export const getGetApiV1MeFlashcardsDueQueryOptions = <TData = unknown>(
  params?: object,
  settings?: ReadSettings<unknown, TData>,
) =>
  readOptions(
    getGetApiV1MeFlashcardsDueQueryKey(params),
    (signal) => getApiV1MeFlashcardsDue(params, signal),
    settings,
  );
/**
 * New params on a later render make a new key, and with it another read.
 */
export const useGetApiV1MeFlashcardsDue = <TData = unknown>(
  params?: object,
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1MeFlashcardsDueQueryOptions(params, settings), client);

/** POST /api/v1/me/flashcards/batch */
export const postApiV1MeFlashcardsBatch = (data: object, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/me/flashcards/batch', { data }, { signal });
/**
 * One request carries the whole batch in data. How the cards are laid out in it is not given by
 * the type, so a wrong form shows only in the answer.
 */
export const getPostApiV1MeFlashcardsBatchMutationOptions = mutationOptionsOf(
  'postApiV1MeFlashcardsBatch',
  ({ data }: { data: object }) => postApiV1MeFlashcardsBatch(data),
);
export const usePostApiV1MeFlashcardsBatch = mutationHookOf(getPostApiV1MeFlashcardsBatchMutationOptions);
