import { File } from 'expo-file-system';

/** A file on the device, as a picker names it. */
export interface FilePart {
  uri: string;
  name: string;
  type: string;
}

/** The file as a form takes it, under the given name and type. */
export async function openFilePart({ uri, name, type }: FilePart): Promise<Blob> {
  return Object.defineProperties(new File(uri), { name: { value: name }, type: { value: type } });
}
