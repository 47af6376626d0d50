import type { EnEnEntry, EnFaEntry, WordDetails } from '../model/wordDetails';
import { createPromiseLru } from './promiseLru';

/** `isWhole` is false for an answer built while one of the dictionaries could not be read: it is not kept. */
export interface DetailsAnswer {
  details: WordDetails | null;
  isWhole: boolean;
}

export const enFaLookups = createPromiseLru<EnFaEntry | null>(256);
export const enEnLookups = createPromiseLru<EnEnEntry | null>(256);
export const wordDetails = createPromiseLru<DetailsAnswer>(256, (answer) => answer.isWhole);
export const exampleLists = createPromiseLru<string[]>(64);

export function clearEnFaLookupCaches(): void {
  enFaLookups.clear();
  wordDetails.clear();
}

export function clearEnEnLookupCaches(): void {
  enEnLookups.clear();
  wordDetails.clear();
  exampleLists.clear();
}
