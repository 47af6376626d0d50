import type { Video } from './catalog';
import { videos } from './catalog';
import { type Cue, cuesOf } from './cues';
import table from './grammar.json';
import { uuidFor } from './ids';

export interface Concept {
  /** From 1. */
  number: number;
  key: string;
  /** Position of its act in the course. */
  act: number;
  level: string;
  title: string;
  titleFa: string;
  descriptionEn: string;
  descriptionFa: string;
  /** Sentence patterns with " | " between them. */
  structure: string;
  examples: { en: string; fa: string }[];
  mistakes: { fa: string; wrong: string; correct: string }[];
  /** Lines of our films that show the concept. */
  lines: ConceptLine[];
}

export interface ConceptLine {
  id: string;
  video: Video;
  cue: Cue;
  /** The words that carry the concept; a question leaves them out and offers the wrong ones beside them. */
  highlight: string;
  wrong: string[];
  noteFa: string;
}

let made: Map<string, Concept> | undefined;

/** The course, in its order, by key. */
export function concepts(): Map<string, Concept> {
  made ??= new Map(
    table.map((entry, index) => [entry.key, { ...entry, number: index + 1, lines: entry.lines.map(findLine) }]),
  );
  return made;
}

/** What a video shows of each concept, for the concepts that it shows. */
export function grammarOf(video: Video): Concept[] {
  return [...concepts().values()]
    .map((concept) => ({ ...concept, lines: concept.lines.filter((line) => line.video.id === video.id) }))
    .filter(({ lines }) => lines.length > 0);
}

export const gapIn = (line: ConceptLine): string => line.cue.text.replace(line.highlight, '___');

/** Lines are written in the table as they are spoken, with the words that carry the concept in brackets. */
function findLine({ line, wrong, noteFa }: (typeof table)[number]['lines'][number]): ConceptLine {
  const text = line.replace(/[[\]]/g, '');
  for (const video of videos) {
    const cue = cuesOf(video).find((one) => one.text === text);
    const highlight = /\[(.*)\]/.exec(line)?.[1];
    if (cue && highlight) return { id: uuidFor(`grammar-${line}`), video, cue, highlight, wrong, noteFa };
  }
  throw new Error(`No film has the line "${text}"`);
}
