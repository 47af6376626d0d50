/*
 * Unpacks an archive into a folder entry by entry, through the file functions next to it.
 */
import { dirname } from 'node:path';
import { inflateRawSync } from 'node:zlib';
import { readZipEntries } from '../zipEntries';
import { createFolder, readFile, writeFile } from './files';

/** False stands for a build without the extractor. */
export const extractor = { isBuiltIn: true };

export const canUnzip = (): boolean => extractor.isBuiltIn;

export async function unzip(archive: string, folder: string): Promise<void> {
  for (const { name, isPacked, data } of readZipEntries(new Uint8Array(readFile(archive)))) {
    const uri = `${folder}/${name}`;
    createFolder(dirname(uri));
    // Zip entries hold bare deflate data without a zlib header, hence the raw variant.
    writeFile(uri, isPacked ? inflateRawSync(data) : data);
  }
}
