import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Video } from './catalog';

/** A spoken line with the phrases in it that are worth learning. */
export interface Cue {
  startMs: number;
  endMs: number;
  text: string;
  textFa: string;
  phrases: Phrase[];
}

export interface Phrase {
  phrase: string;
  meaning: string;
  meaningFa: string;
  example: string;
  level: string;
  type: 'TARGET_VOCAB' | 'COLLOCATION' | 'PHRASAL_VERB' | 'IDIOM';
}

interface CueFile {
  cues: (Omit<Cue, 'phrases'> & {
    collocations: (Omit<Phrase, 'example'> & { explanation: string })[];
    idioms: { term: string; meaning_en: string; meaning_fa: string; example: string; level: string }[];
  })[];
}

const read = new Map<string, Cue[]>();

/** The lines of a video; none for one without subtitles. */
export function cuesOf({ subtitles }: Video): Cue[] {
  if (!subtitles) return [];
  let cues = read.get(subtitles.cues);
  if (!cues) {
    const file = join(import.meta.dirname, '..', 'media', subtitles.cues);
    cues = (JSON.parse(readFileSync(file, 'utf8')) as CueFile).cues.map(({ collocations, idioms, ...cue }) => ({
      ...cue,
      phrases: [
        ...collocations.map(({ explanation, ...phrase }) => ({ ...phrase, example: explanation })),
        ...idioms.map(
          ({ term, meaning_en, meaning_fa, example, level }): Phrase => ({
            phrase: term,
            meaning: meaning_en,
            meaningFa: meaning_fa,
            example,
            level,
            type: 'IDIOM',
          }),
        ),
      ],
    }));
    read.set(subtitles.cues, cues);
  }
  return cues;
}
