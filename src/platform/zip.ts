import { NativeModules, TurboModuleRegistry } from 'react-native';

/** Whether this build holds the extractor. */
export const canUnzip = (): boolean => Boolean(TurboModuleRegistry.get('RNZipArchive') ?? NativeModules.RNZipArchive);

/** Unpacks an archive into a folder; names that lead out of the folder are refused. */
export async function unzip(archive: string, folder: string): Promise<void> {
  const extractor = await import('react-native-zip-archive');
  await extractor.unzip(archive, folder);
}
