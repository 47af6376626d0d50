/*
 * Makes questions that bring a learner to use a word, and judges the answers by rules. `promptFor`
 * picks a situation and a question by the kind of word. `checkAnswer` corrects the answer first,
 * then asks `obstacleIn` whether it is a sentence with the word at all; only an answer that passes
 * is graded by its slips and gets feedback and perhaps a more natural wording. Nothing is kept
 * between calls, so the same input gives the same result as long as the dictionary and the rules
 * stay the same.
 */
import type {
  ActiveWordCheck,
  ActiveWordCheckNote,
  ActiveWordCheckRequest,
  ActiveWordPrompt,
  ActiveWordPromptsRequest,
} from '@/api/shapes/ai';
import { correct } from './corrections';
import { englishDefinition, lookUp } from './dictionary';
import { saysPhrase, wordsOf } from './phrases';
import { isKnownWord } from './spelling';

type Word = ActiveWordPromptsRequest['words'][number];

/**
 * A variant is taken modulo the length of a list, so a list may grow but must not be empty.
 */
const QUESTIONS: Record<'verb' | 'noun' | 'adjective' | 'phrase', ((word: string) => string)[]> = {
  verb: [
    (word) => `When did you last have to “${word}”, and why?`,
    (word) => `What comes to your mind when you hear “to ${word}”?`,
    (word) => `Can you tell me about somebody who had to “${word}”?`,
  ],
  noun: [
    (word) => `What comes to your mind when you hear the word “${word}”?`,
    (word) => `Where did you last see or hear something about “${word}”?`,
    (word) => `What would you tell a child about the word “${word}”?`,
  ],
  adjective: [
    (word) => `Who do you know that you would call “${word}”?`,
    (word) => `What was the last thing that seemed “${word}” to you?`,
    (word) => `What would you never call “${word}”, and why?`,
  ],
  phrase: [
    (word) => `When would you say “${word}” to a friend?`,
    (word) => `What happened to you that “${word}” would describe?`,
    (word) => `Can you tell me a very short story with “${word}” in it?`,
  ],
};

/** A longer line would hide the question. */
const LONGEST_QUOTE = 40;

/** Each leads to the question, which follows it. */
const SITUATIONS: ((word: Word) => string)[] = [
  ({ meaning_fa, context_en }) =>
    context_en && context_en.length <= LONGEST_QUOTE
      ? `توی فیلم شنیدی: \u2066“${context_en}”\u2069 حالا دوستت از زندگی خودت می‌پرسه:`
      : `با دوستت توی کافه‌ای و حرف می‌رسه به ${about(meaning_fa)}. ازت می‌پرسه:`,
  ({ meaning_fa }) => `سر ناهار، همکار تازه‌ت حرف رو می‌کشونه به ${about(meaning_fa)} و می‌پرسه:`,
  ({ meaning_fa }) => `داری یه خاطره تعریف می‌کنی که به ${about(meaning_fa)} ربط داره. یکی وسطش می‌پرسه:`,
];

/** The usual meaning is enough. */
const about = (meaning = '') => {
  // Cuts at the first comma, semicolon or line break, Persian or Latin: "a، b; c" gives «a». With
  // nothing left, the text says "this very word" instead.
  const [main = ''] = meaning.split(/[،؛,;\n]/);
  return main.trim() ? `«${main.trim()}»` : 'همین کلمه';
};

/**
 * The variant turns both lists: 4 gives the second situation and the second question, and 3 gives
 * the same as 0. A negative one finds no entry and leaves both texts empty. The word itself is
 * returned unchanged; only the question may add "something" to it.
 */
export const promptFor = (word: Word, variant: number): ActiveWordPrompt => {
  const questions = QUESTIONS[kindOf(word.word)];
  return {
    word: word.word,
    situation_fa: SITUATIONS[variant % SITUATIONS.length]?.(word) ?? '',
    question_en: questions[variant % questions.length]?.(withObject(word.word)) ?? '',
  };
};

/**
 * The first kind in the dictionary decides. Without a fitting one, a space makes it a phrase, and
 * a single word is asked about like a noun.
 */
function kindOf(word: string): keyof typeof QUESTIONS {
  const kind = lookUp(word)?.kinds[0];
  if (kind === 'verb' || kind === 'noun' || kind === 'adjective') return kind;
  return word.includes(' ') ? 'phrase' : 'noun';
}

/** "Why do people run out of?" wants something to run out of. */
const withObject = (word: string) => (/ (of|for|to|with|after|into)$/.test(word) ? `${word} something` : word);

const SHORTEST_SENTENCE = 3;
/** A share of unknown words with which a text can hardly be English. */
const MOST_UNKNOWN = 0.4;
/** A long sentence may have a slip in it and still be a good one. */
const WORDS_PER_SLIP = 4;

/** Judges an answer by whether it uses the word in a sentence, and by the commonest mistakes. */
export function checkAnswer({ word, answer, prompt = '', extra_words = [] }: ActiveWordCheckRequest): ActiveWordCheck {
  // The words of the answer as written. The corrected ones are in `right`, and most checks use
  // those, so that a slip does not hide a good sentence.
  const words = wordsOf(answer);
  const { text, notes } = correct(answer);
  const right = wordsOf(text);
  // Either version will do: a correction may bring the word to light, or may change the form in
  // which the learner had it.
  const isUsed = (one: string) => saysPhrase(words, one) || saysPhrase(right, one);
  const usedWord = isUsed(word);
  const missing = extra_words.filter((extra) => !isUsed(extra));
  const obstacle = obstacleIn(answer, right, { word, usedWord, prompt });
  // Notes and corrections are held back here, so that the learner deals with one thing at a time.
  if (obstacle) {
    return { ...obstacle, used_word: usedWord, corrected_en: null, natural_en: '', notes: [] };
  }
  // Only a simple sentence is contracted. If nothing changes, `natural_en` stays empty and does
  // not repeat the text.
  const natural = isSimple(text) ? contract(text) : text;
  const verdict = verdictOf(notes.length, words.length, missing.length);
  return {
    verdict,
    used_word: true,
    corrected_en: notes.length > 0 ? text : null,
    natural_en: natural === text ? '' : natural,
    feedback_fa: feedbackOn({ word, verdict, notes, missing }),
    notes,
  };
}

/** What keeps an answer from being a sentence with the word in it. */
function obstacleIn(
  answer: string,
  words: string[],
  { word, usedWord, prompt }: { word: string; usedWord: boolean; prompt: string },
): Pick<ActiveWordCheck, 'verdict' | 'feedback_fa'> | null {
  // An answer without a single Latin letter is taken to be in the learner's own language. This
  // goes first, because the next check would only say that the word is absent.
  if (!/[a-z]/i.test(answer)) {
    return { verdict: 'retry', feedback_fa: `فکرت خوبه! حالا همین رو به انگلیسی بگو، با «${word}».` };
  }
  if (!usedWord) return { verdict: 'retry', feedback_fa: `«${word}» توی جمله‌ت نبود. یه بار دیگه، این دفعه با خودش.` };
  // Compared as words, so other spacing does not make the question an answer.
  if (words.join(' ') === wordsOf(prompt).join(' ')) {
    return { verdict: 'almost', feedback_fa: 'این خودِ سؤال بود؛ حالا جواب خودت رو بگو.' };
  }
  // "Be polite!"
  const shortest = lookUp(words[0] ?? '')?.kinds[0] === 'verb' ? 2 : SHORTEST_SENTENCE;
  // There must be at least one word beside the phrase: "run out of" needs four, a single word
  // three. A verb at the start lowers three to two for a single word.
  const isShort = words.length < Math.max(shortest, wordsOf(word).length + 1);
  if (isShort || !words.some(mayBeVerb)) {
    return { verdict: 'almost', feedback_fa: `«${word}» رو آوردی؛ حالا یه جمله‌ی کامل باهاش بساز.` };
  }
  // A word that stands in the answer with a capital may be a name and does not count as unknown.
  const unknown = words.filter((one) => !lookUp(one) && !englishDefinition(one) && !answer.includes(capitalized(one)));
  // More than the share is needed: of five words two may be unknown, three are too many.
  if (unknown.length > words.length * MOST_UNKNOWN) {
    return { verdict: 'almost', feedback_fa: 'بعضی از کلمه‌ها رو نشناختم. املاشون رو یه نگاه بکن.' };
  }
  return null;
}

const capitalized = (word: string) => word.charAt(0).toUpperCase() + word.slice(1);
/**
 * A contraction such as "it's" holds its verb in the ending and passes without the dictionary.
 */
const mayBeVerb = (word: string) => /'(s|m|re|ve|ll|d)$/.test(word) || Boolean(lookUp(word)?.kinds.includes('verb'));

/**
 * One slip is allowed below eight words, two from eight, three from twelve; one more gives
 * "almost". Extra words left out cost "great" but nothing more.
 */
function verdictOf(slips: number, words: number, missing: number): ActiveWordCheck['verdict'] {
  if (slips > Math.max(1, Math.floor(words / WORDS_PER_SLIP))) return 'almost';
  return slips > 0 || missing > 0 ? 'good' : 'great';
}

interface Judged {
  word: string;
  verdict: ActiveWordCheck['verdict'];
  notes: ActiveWordCheckNote[];
  missing: string[];
}

/**
 * The first note is split off to tell one slip from several, which changes the wording.
 */
function feedbackOn({ word, verdict, notes: [slip, ...others], missing }: Judged): string {
  // "good" is empty when only extra words were left out. "retry" is empty because such answers
  // have left with the feedback of their obstacle.
  const said = {
    great: `«${word}» رو به کار بردی و ایرادی ندیدم.`,
    good: slip ? `«${word}» رو به کار بردی. فقط ${others.length > 0 ? 'این چند تا رو' : 'این یکی رو'} نگاه کن.` : '',
    almost: `«${word}» سر جاشه. چند تا چیز کوچیک مونده؛ با این‌ها یه بار دیگه بگو.`,
    retry: '',
  }[verdict];
  if (missing.length === 0) return said;
  const extra = missing.map((one) => `«${one}»`).join(' و ');
  // The empty text is replaced by praise for the word, so that the hint about the others does not
  // stand alone.
  return `${said || `«${word}» رو خوب به کار بردی.`} دفعه‌ی بعد ${extra} رو هم بیار.`;
}

/** In a longer sentence something may be wrong that no rule has found: nobody would say it like that. */
const LONGEST_SIMPLE = 8;
const isSimple = (text: string) => {
  const words = wordsOf(text);
  const isDoing = /\b(am|is|are) (an?|the|my|not|very|so|too|\w+ing)\b/i.test(text);
  return words.length <= LONGEST_SIMPLE && words.every(isKnownWord) && (isDoing || /\bnot\b/i.test(text));
};

/** As it is said, not as it is written. */
const contract = (text: string) =>
  text
    .replace(/\b(I) am\b/g, "$1'm")
    .replace(/\b(he|she|it|that) is\b(?=\s)/gi, "$1's")
    .replace(/\b(you|we|they) are\b(?=\s)/gi, "$1're")
    .replace(/\b(do|does|did|is|are|was|were|could|would|should) not\b/gi, "$1n't")
    .replace(/\bcannot\b/g, "can't");
