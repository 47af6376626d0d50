// Made by scripts/api/generate.ts: change the tables it reads, not this file.
import { customInstance } from '@/core/http/customInstance';
import type { FilePart } from '@/platform/filePart';
import { FORM_BODY, mutationHookOf, mutationOptionsOf } from './bindings';
import { formData } from './formData';
import type { Data } from './operations';

/** POST /api/v1/uploads */
export const postApiV1Uploads = async (data: { file?: FilePart }, signal?: AbortSignal) =>
  customInstance<Data<{ key: string }>>({
    url: '/api/v1/uploads',
    method: 'POST',
    data: await formData(data, ['file']),
    headers: FORM_BODY,
    signal,
  });
export const getPostApiV1UploadsMutationOptions = mutationOptionsOf(
  'postApiV1Uploads',
  ({ data }: { data: { file?: FilePart } }) => postApiV1Uploads(data),
);
export const usePostApiV1Uploads = mutationHookOf(getPostApiV1UploadsMutationOptions);
