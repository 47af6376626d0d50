/*
 * Merges rows of the two dictionaries into one list without repeated headwords, matched by their
 * trimmed, lower-cased form. Both maps keep insertion order and the first row of a headword wins,
 * so the order of the incoming rows decides the order of the result and which duplicate survives.
 */
import type { EnEnRow, EnFaRow } from './dictionaryRows';

export interface DictionarySuggestion {
  word: string;
  pos: string | null;
  phonetic: string | null;
  definition: string | null;
  /** As stored: it may hold several lines. */
  example: string | null;
  faTranslation: string | null;
}

/** One suggestion for each headword: English–English rows with their Persian meaning, then what only the other has. */
export function mergeSuggestions(enEnRows: EnEnRow[], enFaRows: EnFaRow[], limit: number): DictionarySuggestion[] {
  const persian = new Map<string, DictionarySuggestion>();
  for (const row of enFaRows) {
    const word = row.en_word?.trim();
    if (!word || persian.has(word.toLowerCase())) continue;
    persian.set(word.toLowerCase(), {
      word,
      pos: trimmed(row.pos),
      phonetic: trimmed(row.phonetic),
      definition: null,
      example: null,
      faTranslation: trimmed(row.fa_translation),
    });
  }

  const suggestions = new Map<string, DictionarySuggestion>();
  for (const row of enEnRows) {
    const word = row.word?.trim();
    const key = word?.toLowerCase();
    if (!word || !key || suggestions.has(key)) continue;
    const known = persian.get(key);
    // A null part of speech or phonetic is filled from the Persian row; definition and example
    // come from the English row alone.
    suggestions.set(key, {
      word,
      pos: trimmed(row.pos) ?? known?.pos ?? null,
      phonetic: trimmed(row.phonetic) ?? known?.phonetic ?? null,
      definition: trimmed(row.definition),
      example: trimmed(row.example),
      faTranslation: known?.faTranslation ?? null,
    });
  }
  const englishOnly = [...suggestions.values()].slice(0, limit);
  // With a limit of 3, English rows "run", "runner" and Persian rows "run", "rung" give "run",
  // "runner", "rung".
  const others = [...persian].filter(([key]) => !suggestions.has(key)).map(([, suggestion]) => suggestion);
  return [...englishOnly, ...others].slice(0, limit);
}

const trimmed = (value: string | null): string | null => value?.trim() ?? null;
