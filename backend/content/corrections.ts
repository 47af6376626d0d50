import type { ActiveWordCheckNote } from '@/api/shapes/ai';
import { RULES } from './correctionRules';
import { OTHER_CLAUSE, PAST_WANTED, isPastForm, set, written, type Near } from './correctionWords';
import { SMALL_WORDS } from './smallWords';
import { respell } from './spelling';

// Mends the mistakes that Persian speakers make most, as far as single words and their neighbours show them. A rule
// that would ever touch a right sentence does more harm than good: the films' own lines are checked against all of them.

interface Correction {
  text: string;
  notes: ActiveWordCheckNote[];
}

const PAST_TIME =
  '(yesterday( morning| evening| afternoon)?|last (night|week|month|year|summer|winter)|((a few|[a-z0-9]+) )?(day|week|month|year|hour|minute)s? ago)';
const AFTER_PAST_TIME = new RegExp(`^${PAST_TIME}$`);
const BEFORE_PAST_TIME = new RegExp(`^(.*?)\\b${PAST_TIME}`);
/** "The film from last year" */
const OF_A_TIME = set('from of since than in about like for until before after as with at on');

/** Whether a verb belongs to a time that is over: "yesterday I go", "I go there last week". */
function isInPast(parts: string[], verbAt: number): boolean {
  const before = parts.slice(0, verbAt - 1).map(wordOf);
  if (AFTER_PAST_TIME.test(before.join(' '))) return true;
  const end = parts.findIndex((part, at) => at >= verbAt && endsPart(part));
  const after = parts.slice(verbAt + 1, end < 0 ? undefined : end + 1).map(wordOf);
  const [, text] = BEFORE_PAST_TIME.exec(after.join(' ')) ?? [];
  if (text === undefined) return false;
  const between = text.split(' ').filter(Boolean);
  return !between.some((word) => OTHER_CLAUSE.has(word) || isPastForm(word)) && !OF_A_TIME.has(between.at(-1) ?? '');
}

const ALL_RULES = [...RULES, ...SMALL_WORDS];
/** More would help nobody. */
const MOST_NOTES = 6;

export function correct(answer: string): Correction {
  const notes: ActiveWordCheckNote[] = [];
  const parts = answer.trim().split(/\s+/);
  // "Where we live, is it quiet?" begins with something else.
  const isAsked = /^[^,]*\?\W*$/.test(answer);
  for (const [at, part] of parts.entries()) {
    const right = /^[a-z]+\W*$/.test(part) ? respell(bare(part)) : null;
    if (!right) continue;
    notes.push({ from: bare(part), to: right, why_fa: `این‌جوری نوشته می‌شه: ${right}` });
    parts[at] = dressedLike(part, right);
  }
  for (let at = 0; at < parts.length; at += 1) {
    const near = neighboursOf(parts, at);
    // Who tells a story in the wrong time goes on like that: "yesterday I go out and I see him".
    const isPast = isInPast(parts, at) || (near(-2) === 'and' && notes.at(-1)?.why_fa === PAST_WANTED);
    const fix = first(ALL_RULES, (rule) => rule(near, isPast, isAsked));
    if (!fix) continue;
    const { from = 0, count = 1, to, why } = fix;
    const start = at + from;
    const replaced = parts.slice(start, start + count).join(' ');
    const text = dressedLike(replaced, to);
    if (text === replaced) continue;
    notes.push({ from: bare(replaced), to: bare(text), why_fa: why });
    const words = text.split(' ');
    parts.splice(start, count, ...words);
    // What stands there now may need more: "it depend to".
    at = notes.length < MOST_NOTES ? start - 1 : parts.length;
  }
  return { text: tidy(parts.join(' ')), notes };
}

function first<T, Found>(list: T[], find: (one: T) => Found | null): Found | null {
  for (const one of list) {
    const found = find(one);
    if (found) return found;
  }
  return null;
}

const wordOf = (part = '') =>
  part
    .toLowerCase()
    .replace(/[’‘`]/g, "'")
    .replace(/[^a-z0-9'-]/g, '');
const endsPart = (part = '') => /[.,!?;:…)"”]$/.test(part);

/** A comma or full stop is where a word's neighbourhood ends. */
const neighboursOf =
  (parts: string[], at: number): Near =>
  (distance) => {
    const [low, high] = distance < 0 ? [at + distance, at] : [at, at + distance];
    if (low < 0 || parts.slice(low, high).some(endsPart)) return '';
    const index = at + distance;
    // "She got an A"
    return index > 0 && /^A\W*$/.test(parts[index] ?? '') ? 'A' : wordOf(parts[index]);
  };

const bare = (text: string) => text.replace(/[.,!?;:…]+$/, '');

/** Keeps the capital and the punctuation of what it replaces. */
function dressedLike(old: string, text: string): string {
  const [, before = ''] = /^([^\w]*)/.exec(old) ?? [];
  const [, after = ''] = /([^\w]*)$/.exec(old) ?? [];
  const words = text.split(' ').map(written).join(' ');
  const isCapital = /^[^\w]*[A-Z]/.test(old);
  return before + (isCapital ? words.charAt(0).toUpperCase() + words.slice(1) : words) + after;
}

const NAMES =
  /\b(english|persian|farsi|iran|iranian|tehran|american|british|monday|tuesday|wednesday|thursday|friday|saturday|sunday)\b/g;

/** Capitals and full stops are put right without a word. */
function tidy(text: string): string {
  const named = text.replace(NAMES, (name) => name.charAt(0).toUpperCase() + name.slice(1));
  const capital = named.replace(/(^|\s)i(?=$|[\s',.!?])/g, '$1I').replace(/^[a-z]/, (letter) => letter.toUpperCase());
  if (!/[\w'’]$/.test(capital)) return capital;
  const isQuestion =
    /^((who|what|where|when|why|how) )?(do|does|did|is|are|was|were|can|could|will|would|should) (i|you|he|she|it|we|they|the|my|your|this|that)\b/i;
  return `${capital}${isQuestion.test(capital) ? '?' : '.'}`;
}
