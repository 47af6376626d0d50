import { gzipSync } from 'node:zlib';

/** A zip archive of one file, the same bytes for the same content. */
export function zipOneFile(name: string, content: Buffer): Buffer {
  // A gzip stream holds what an archive needs: ten bytes of header, the packed data, its checksum and its length.
  const gzip = gzipSync(content, { level: 9 });
  const packed = gzip.subarray(10, -8);
  const fileName = Buffer.from(name);

  const common = Buffer.alloc(26);
  common.writeUInt16LE(20, 0); // version needed
  common.writeUInt16LE(8, 4); // deflate
  common.writeUInt16LE(0x21, 8); // 1 January 1980
  gzip.copy(common, 10, gzip.length - 8, gzip.length - 4);
  common.writeUInt32LE(packed.length, 14);
  common.writeUInt32LE(content.length, 18);
  common.writeUInt16LE(fileName.length, 22);

  const local = Buffer.concat([Buffer.from('PK\x03\x04'), common, fileName, packed]);
  const entry = Buffer.concat([Buffer.from('PK\x01\x02\x14\x00'), common, Buffer.alloc(14), fileName]);
  const end = Buffer.alloc(22);
  end.write('PK\x05\x06');
  end.writeUInt16LE(1, 8);
  end.writeUInt16LE(1, 10);
  end.writeUInt32LE(entry.length, 12);
  end.writeUInt32LE(local.length, 16);
  return Buffer.concat([local, entry, end]);
}
