import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

const films = join(import.meta.dirname, '../../backend/media/films');

/** The words of the films' subtitles as they stand there, punctuation included, repeated up to `count`. */
export function subtitleWords(count: number): string[] {
  const words = readdirSync(films).flatMap((film) =>
    readFileSync(join(films, film, 'subtitles.vtt'), 'utf8')
      .split('\n')
      .filter((line) => line && !line.includes('-->') && !/^(WEBVTT|\d+)$/.test(line))
      .flatMap((line) => line.split(' ')),
  );
  return Array.from({ length: count }, (_, index) => words[index % words.length] ?? '');
}
