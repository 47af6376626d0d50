/** The columns of both dictionaries' tables, as statements name them and as rows hold them. */
export const EN_FA_COLUMNS = 'en_word, pos, phonetic, fa_translation';
export const EN_EN_COLUMNS = 'word, pos, phonetic, definition, example';

export interface EnFaRow {
  en_word: string | null;
  pos: string | null;
  phonetic: string | null;
  fa_translation: string | null;
}

export interface EnEnRow {
  word: string | null;
  pos: string | null;
  phonetic: string | null;
  definition: string | null;
  example: string | null;
}
