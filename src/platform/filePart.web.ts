import type { FilePart } from './filePart';

export type { FilePart };

/** The picker's address points into the browser's memory. */
export async function openFilePart({ uri, name, type }: FilePart): Promise<Blob> {
  const response = await fetch(uri);
  return new File([await response.blob()], name, { type });
}
