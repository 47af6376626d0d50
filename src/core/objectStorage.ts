import { DEFAULT_OBJECT_STORE_URL, OBJECT_STORE_URL } from './buildSettings';

const baseUrl = withTrailingSlash(OBJECT_STORE_URL.trim() || DEFAULT_OBJECT_STORE_URL);

export const getObjectStorageBaseUrl = () => baseUrl;

/** What the whole product shares lies beside the app's own folder of the store. */
export const toUploadUrl = (name: string): string => new URL(`/noka-production-uploads/${name}`, baseUrl).href;

/** The full address of what a record names by an object key; full addresses stay as they are. */
export function toObjectStorageUrl(path: string | null | undefined): string | undefined {
  const key = path?.trim();
  if (!key) return undefined;
  return /^https?:\/\//i.test(key) ? key : baseUrl + key.replace(/^\//, '');
}

/** The picture fields of a catalogue record, in either spelling. */
export interface CatalogPictures {
  posterUrl?: string | null;
  poster_url?: string | null;
  backdropUrl?: string | null;
  backdrop_url?: string | null;
}

export const pickCatalogPosterUrl = (record: CatalogPictures | null | undefined): string | null =>
  record?.posterUrl ?? record?.poster_url ?? null;

/** A title without a backdrop shows its poster. */
export const pickCatalogBackdropUrl = (record: CatalogPictures | null | undefined): string | null =>
  record?.backdropUrl ?? record?.backdrop_url ?? pickCatalogPosterUrl(record);

function withTrailingSlash(address: string): string {
  return address.endsWith('/') ? address : `${address}/`;
}
