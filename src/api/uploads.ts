// Made by scripts/api/generate.ts: change the tables it reads, not this file.
import type { FilePart } from '@/platform/filePart';
import { mutationHookOf, mutationOptionsOf } from './bindings';
import { formData } from './formData';
import { sendRequest } from './sendRequest';

/** POST /api/v1/uploads */
export const postApiV1Uploads = async (data: { file?: FilePart }, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/uploads', { data: await formData(data, ['file']) }, { signal });
/**
 * The variables are one object, `{ data: { file } }`, since a mutation takes a single argument. No
 * signal is handed on here; only a direct call of `postApiV1Uploads` can give one to the request.
 */
export const getPostApiV1UploadsMutationOptions = mutationOptionsOf(
  'postApiV1Uploads',
  ({ data }: { data: { file?: FilePart } }) => postApiV1Uploads(data),
);
export const usePostApiV1Uploads = mutationHookOf(getPostApiV1UploadsMutationOptions);
