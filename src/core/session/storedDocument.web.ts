/*
 * Reads and writes a document directly under its one key.
 */
import { credentials } from './credentials';

export const readStored = (key: string): string | null => credentials.getItem(key);

export const writeStored = (key: string, text: string): void => credentials.setItem(key, text);
