import shippedDictionary from '@assets/db/words_en_fa.db';
import { Asset } from 'expo-asset';
import { callDatabaseWorker, connect } from './database.web';
import type { Db } from './databaseTypes';
import { heldFiles, noteStoredSize, storedDatabaseName } from './pageFiles';

export async function copyShippedDictionary(uri: string): Promise<void> {
  const name = storedDatabaseName(uri);
  if (!name || (await callDatabaseWorker<boolean>('has', { name }))) return;
  const response = await fetch(Asset.fromModule(shippedDictionary).uri);
  if (!response.ok) throw new Error(`The dictionary could not be loaded (${response.status})`);
  const bytes = new Uint8Array(await response.arrayBuffer());
  await callDatabaseWorker('importFile', { name, bytes });
  noteStoredSize(name, bytes.length);
}

export async function openDictionaryFile(folder: string, name: string): Promise<Db> {
  const uri = folder + name;
  if (!storedDatabaseName(uri)) return openHeldFile(uri, name);
  if (await callDatabaseWorker<boolean>('has', { name })) return connect(name);
  noteStoredSize(name, null);
  throw new Error(`The SQLite file ${name} is gone from the browser's storage`);
}

/** The worker reads only its own files: it gets a copy for as long as the connection is open. */
async function openHeldFile(uri: string, name: string): Promise<Db> {
  const copy = `unchecked-${name}`;
  await callDatabaseWorker('importFile', { name: copy, bytes: heldFiles.get(uri) });
  const db = await connect(copy);
  return { ...db, closeAsync: () => callDatabaseWorker('remove', { name: copy }) };
}
