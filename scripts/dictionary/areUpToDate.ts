import { readdirSync, statSync } from 'node:fs';
import { ENGLISH_SENSES, WORD_LIST } from './wordList';

const sources = [
  WORD_LIST,
  ENGLISH_SENSES,
  'package-lock.json',
  'src/dictionary/model/exampleSentences.ts',
  'src/dictionary/model/wordCandidates.ts',
  ...readdirSync('scripts/dictionary').map((file) => `scripts/dictionary/${file}`),
];

/** Whether all these files exist and are newer than what the dictionaries are made from. */
export function areUpToDate(outputs: string[]): boolean {
  const changedAt = (path: string) => statSync(path, { throwIfNoEntry: false })?.mtimeMs ?? 0;
  return Math.min(...outputs.map(changedAt)) > Math.max(...sources.map(changedAt));
}
