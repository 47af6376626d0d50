import { existsSync } from 'node:fs';
import Database from 'better-sqlite3';
import { normalizeWordKey } from '@/core/text/wordKey';
import { toWordCandidates } from '@/dictionary/model/wordCandidates';
import { readWordList } from '../../scripts/dictionary/wordList';

interface DictionaryEntry {
  word: string;
  /** "verb", "noun" …, the usual one first. */
  kinds: string[];
  /** Persian meanings, the usual one first. */
  meanings: string[];
  /** Of which word this is a form, in Persian: «گذشته‌ی go». */
  formNote?: string;
  /** That word: "go". */
  base?: string;
}

let entries: Map<string, DictionaryEntry> | undefined;

/** The entry of a word or phrase, or of the word from which it is made. */
export function lookUp(text: string): DictionaryEntry | undefined {
  entries ??= readDictionary();
  for (const candidate of toWordCandidates(normalizeWordKey(text))) {
    const entry = entries.get(candidate);
    if (entry) return entry;
  }
  return undefined;
}

/** A word and whatever it may be a form of: "dropped" gives "dropped", "drop" and more. */
function baseForms(word: string): Set<string> {
  const key = normalizeWordKey(word);
  const base = lookUp(key)?.base;
  return new Set([...toWordCandidates(key), ...(base ? [base] : [])]);
}

export function isFormOf(word: string, other: string): boolean {
  const forms = baseForms(word);
  return [...baseForms(other)].some((form) => forms.has(form));
}

/** By their plain forms: "went" under "go", "children" under "child". */
let irregular: { past: Map<string, string>; plural: Map<string, string> } | undefined;

function irregularForms() {
  if (irregular) return irregular;
  irregular = { past: new Map(), plural: new Map() };
  entries ??= readDictionary();
  for (const { word, formNote, base } of entries.values()) {
    const forms = formNote?.startsWith('گذشته')
      ? irregular.past
      : formNote?.startsWith('جمع')
        ? irregular.plural
        : null;
    if (base && !forms?.has(base)) forms?.set(base, word);
  }
  return irregular;
}

export function pastOf(verb: string): string {
  const known = irregularForms().past.get(verb);
  if (known) return known;
  if (verb.endsWith('e')) return `${verb}d`;
  if (/[^aeiou]y$/.test(verb)) return `${verb.slice(0, -1)}ied`;
  return /^[^aeiou]*[aeiou][bdgmnprt]$/.test(verb) ? `${verb + verb.slice(-1)}ed` : `${verb}ed`;
}

export function pluralOf(noun: string): string {
  const known = irregularForms().plural.get(noun);
  if (known) return known;
  if (/[^aeiou]y$/.test(noun)) return `${noun.slice(0, -1)}ies`;
  return /(s|x|z|ch|sh)$/.test(noun) ? `${noun}es` : `${noun}s`;
}

function readDictionary(): Map<string, DictionaryEntry> {
  return new Map(
    readWordList().map(({ headword, pos, persian }) => {
      const meanings = persian
        .replace(/\([^)]*\)/g, '')
        .split(/[،؛]/)
        .map((meaning) => meaning.trim())
        .filter(Boolean);
      const [, formNote, base] = /\(((?:از|گذشته‌ی|جمع|اسم مفعول|شکل سوم|صفت \S+) ([a-z'-]+))\)/.exec(persian) ?? [];
      return [normalizeWordKey(headword), { word: headword, kinds: pos.split(', '), meanings, formNote, base }];
    }),
  );
}

const ENGLISH = 'backend/media/words_en_en.db';
let english: Database.Database | null | undefined;

/** The first English definition of a word; null without one, or before the dictionary has been built. */
export function englishDefinition(word: string): string | null {
  if (english === undefined) {
    english = existsSync(ENGLISH) ? new Database(ENGLISH, { readonly: true }) : null;
  }
  const text = english?.prepare('select definition from dictionary where word = ? order by id').pluck().get(word);
  if (typeof text !== 'string') return null;
  // "past form of “go”:" stands over the definitions of "go".
  const definition = text.split('\n').find((line) => !line.endsWith(':'));
  return definition?.replace(/^1\. /, '') ?? null;
}
