/*
 * Explains a selection by trying the widest reading first and taking the first that gives a
 * result: the whole line, a phrase, a dictionary entry, one word with small words around it, and
 * at last word by word, which cannot come back empty. The line's text leads to its cue, which
 * supplies phrases and translations; without a cue the dictionary and the phrases of all films
 * still work. `explain` then adds the Persian of the whole line and a grammar note to whichever
 * result was found.
 */
import type { AiExplainResult } from '@/api/shapes/ai';
import { normalizeWordKey } from '@/core/text/wordKey';
import { videos } from './catalog';
import { type Cue, cuesOf, type Phrase } from './cues';
import { englishDefinition, isFormOf, lookUp } from './dictionary';
import { concepts } from './grammar';
import { saysPhrase, wordsOf } from './phrases';

// A stand-in for a language model: what it says comes from the films' own phrases, from the dictionary
// and from the grammar course.

const TYPES: Record<Phrase['type'], AiExplainResult['type']> = {
  IDIOM: 'idiom',
  PHRASAL_VERB: 'phrasal_verb',
  COLLOCATION: 'vocabulary',
  TARGET_VOCAB: 'vocabulary',
};

/** Words that need no explanation beside others. */
const SMALL_WORDS = new Set(
  'a an the of to in on at and it i you he she we they am is are was were be been have has had do does did will'.split(
    ' ',
  ),
);
/** A selection that is much longer than a phrase means something else. */
const MOST_WORDS_AROUND = 2;
const MOST_OTHER_MEANINGS = 4;

/** What a selected word, phrase or line means in its line; null for a selection without a word. */
export function explain(selection: string, line: string): AiExplainResult | null {
  // The steps below compare these words with normalised text, while the raw selection is kept for
  // `explainPieces`, which needs its capital.
  const words = wordsOf(selection);
  if (words.length === 0) return null;
  const cue = findCue(line);
  const telling = words.filter((word) => !SMALL_WORDS.has(word));
  // The order matters: a short line that contains a phrase would otherwise be explained as that
  // phrase alone. For the last step small words are dropped when two or more others remain, or
  // when the only other one is not in the dictionary. A selection of nothing but small words keeps
  // them all.
  const explained =
    explainLine(words, cue) ??
    explainPhrase(words, cue) ??
    explainWord(words, cue) ??
    explainWithSmallWords(words, telling, cue) ??
    explainPieces(selection, telling.length < 2 && telling.every(lookUp) ? words : telling);
  const lineFa = cue && !isWholeLine(words, cue) ? ` کل جمله: «${cue.textFa}»` : '';
  // The note from the dictionary comes before the one from the course. With neither, the text is
  // empty and the key is left out of the result.
  const notes = [explained.grammar_notes, cue && grammarNote(words, cue)].filter(Boolean).join(' ');
  return {
    ...explained,
    explanation_fa: explained.explanation_fa + lineFa,
    ...(notes && { grammar_notes: notes }),
  };
}

function explainLine(words: string[], cue: Cue | undefined): AiExplainResult | null {
  // A line of one word goes on to the later steps, which can say more about the word itself.
  if (!cue || !isWholeLine(words, cue) || words.length === 1) return null;
  const phrases = cue.phrases.map(({ phrase, meaningFa }) => `«${phrase}» یعنی ${meaningFa}.`);
  const phrasesEn = cue.phrases.map(({ phrase, meaning }) => `“${phrase}”: ${meaning}.`);
  return {
    type: 'grammar_point',
    translation: cue.textFa,
    explanation_fa: ['این معنیِ کل جمله است.', ...phrases].join(' '),
    explanation_en: ['This is the whole line.', ...phrasesEn].join(' '),
  };
}

function explainPhrase(words: string[], cue: Cue | undefined): AiExplainResult | null {
  // The phrases of this line come first, and here even one word or a piece of a phrase will do.
  // Elsewhere the phrase must have a space in it and be matched as a phrase, not as a piece.
  const here = cue?.phrases.find((phrase) => isPhrase(words, phrase) || isPartOf(words, phrase));
  // A single word may mean something else in another film.
  const phrase = here ?? allPhrases().find((one) => one.phrase.includes(' ') && isPhrase(words, one));
  if (!phrase) return null;
  // Drops the dictionary meanings that the phrase's own translation already contains.
  const others = (lookUp(phrase.phrase)?.meanings ?? []).filter((meaning) => !phrase.meaningFa.includes(meaning));
  return {
    type: TYPES[phrase.type],
    translation: phrase.meaningFa,
    explanation_fa: `«${phrase.phrase}»${here ? ' اینجا' : ''} یعنی ${phrase.meaningFa}.${otherMeanings(others)}`,
    explanation_en: `“${phrase.phrase}” means ${phrase.meaning}.`,
    example: phrase.example,
  };
}

function explainWord(words: string[], cue: Cue | undefined): AiExplainResult | null {
  const text = words.join(' ');
  const entry = lookUp(text);
  const [meaning, ...others] = entry?.meanings ?? [];
  if (!entry || !meaning) return null;
  // A form such as “went” may have no definition of its own, so the word it comes from is tried
  // next.
  const definition = englishDefinition(entry.word) ?? englishDefinition(entry.base ?? text);
  // Compares forms, not spellings, since phrases are kept as a dictionary has them: a selected
  // “went” can belong to a phrase with “go”. All selected words must find a partner in the same
  // phrase.
  const around = cue?.phrases.find(({ phrase }) =>
    words.every((word) => wordsOf(phrase).some((one) => isFormOf(word, one))),
  );
  const notes = [
    entry.formNote && `«${text}» ${entry.formNote} است.`,
    around && `اینجا بخشی از «${around.phrase}» است: ${around.meaningFa}.`,
  ];
  return {
    type: 'vocabulary',
    translation: meaning,
    explanation_fa: `«${text}» یعنی ${meaning}.${otherMeanings(others)}`,
    explanation_en: definition ? `“${text}”: ${definition}.` : `“${text}” is a ${entry.kinds[0] ?? 'word'}.`,
    ...(notes.some(Boolean) && { grammar_notes: notes.filter(Boolean).join(' ') }),
  };
}

/** "Was an accident" is more than an accident. */
function explainWithSmallWords(words: string[], telling: string[], cue: Cue | undefined): AiExplainResult | null {
  const explained = telling.length === 1 ? explainWord(telling, cue) : null;
  // "Was dropped" would need another form of its verb.
  if (!explained || lookUp(telling.join())?.kinds[0] === 'verb') return null;
  // Only small words are moved as verbs; the telling word was already ruled out as one above.
  const isVerb = (word: string) => !telling.includes(word) && lookUp(word)?.kinds[0] === 'verb';
  // In Persian the verb stands last, and "the" is not said.
  const inPersianOrder = [...words.filter((word) => word !== 'the' && !isVerb(word)), ...words.filter(isVerb)];
  // A word without a meaning stays in English, so nothing drops out of the translation.
  const translation = inPersianOrder.map((word) => lookUp(word)?.meanings[0] ?? word).join(' ');
  return {
    ...explained,
    translation,
    explanation_fa: `«${words.join(' ')}» یعنی ${translation}. ${explained.explanation_fa}`,
  };
}

/** Word by word, for what neither the films nor the dictionary have as a whole. */
function explainPieces(selection: string, words: string[]): AiExplainResult {
  // Words without a meaning are left out; the fallback below is for when none has one.
  const pieces = words.flatMap((word) => {
    const meaning = lookUp(word)?.meanings[0];
    return meaning ? [{ word, meaning }] : [];
  });
  if (pieces.length === 0) {
    const isName = /^[A-Z]/.test(selection.trim());
    return {
      type: 'vocabulary',
      translation: selection.trim(),
      explanation_fa: isName ? 'این یک اسم خاص است و ترجمه نمی‌شود.' : 'این کلمه را در واژه‌نامه پیدا نکردم.',
      explanation_en: isName ? 'This is a name.' : 'The dictionary does not have this word.',
    };
  }
  return {
    type: 'vocabulary',
    translation: pieces.map(({ meaning }) => meaning).join(' + '),
    explanation_fa: `کلمه به کلمه: ${pieces.map(({ word, meaning }) => `«${word}» یعنی ${meaning}`).join('؛ ')}.`,
    explanation_en: `Word by word: ${pieces.map(({ word }) => `“${word}” (${englishDefinition(word) ?? 'see the Persian'})`).join('; ')}.`,
  };
}

/** The grammar that a line shows, when the selected words carry it. */
function grammarNote(words: string[], cue: Cue): string | undefined {
  for (const concept of concepts().values()) {
    // Compared by text and not by film, because the course ties a line to the first film that has
    // it.
    const line = concept.lines.find((one) => one.cue.text === cue.text);
    // One shared word is enough; if there is none, the search goes on with the next concept.
    if (line && wordsOf(line.highlight).some((word) => words.includes(word))) {
      return `${concept.titleFa}: ${line.noteFa}`;
    }
  }
  return undefined;
}

/**
 * Up to two extra words are allowed: a phrase of two words can be found in a selection of four,
 * not of five.
 */
const isPhrase = (words: string[], { phrase }: Phrase) =>
  words.length <= wordsOf(phrase).length + MOST_WORDS_AROUND && saysPhrase(words, phrase);

/** "Blue moon" means nothing without its "once in a". */
const isPartOf = (words: string[], { said }: Phrase) =>
  words.length > 1 && ` ${normalizeWordKey(said)} `.includes(` ${words.join(' ')} `);

const isWholeLine = (words: string[], cue: Cue) => words.join(' ') === normalizeWordKey(cue.text);

/**
 * Begins with a space so that it can follow a sentence directly, and is empty when there is
 * nothing to add.
 */
const otherMeanings = (meanings: string[]) =>
  meanings.length > 0 ? ` معانی دیگر: ${meanings.slice(0, MOST_OTHER_MEANINGS).join('، ')}.` : '';

let cuesByText: Map<string, Cue> | undefined;

function findCue(line: string): Cue | undefined {
  // Built at the first call and kept. Where two lines have the same normalised text, the later one
  // stays.
  cuesByText ??= new Map(videos.flatMap(cuesOf).map((cue) => [normalizeWordKey(cue.text), cue]));
  return cuesByText.get(normalizeWordKey(line));
}

const allPhrases = () => videos.flatMap(cuesOf).flatMap(({ phrases }) => phrases);
