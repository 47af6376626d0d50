/*
 * Replaces the write and end methods of a response, which then share one countdown and one flag.
 */
import type { ServerResponse } from 'node:http';

/** Lets whole pieces of the answer through, then half of the next one, then cuts the connection. */
export function breakOff(res: ServerResponse, piecesLeft: number): void {
  const write = res.write.bind(res) as (piece: string | Buffer, done?: () => void) => boolean;
  let left = piecesLeft;
  let cut = false;

  const writePiece = (piece: unknown): boolean => {
    if (cut || (typeof piece !== 'string' && !(piece instanceof Uint8Array))) return true;
    const bytes = Buffer.from(piece as string);
    if (left > 0) {
      left -= 1;
      return write(bytes);
    }
    cut = true;
    // With no pieces left, a piece of 101 bytes sends its first 50; the connection is destroyed in
    // the callback, so that those bytes go out first.
    return write(bytes.subarray(0, Math.floor(bytes.length / 2)), () => res.destroy());
  };
  res.write = writePiece as typeof res.write;
  res.end = ((piece?: unknown) => {
    if (typeof piece === 'string' || piece instanceof Uint8Array) writePiece(piece);
    // An answer with fewer pieces than the countdown is cut at its end too.
    if (!cut) res.destroy();
    return res;
  }) as typeof res.end;
}
