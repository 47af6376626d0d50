import { File } from 'expo-file-system';

export interface SoundFile {
  base64: string;
  /** The kind of file, such as "m4a". */
  format: string;
}

const FORMATS = ['aac', 'wav', 'mp3', 'ogg', 'webm'];

/** A recording as it is sent. */
export async function readSoundFile(uri: string): Promise<SoundFile> {
  const ending = uri.split('?')[0]?.split('.').at(-1)?.toLowerCase() ?? '';
  return { base64: await new File(uri).base64(), format: FORMATS.includes(ending) ? ending : 'm4a' };
}

export function deleteSoundFile(uri: string): void {
  new File(uri).delete();
}
