/*
 * Puts the shipped dictionary into the browser's storage and opens dictionary files for reading,
 * both through the database worker. A URI with a stored name is found in that storage; for another
 * one the bytes come from `heldFiles`.
 */
import shippedDictionary from '@assets/db/words_en_fa.db';
import { Asset } from 'expo-asset';
import { callDatabaseWorker, connectionTo } from './database.web';
import type { Db } from './databaseTypes';
import { heldFiles, noteStoredSize, storedDatabaseName } from './pageFiles';

export async function importDatabaseIfMissing(uri: string): Promise<void> {
  const name = storedDatabaseName(uri);
  if (!name || (await callDatabaseWorker<boolean>('has', { name }))) return;
  const response = await fetch(Asset.fromModule(shippedDictionary).uri);
  if (!response.ok) throw new Error(`The dictionary could not be loaded (${response.status})`);
  const bytes = new Uint8Array(await response.arrayBuffer());
  await callDatabaseWorker('importFile', { name, bytes });
  // Noted only once the import has succeeded, so a failed one leaves no size behind.
  noteStoredSize(name, bytes.length);
}

export async function openDictionaryFile(folder: string, name: string): Promise<Db> {
  const uri = folder + name;
  if (!storedDatabaseName(uri)) {
    // With no stored name to go by, the whole URI names the connection in the worker.
    await callDatabaseWorker('openForReading', { name: uri, bytes: heldFiles.get(uri) });
    return connectionTo(uri);
  }
  if (!(await callDatabaseWorker<boolean>('has', { name }))) {
    noteStoredSize(name, null);
    throw new Error(`The SQLite file ${name} is gone from the browser's storage`);
  }
  await callDatabaseWorker('openForReading', { name });
  return connectionTo(name);
}
