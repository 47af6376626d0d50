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
  /** As a dictionary has it: "get up". */
  phrase: string;
  /** As the line has it: "got up". The app finds the phrase in the line by this one. */
  said: string;
  meaning: string;
  meaningFa: string;
  example: string;
  level: string;
  type: 'TARGET_VOCAB' | 'COLLOCATION' | 'PHRASAL_VERB' | 'IDIOM';
}

/** `base` is there where a phrase is said in another form than the dictionary's. */
interface CueFile {
  cues: (Omit<Cue, 'phrases'> & {
    collocations: (Omit<Phrase, 'said' | 'example'> & { base?: string; explanation: string })[];
    idioms: { term: string; base?: string; meaning_en: string; meaning_fa: string; example: string; level: string }[];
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
        ...collocations.map(({ phrase, base = phrase, explanation, ...rest }) => ({
          ...rest,
          phrase: base,
          said: phrase,
          example: explanation,
        })),
        ...idioms.map(
          ({ term, base = term, meaning_en, meaning_fa, example, level }): Phrase => ({
            phrase: base,
            said: term,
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
