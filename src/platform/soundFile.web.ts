import type { SoundFile } from './soundFile';

const FORMATS: Record<string, string> = {
  'audio/webm': 'webm',
  'audio/ogg': 'ogg',
  'audio/wav': 'wav',
  'audio/mpeg': 'mp3',
  'audio/aac': 'aac',
};

/** The browser's addresses do not tell what they lead to: the recording itself does. */
export async function readSoundFile(uri: string): Promise<SoundFile> {
  const blob = await (await fetch(uri)).blob();
  const bytes = new Uint8Array(await blob.arrayBuffer());
  let text = '';
  // Piece by piece: a call takes only so many arguments.
  for (let at = 0; at < bytes.length; at += 8192) text += String.fromCharCode(...bytes.subarray(at, at + 8192));
  return { base64: btoa(text), format: FORMATS[blob.type.split(';')[0] ?? ''] ?? 'm4a' };
}

export const deleteSoundFile = (uri: string): void => URL.revokeObjectURL(uri);
