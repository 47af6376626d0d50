import { readFileSync } from 'node:fs';
import { join } from 'node:path';

const film = join(import.meta.dirname, '../../backend/media/films/a-cake-for-number-nine/subtitles.json');

/** A track in the backend's form with so many lines, made of a film's own ones, one after another. */
export function subtitleTrack(lines: number): string {
  const { cues } = JSON.parse(readFileSync(film, 'utf8'));
  const length = cues.at(-1).endMs;
  const repeated = Array.from({ length: lines }, (_, index) => {
    const cue = cues[index % cues.length];
    const offset = Math.floor(index / cues.length) * length;
    return { ...cue, id: index, startMs: cue.startMs + offset, endMs: cue.endMs + offset };
  });
  return JSON.stringify({ cues: repeated });
}
