/**
 * Describes a word's entry in each dictionary and joins the two into one record. The
 * English–English entry is preferred for the headword, part of speech and phonetic, and the
 * Persian one fills the gaps. The source entries stay attached, so a reader can still tell which
 * dictionary answered.
 */
export interface EnFaEntry {
  enWord: string;
  faTranslation: string;
  pos: string | null;
  phonetic: string | null;
  definition: null;
}

export interface EnEnEntry {
  enWord: string;
  pos: string | null;
  phonetic: string | null;
  enDefinition: string;
  /** One or more sentences, each on its line. */
  example: string | null;
}

/** What both dictionaries know of a word. */
export interface WordDetails {
  word: string;
  pos: string | null;
  phonetic: string | null;
  definition: string | null;
  example: string | null;
  faTranslation: string | null;
  enEn?: EnEnEntry;
  enFa?: EnFaEntry;
}

export function mergeWordDetails(
  normalized: string,
  enEn: EnEnEntry | null,
  enFa: EnFaEntry | null,
): WordDetails | null {
  // Null means that neither dictionary has the word; a record has at least one entry behind it.
  if (!enEn && !enFa) return null;
  return {
    word: enEn?.enWord ?? enFa?.enWord ?? normalized,
    pos: enEn?.pos ?? enFa?.pos ?? null,
    phonetic: enEn?.phonetic ?? enFa?.phonetic ?? null,
    definition: enEn?.enDefinition ?? null,
    example: enEn?.example ?? null,
    faTranslation: enFa?.faTranslation ?? null,
    ...(enEn && { enEn }),
    ...(enFa && { enFa }),
  };
}
