/**
 * Lists the files of a zip archive by its directory, which is found through the record at the
 * archive's end. The data is cut out as it lies there, and `isPacked` tells the caller what still
 * has to be inflated.
 */
interface ZipEntry {
  name: string;
  isPacked: boolean;
  data: Uint8Array<ArrayBuffer>;
}

const END_SIGNATURE = 0x06054b50;
const END_LENGTH = 22;
const ENTRY_SIGNATURE = 0x02014b50;

/** The files of a zip archive as they lie in it. Fails for a broken archive and for names that lead out of a folder. */
export function readZipEntries(archive: Uint8Array<ArrayBuffer>): ZipEntry[] {
  const view = new DataView(archive.buffer, archive.byteOffset, archive.byteLength);
  let end = archive.length - END_LENGTH;
  // Searched from the back, since a comment of unknown length may follow this record.
  while (end >= 0 && view.getUint32(end, true) !== END_SIGNATURE) end -= 1;
  if (end < 0) throw new Error('The archive is damaged or incomplete.');

  const entries: ZipEntry[] = [];
  let at = view.getUint32(end + 16, true);
  for (let count = view.getUint16(end + 10, true); count > 0; count -= 1) {
    if (view.getUint32(at, true) !== ENTRY_SIGNATURE) throw new Error('The archive is damaged or incomplete.');
    const nameLength = view.getUint16(at + 28, true);
    const name = new TextDecoder().decode(archive.subarray(at + 46, at + 46 + nameLength));
    if (name.startsWith('/') || name.split(/[/\\]/).includes('..')) throw new Error('The archive names unsafe places.');

    const method = view.getUint16(at + 10, true);
    const length = view.getUint32(at + 20, true);
    const header = view.getUint32(at + 42, true);
    // The entry's own header has its own name and extra lengths: with the header at 100, a name of
    // 5 and an extra of 4, the data starts at 139.
    const start = header + 30 + view.getUint16(header + 26, true) + view.getUint16(header + 28, true);
    if (!name.endsWith('/')) entries.push({ name, isPacked: method === 8, data: archive.slice(start, start + length) });
    at += 46 + nameLength + view.getUint16(at + 30, true) + view.getUint16(at + 32, true);
  }
  return entries;
}
