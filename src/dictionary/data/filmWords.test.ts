/*
 * Looks up each word that the film subtitles write in small letters and lists those without a
 * Persian meaning.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { forgetFiles } from '@/platform/fakes/files';
import { lookupWordDetails } from './lookupWord';

const FILMS = 'backend/media/films';

afterAll(forgetFiles);

test('the shipped dictionary explains every word of the films but names', async () => {
  const words = readdirSync(FILMS).flatMap((film) => {
    const { cues }: { cues: { text: string }[] } = JSON.parse(readFileSync(`${FILMS}/${film}/subtitles.json`, 'utf8'));
    // Inner apostrophes and hyphens stay, so "don't" is one word, while a closing quote is left
    // off.
    return cues.flatMap((cue) => cue.text.match(/[a-z]+(?:['-][a-z]+)*/gi) ?? []);
  });
  // What is never written small is a name.
  const known = new Set(words.filter((word) => word === word.toLowerCase()));
  // Without this floor the test would pass when no words were read.
  expect(known.size).toBeGreaterThan(400);
  const unexplained = [];
  for (const word of known) if (!(await lookupWordDetails(word))?.faTranslation) unexplained.push(word);
  expect(unexplained).toEqual([]);
});
