/*
 * Unpacks an archive held by the page and puts its files back into the same store, under folder
 * and name.
 */
import { heldFiles } from './pageFiles';
import { readZipEntries } from './zipEntries';

export const canUnzip = (): boolean => typeof DecompressionStream === 'function';

export async function unzip(archive: string, folder: string): Promise<void> {
  // An archive that is not held counts as empty, and so fails as damaged.
  for (const { name, isPacked, data } of readZipEntries(heldFiles.get(archive) ?? new Uint8Array()))
    heldFiles.set(`${folder}/${name}`, isPacked ? await inflate(data) : data);
}

async function inflate(data: Uint8Array<ArrayBuffer>): Promise<Uint8Array<ArrayBuffer>> {
  // Entries hold bare deflate data, without the zlib header that 'deflate' expects.
  const stream = new Blob([data]).stream().pipeThrough(new DecompressionStream('deflate-raw'));
  return new Uint8Array(await new Response(stream).arrayBuffer());
}
