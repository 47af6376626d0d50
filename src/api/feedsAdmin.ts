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
import type { DeleteApiV1AdminAcademyBannersIdMode } from './model/deleteApiV1AdminAcademyBannersIdMode';
import type { DeleteApiV1AdminAcademySectionsIdMode } from './model/deleteApiV1AdminAcademySectionsIdMode';
import type { DeleteApiV1AdminHomeBannersIdMode } from './model/deleteApiV1AdminHomeBannersIdMode';
import type { DeleteApiV1AdminHomeSectionsIdMode } from './model/deleteApiV1AdminHomeSectionsIdMode';
import { sendRequest } from './sendRequest';

/** GET /api/v1/admin/home/banners */
export const getApiV1AdminHomeBanners = (signal?: AbortSignal) =>
  sendRequest('GET /api/v1/admin/home/banners', {}, { signal });
/**
 * No reply shape is named for this read, so its result is unknown and a caller has to narrow it
 * before touching a field.
 */
export const getGetApiV1AdminHomeBannersQueryKey = () => replyKey<unknown>('/api/v1/admin/home/banners');
/**
 * The caller can shape the read through settings, while key and fetcher are fixed here. The signal
 * comes from readOptions and goes through to sendRequest, so a read that is no longer wanted can
 * be aborted.
 */
export const getGetApiV1AdminHomeBannersQueryOptions = <TData = unknown>(settings?: ReadSettings<unknown, TData>) =>
  readOptions(getGetApiV1AdminHomeBannersQueryKey(), (signal) => getApiV1AdminHomeBanners(signal), settings);
/**
 * A caller that works with a query client of its own passes it here, and has to use that same
 * client to reach the cached banners later.
 */
export const useGetApiV1AdminHomeBanners = <TData = unknown>(
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1AdminHomeBannersQueryOptions(settings), client);

/** POST /api/v1/admin/home/banners */
export const postApiV1AdminHomeBanners = (data: object, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/admin/home/banners', { data }, { signal });
/**
 * A mutation takes one value, so the body travels as { data }: for { data: banner } the request
 * function gets banner alone. The signal stays unset on this way, and only a direct call of
 * postApiV1AdminHomeBanners can give one.
 */
export const getPostApiV1AdminHomeBannersMutationOptions = mutationOptionsOf(
  'postApiV1AdminHomeBanners',
  ({ data }: { data: object }) => postApiV1AdminHomeBanners(data),
);
/**
 * mutationHookOf is called while the module loads and reads the constant above, so the options
 * have to be declared before the hook. With the two swapped, the import would fail with a
 * ReferenceError.
 */
export const usePostApiV1AdminHomeBanners = mutationHookOf(getPostApiV1AdminHomeBannersMutationOptions);

/** PUT /api/v1/admin/home/banners/reorder */
export const putApiV1AdminHomeBannersReorder = (data: object) =>
  sendRequest('PUT /api/v1/admin/home/banners/reorder', { data });
/**
 * No id is asked for, so the new order has to be told by data alone. Its type is just object,
 * which leaves the form of that order unchecked.
 */
export const getPutApiV1AdminHomeBannersReorderMutationOptions = mutationOptionsOf(
  'putApiV1AdminHomeBannersReorder',
  ({ data }: { data: object }) => putApiV1AdminHomeBannersReorder(data),
);
/**
 * This route has the word reorder where those for one banner have {id}. The method keeps them
 * apart: this is a PUT, those are PATCH and DELETE.
 */
export const usePutApiV1AdminHomeBannersReorder = mutationHookOf(getPutApiV1AdminHomeBannersReorderMutationOptions);

/** PATCH /api/v1/admin/home/banners/{id} */
export const patchApiV1AdminHomeBannersId = (id: PathValue, data: object) =>
  sendRequest('PATCH /api/v1/admin/home/banners/{id}', { id, data });
/**
 * id and data are unpacked from one variables object and passed on by position, id first. Callers
 * depend on the names, only the call inside depends on the order.
 */
export const getPatchApiV1AdminHomeBannersIdMutationOptions = mutationOptionsOf(
  'patchApiV1AdminHomeBannersId',
  ({ id, data }: { id: PathValue; data: object }) => patchApiV1AdminHomeBannersId(id, data),
);
/**
 * One hook serves many banners, as the id is given with each call of the mutation and not when the
 * hook is set up.
 */
export const usePatchApiV1AdminHomeBannersId = mutationHookOf(getPatchApiV1AdminHomeBannersIdMutationOptions);

/** DELETE /api/v1/admin/home/banners/{id} */
export const deleteApiV1AdminHomeBannersId = (id: PathValue, params?: { mode?: DeleteApiV1AdminHomeBannersIdMode }) =>
  sendRequest('DELETE /api/v1/admin/home/banners/{id}', { id, params });
/**
 * params may be left out, and so may mode within it. For { id: 'b1' } the request gets { id: 'b1',
 * params: undefined }, so no mode is chosen here.
 */
export const getDeleteApiV1AdminHomeBannersIdMutationOptions = mutationOptionsOf(
  'deleteApiV1AdminHomeBannersId',
  ({ id, params }: { id: PathValue; params?: { mode?: DeleteApiV1AdminHomeBannersIdMode } }) =>
    deleteApiV1AdminHomeBannersId(id, params),
);
/**
 * The mode belongs to the variables of a single call, so a component can delete with different
 * modes through the same hook.
 */
export const useDeleteApiV1AdminHomeBannersId = mutationHookOf(getDeleteApiV1AdminHomeBannersIdMutationOptions);

/** GET /api/v1/admin/home/sections */
export const getApiV1AdminHomeSections = (signal?: AbortSignal) =>
  sendRequest('GET /api/v1/admin/home/sections', {}, { signal });
/**
 * The path is what tells this key from that of the banners. A change to one of the two lists needs
 * its own key to be refreshed.
 */
export const getGetApiV1AdminHomeSectionsQueryKey = () => replyKey<unknown>('/api/v1/admin/home/sections');
/**
 * The arrow hands on the signal and nothing else, since getApiV1AdminHomeSections has no other
 * parameter.
 */
export const getGetApiV1AdminHomeSectionsQueryOptions = <TData = unknown>(settings?: ReadSettings<unknown, TData>) =>
  readOptions(getGetApiV1AdminHomeSectionsQueryKey(), (signal) => getApiV1AdminHomeSections(signal), settings);
/**
 * A type named for TData is not checked against the reply at run time. It only tells the compiler
 * what the caller expects to come out.
 */
export const useGetApiV1AdminHomeSections = <TData = unknown>(
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1AdminHomeSectionsQueryOptions(settings), client);

/** POST /api/v1/admin/home/sections */
export const postApiV1AdminHomeSections = (data: object, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/admin/home/sections', { data }, { signal });
/**
 * The type object admits an array as well as a record, but no bare text or number. Which fields a
 * new section needs is not checked by the compiler.
 */
export const getPostApiV1AdminHomeSectionsMutationOptions = mutationOptionsOf(
  'postApiV1AdminHomeSections',
  ({ data }: { data: object }) => postApiV1AdminHomeSections(data),
);
/**
 * The variables are typed by the arrow in the options above, so a change to its parameter is a
 * change for the callers of this hook too.
 */
export const usePostApiV1AdminHomeSections = mutationHookOf(getPostApiV1AdminHomeSectionsMutationOptions);

/** PATCH /api/v1/admin/home/sections/{id} */
export const patchApiV1AdminHomeSectionsId = (id: PathValue, data: object) =>
  sendRequest('PATCH /api/v1/admin/home/sections/{id}', { id, data });
/**
 * Both fields are required: a call with only { id } does not compile, even where there is nothing
 * to change.
 */
export const getPatchApiV1AdminHomeSectionsIdMutationOptions = mutationOptionsOf(
  'patchApiV1AdminHomeSectionsId',
  ({ id, data }: { id: PathValue; data: object }) => patchApiV1AdminHomeSectionsId(id, data),
);
export const usePatchApiV1AdminHomeSectionsId = mutationHookOf(getPatchApiV1AdminHomeSectionsIdMutationOptions);

/** DELETE /api/v1/admin/home/sections/{id} */
export const deleteApiV1AdminHomeSectionsId = (id: PathValue, params?: { mode?: DeleteApiV1AdminHomeSectionsIdMode }) =>
  sendRequest('DELETE /api/v1/admin/home/sections/{id}', { id, params });
/**
 * The mode type is the one for home sections, imported apart from that for banners. A value that
 * fits one route need not fit the other.
 */
export const getDeleteApiV1AdminHomeSectionsIdMutationOptions = mutationOptionsOf(
  'deleteApiV1AdminHomeSectionsId',
  ({ id, params }: { id: PathValue; params?: { mode?: DeleteApiV1AdminHomeSectionsIdMode } }) =>
    deleteApiV1AdminHomeSectionsId(id, params),
);
export const useDeleteApiV1AdminHomeSectionsId = mutationHookOf(getDeleteApiV1AdminHomeSectionsIdMutationOptions);

/** PUT /api/v1/admin/home/sections/reorder */
export const putApiV1AdminHomeSectionsReorder = (data: object) =>
  sendRequest('PUT /api/v1/admin/home/sections/reorder', { data });
/**
 * This is about the order of the sections themselves. The items within a section have a reorder
 * route of their own, which also wants a sectionId.
 */
export const getPutApiV1AdminHomeSectionsReorderMutationOptions = mutationOptionsOf(
  'putApiV1AdminHomeSectionsReorder',
  ({ data }: { data: object }) => putApiV1AdminHomeSectionsReorder(data),
);
export const usePutApiV1AdminHomeSectionsReorder = mutationHookOf(getPutApiV1AdminHomeSectionsReorderMutationOptions);

/** POST /api/v1/admin/home/sections/{sectionId}/items */
export const postApiV1AdminHomeSectionsSectionIdItems = (sectionId: PathValue, data: object, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/admin/home/sections/{sectionId}/items', { sectionId, data }, { signal });
/**
 * sectionId says where the item goes and data says what it is. The field has to keep this name,
 * because the route has {sectionId} in it and not {id}.
 */
export const getPostApiV1AdminHomeSectionsSectionIdItemsMutationOptions = mutationOptionsOf(
  'postApiV1AdminHomeSectionsSectionIdItems',
  ({ sectionId, data }: { sectionId: PathValue; data: object }) =>
    postApiV1AdminHomeSectionsSectionIdItems(sectionId, data),
);
/**
 * Callers pass { sectionId, data } here, while the matching academy hook takes { id, data }. Code
 * meant for both has to rename the field.
 */
export const usePostApiV1AdminHomeSectionsSectionIdItems = mutationHookOf(
  getPostApiV1AdminHomeSectionsSectionIdItemsMutationOptions,
);

/** PUT /api/v1/admin/home/sections/{sectionId}/items/reorder */
export const putApiV1AdminHomeSectionsSectionIdItemsReorder = (sectionId: PathValue, data: object) =>
  sendRequest('PUT /api/v1/admin/home/sections/{sectionId}/items/reorder', { sectionId, data });
/**
 * The variables have room for one sectionId, so ordering the items of two sections takes two
 * calls.
 */
export const getPutApiV1AdminHomeSectionsSectionIdItemsReorderMutationOptions = mutationOptionsOf(
  'putApiV1AdminHomeSectionsSectionIdItemsReorder',
  ({ sectionId, data }: { sectionId: PathValue; data: object }) =>
    putApiV1AdminHomeSectionsSectionIdItemsReorder(sectionId, data),
);
export const usePutApiV1AdminHomeSectionsSectionIdItemsReorder = mutationHookOf(
  getPutApiV1AdminHomeSectionsSectionIdItemsReorderMutationOptions,
);

/** DELETE /api/v1/admin/home/sections/{sectionId}/items/{itemId} */
export const deleteApiV1AdminHomeSectionsSectionIdItemsItemId = (sectionId: PathValue, itemId: PathValue) =>
  sendRequest('DELETE /api/v1/admin/home/sections/{sectionId}/items/{itemId}', { sectionId, itemId });
/**
 * Both ids are of type PathValue, so the compiler would not notice them swapped by position.
 * Taking them by name and passing the section first, as in the path, keeps them straight.
 */
export const getDeleteApiV1AdminHomeSectionsSectionIdItemsItemIdMutationOptions = mutationOptionsOf(
  'deleteApiV1AdminHomeSectionsSectionIdItemsItemId',
  ({ sectionId, itemId }: { sectionId: PathValue; itemId: PathValue }) =>
    deleteApiV1AdminHomeSectionsSectionIdItemsItemId(sectionId, itemId),
);
/**
 * Unlike the hooks that delete banners and sections, this one takes no params, so no mode can be
 * asked for when an item is removed.
 */
export const useDeleteApiV1AdminHomeSectionsSectionIdItemsItemId = mutationHookOf(
  getDeleteApiV1AdminHomeSectionsSectionIdItemsItemIdMutationOptions,
);

/** GET /api/v1/admin/academy/sections */
export const getApiV1AdminAcademySections = (signal?: AbortSignal) =>
  sendRequest('GET /api/v1/admin/academy/sections', {}, { signal });
/**
 * The academy sections are read from a path of their own. Refreshing the home sections by their
 * key leaves these as they are.
 */
export const getGetApiV1AdminAcademySectionsQueryKey = () => replyKey<unknown>('/api/v1/admin/academy/sections');
/**
 * Calling this outside a component gives the same key and fetcher as the hook below, so a read
 * made ahead of time and the hook can share one cached reply.
 */
export const getGetApiV1AdminAcademySectionsQueryOptions = <TData = unknown>(settings?: ReadSettings<unknown, TData>) =>
  readOptions(getGetApiV1AdminAcademySectionsQueryKey(), (signal) => getApiV1AdminAcademySections(signal), settings);
/**
 * As with other hooks, call it unconditionally while rendering. A read that should wait is a
 * matter for settings, not for an if around the call.
 */
export const useGetApiV1AdminAcademySections = <TData = unknown>(
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1AdminAcademySectionsQueryOptions(settings), client);

/** POST /api/v1/admin/academy/sections */
export const postApiV1AdminAcademySections = (data: object, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/admin/academy/sections', { data }, { signal });
/**
 * Only data is unpacked from the variables. A further field that slips in at run time is dropped
 * here and does not reach sendRequest.
 */
export const getPostApiV1AdminAcademySectionsMutationOptions = mutationOptionsOf(
  'postApiV1AdminAcademySections',
  ({ data }: { data: object }) => postApiV1AdminAcademySections(data),
);
export const usePostApiV1AdminAcademySections = mutationHookOf(getPostApiV1AdminAcademySectionsMutationOptions);

/** PATCH /api/v1/admin/academy/sections/{id} */
export const patchApiV1AdminAcademySectionsId = (id: PathValue, data: object) =>
  sendRequest('PATCH /api/v1/admin/academy/sections/{id}', { id, data });
/**
 * The id goes into the path and not into data. An id that is also a field of data stays there
 * untouched, as nothing here compares the two.
 */
export const getPatchApiV1AdminAcademySectionsIdMutationOptions = mutationOptionsOf(
  'patchApiV1AdminAcademySectionsId',
  ({ id, data }: { id: PathValue; data: object }) => patchApiV1AdminAcademySectionsId(id, data),
);
export const usePatchApiV1AdminAcademySectionsId = mutationHookOf(getPatchApiV1AdminAcademySectionsIdMutationOptions);

/** DELETE /api/v1/admin/academy/sections/{id} */
export const deleteApiV1AdminAcademySectionsId = (
  id: PathValue,
  params?: { mode?: DeleteApiV1AdminAcademySectionsIdMode },
) => sendRequest('DELETE /api/v1/admin/academy/sections/{id}', { id, params });
/**
 * mode sits inside params and not next to id, so a caller writes { id: 's1', params: { mode } }. A
 * mode at the top level would be lost in the unpacking.
 */
export const getDeleteApiV1AdminAcademySectionsIdMutationOptions = mutationOptionsOf(
  'deleteApiV1AdminAcademySectionsId',
  ({ id, params }: { id: PathValue; params?: { mode?: DeleteApiV1AdminAcademySectionsIdMode } }) =>
    deleteApiV1AdminAcademySectionsId(id, params),
);
export const useDeleteApiV1AdminAcademySectionsId = mutationHookOf(getDeleteApiV1AdminAcademySectionsIdMutationOptions);

/** PUT /api/v1/admin/academy/sections/reorder */
export const putApiV1AdminAcademySectionsReorder = (data: object) =>
  sendRequest('PUT /api/v1/admin/academy/sections/reorder', { data });
/**
 * The text given first repeats the name of the request function. It is no reference, so renaming
 * the function does not change it.
 */
export const getPutApiV1AdminAcademySectionsReorderMutationOptions = mutationOptionsOf(
  'putApiV1AdminAcademySectionsReorder',
  ({ data }: { data: object }) => putApiV1AdminAcademySectionsReorder(data),
);
/**
 * The hook takes the options function itself, not the result of calling it, so there must be no
 * parentheses after the name.
 */
export const usePutApiV1AdminAcademySectionsReorder = mutationHookOf(
  getPutApiV1AdminAcademySectionsReorderMutationOptions,
);

/** POST /api/v1/admin/academy/sections/{id}/items */
export const postApiV1AdminAcademySectionsIdItems = (id: PathValue, data: object, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/admin/academy/sections/{id}/items', { id, data }, { signal });
/**
 * id is that of the section, not of the item to be added: with { id: 's1', data } the route
 * sections/{id}/items stands for sections/s1/items.
 */
export const getPostApiV1AdminAcademySectionsIdItemsMutationOptions = mutationOptionsOf(
  'postApiV1AdminAcademySectionsIdItems',
  ({ id, data }: { id: PathValue; data: object }) => postApiV1AdminAcademySectionsIdItems(id, data),
);
export const usePostApiV1AdminAcademySectionsIdItems = mutationHookOf(
  getPostApiV1AdminAcademySectionsIdItemsMutationOptions,
);

/** PUT /api/v1/admin/academy/sections/{id}/items/reorder */
export const putApiV1AdminAcademySectionsIdItemsReorder = (id: PathValue, data: object) =>
  sendRequest('PUT /api/v1/admin/academy/sections/{id}/items/reorder', { id, data });
/**
 * Here too id means the section. Which items are meant, and in what order, can only be told by
 * data.
 */
export const getPutApiV1AdminAcademySectionsIdItemsReorderMutationOptions = mutationOptionsOf(
  'putApiV1AdminAcademySectionsIdItemsReorder',
  ({ id, data }: { id: PathValue; data: object }) => putApiV1AdminAcademySectionsIdItemsReorder(id, data),
);
export const usePutApiV1AdminAcademySectionsIdItemsReorder = mutationHookOf(
  getPutApiV1AdminAcademySectionsIdItemsReorderMutationOptions,
);

/** DELETE /api/v1/admin/academy/sections/{id}/items/{itemId} */
export const deleteApiV1AdminAcademySectionsIdItemsItemId = (id: PathValue, itemId: PathValue) =>
  sendRequest('DELETE /api/v1/admin/academy/sections/{id}/items/{itemId}', { id, itemId });
/**
 * For { id: 's1', itemId: 'i2' } the route stands for sections/s1/items/i2. An item's id passed as
 * id would name a section instead, and the types would not object.
 */
export const getDeleteApiV1AdminAcademySectionsIdItemsItemIdMutationOptions = mutationOptionsOf(
  'deleteApiV1AdminAcademySectionsIdItemsItemId',
  ({ id, itemId }: { id: PathValue; itemId: PathValue }) => deleteApiV1AdminAcademySectionsIdItemsItemId(id, itemId),
);
export const useDeleteApiV1AdminAcademySectionsIdItemsItemId = mutationHookOf(
  getDeleteApiV1AdminAcademySectionsIdItemsItemIdMutationOptions,
);

/** GET /api/v1/admin/academy/banners */
export const getApiV1AdminAcademyBanners = (signal?: AbortSignal) =>
  sendRequest('GET /api/v1/admin/academy/banners', {}, { signal });
/**
 * Home and academy banners differ in one word of the path. It has to be the same word in the key
 * and in the request, or the cache would hold one list under the name of the other.
 */
export const getGetApiV1AdminAcademyBannersQueryKey = () => replyKey<unknown>('/api/v1/admin/academy/banners');
/**
 * TData comes from settings or falls back to unknown, the type of the reply itself, so without
 * settings the caller gets the reply untyped.
 */
export const getGetApiV1AdminAcademyBannersQueryOptions = <TData = unknown>(settings?: ReadSettings<unknown, TData>) =>
  readOptions(getGetApiV1AdminAcademyBannersQueryKey(), (signal) => getApiV1AdminAcademyBanners(signal), settings);
export const useGetApiV1AdminAcademyBanners = <TData = unknown>(
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1AdminAcademyBannersQueryOptions(settings), client);

/** POST /api/v1/admin/academy/banners */
export const postApiV1AdminAcademyBanners = (data: object, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/admin/academy/banners', { data }, { signal });
/**
 * data is passed on as it is. Nothing on this way copies it or fills in fields, so the caller has
 * to hand over a complete body.
 */
export const getPostApiV1AdminAcademyBannersMutationOptions = mutationOptionsOf(
  'postApiV1AdminAcademyBanners',
  ({ data }: { data: object }) => postApiV1AdminAcademyBanners(data),
);
export const usePostApiV1AdminAcademyBanners = mutationHookOf(getPostApiV1AdminAcademyBannersMutationOptions);

/** PUT /api/v1/admin/academy/banners/reorder */
export const putApiV1AdminAcademyBannersReorder = (data: object) =>
  sendRequest('PUT /api/v1/admin/academy/banners/reorder', { data });
/**
 * putApiV1AdminAcademyBannersReorder has no signal parameter, unlike the POST functions, so a
 * direct call cannot be aborted either.
 */
export const getPutApiV1AdminAcademyBannersReorderMutationOptions = mutationOptionsOf(
  'putApiV1AdminAcademyBannersReorder',
  ({ data }: { data: object }) => putApiV1AdminAcademyBannersReorder(data),
);
export const usePutApiV1AdminAcademyBannersReorder = mutationHookOf(
  getPutApiV1AdminAcademyBannersReorderMutationOptions,
);

/** PATCH /api/v1/admin/academy/banners/{id} */
export const patchApiV1AdminAcademyBannersId = (id: PathValue, data: object) =>
  sendRequest('PATCH /api/v1/admin/academy/banners/{id}', { id, data });
/**
 * The parameter is typed in place because the compiler takes the type of the variables from it.
 * Without the annotation, id and data would have no type of their own here.
 */
export const getPatchApiV1AdminAcademyBannersIdMutationOptions = mutationOptionsOf(
  'patchApiV1AdminAcademyBannersId',
  ({ id, data }: { id: PathValue; data: object }) => patchApiV1AdminAcademyBannersId(id, data),
);
export const usePatchApiV1AdminAcademyBannersId = mutationHookOf(getPatchApiV1AdminAcademyBannersIdMutationOptions);

/** DELETE /api/v1/admin/academy/banners/{id} */
export const deleteApiV1AdminAcademyBannersId = (
  id: PathValue,
  params?: { mode?: DeleteApiV1AdminAcademyBannersIdMode },
) => sendRequest('DELETE /api/v1/admin/academy/banners/{id}', { id, params });
/**
 * The optional params has to be repeated in this type just as the request function has it. Were it
 * required here, a plain { id } would no longer do for the hook.
 */
export const getDeleteApiV1AdminAcademyBannersIdMutationOptions = mutationOptionsOf(
  'deleteApiV1AdminAcademyBannersId',
  ({ id, params }: { id: PathValue; params?: { mode?: DeleteApiV1AdminAcademyBannersIdMode } }) =>
    deleteApiV1AdminAcademyBannersId(id, params),
);
/**
 * Deleting names no query key here, so a screen that shows the banners has to see to its list by
 * the key of the GET above.
 */
export const useDeleteApiV1AdminAcademyBannersId = mutationHookOf(getDeleteApiV1AdminAcademyBannersIdMutationOptions);
