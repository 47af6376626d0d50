import type { GrammarConceptDetail, GrammarConceptExample, GrammarQuizItem } from '@/api/shapes/grammar';

// The questions about a concept: which one belongs to a film line, and in which order its options stand. Everything
// follows from the ids, so that a question looks the same on every device and at every visit.

const GAP = '___';
const MOST_DISTRACTORS = 3;
const MOST_FALLBACK_ITEMS = 3;
const LONGEST_NOTE_IN_GAP = 40;
const SHORTEST_PROMPT_PART = 4;
const FALLBACK_DISTRACTORS = ['are', 'was', 'were', 'have', 'has'];
const FALLBACK_EXPLANATION = 'پاسخ درست با ساختار گرامری این صحنه هم‌خوان است.';

/** Marks the questions that were made on the device. */
export const FALLBACK_DIFFICULTY = 'fallback';

/** A question as the lesson shows it. */
export interface QuizData {
  id: string;
  promptEn: string;
  answerEn: string;
  /** The answer among the wrong ones, in the order to show. */
  options: string[];
  distractorsEn: string[];
  explanationFa: string;
}

// The numbers stay below 2^53, so that plain arithmetic is exact. The bit operators would make them negative.
const UINT32 = 2 ** 32;

function hashString(text: string): number {
  let hash = 0;
  for (let index = 0; index < text.length; index++) hash = (hash * 31 + text.charCodeAt(index)) % UINT32;
  return hash;
}

export function seededShuffle<T>(list: readonly T[], seed: number): T[] {
  const shuffled = [...list];
  let state = seed || 1;
  for (let last = shuffled.length - 1; last > 0; last--) {
    state = (state * 1_664_525 + 1_013_904_223) % UINT32;
    const drawn = shuffled.splice(state % (last + 1), 1, ...shuffled.slice(last, last + 1));
    shuffled.splice(last, 1, ...drawn);
  }
  return shuffled;
}

export function mapQuizItemToQuizData(item: GrammarQuizItem): QuizData {
  const distractorsEn = usableDistractors(item).slice(0, MOST_DISTRACTORS);
  return {
    id: item.id,
    promptEn: item.prompt_en,
    answerEn: item.answer_en,
    options: seededShuffle([item.answer_en, ...distractorsEn], hashString(item.id)),
    distractorsEn,
    explanationFa: item.explanation_fa,
  };
}

export const usableDistractors = ({ distractors_en, answer_en }: GrammarQuizItem): string[] =>
  distractors_en.filter((text) => text.trim() !== '' && text !== answer_en);

/** The question written for a film example, or else the one that fits its sentence best. */
export const pickQuizForExampleId = (
  items: GrammarQuizItem[],
  exampleId: string,
  sentence: string,
  conceptKey: string,
): GrammarQuizItem | null =>
  items.find((item) => item.source_example_id === exampleId) ?? pickQuizForScene(items, sentence, conceptKey);

export function pickQuizForScene(items: GrammarQuizItem[], sentence: string, key: string): GrammarQuizItem | null {
  const wanted = normalizeSentence(sentence);
  const occurs = (text: string | undefined, shortest = 1) => {
    const part = (text ?? '').trim().toLowerCase();
    return part.length >= shortest && wanted.includes(part);
  };
  return (
    items.find((item) => normalizeSentence(fillPrompt(item)) === wanted) ??
    items.find((item) => occurs(item.answer_en)) ??
    items.find((item) => {
      const [before, after] = item.prompt_en.split(GAP);
      return occurs(before, SHORTEST_PROMPT_PART) || occurs(after, SHORTEST_PROMPT_PART);
    }) ??
    pickStableQuizItem(items, `${key}:${sentence}`)
  );
}

const normalizeSentence = (text: string) => text.trim().toLowerCase().replace(/\s+/g, ' ');

// Not `replaceAll`: in a replacement text "$" has a meaning of its own.
const fillPrompt = (item: GrammarQuizItem) => item.prompt_en.split(GAP).join(item.answer_en);

/** Always the same item for the same key. */
export const pickStableQuizItem = (items: GrammarQuizItem[], key: string): GrammarQuizItem | null =>
  items[hashString(key) % items.length] ?? null;

/** Up to three questions from the concept's shortest film lines, for a concept that the backend has none for. */
export function buildFallbackGrammarQuizItems(concept: GrammarConceptDetail | null | undefined): GrammarQuizItem[] {
  if (!concept) return [];
  return [...concept.examples]
    .sort((one, other) => one.example_sentence.length - other.example_sentence.length)
    .slice(0, MOST_FALLBACK_ITEMS)
    .map((example) => buildFallbackItem(concept, example));
}

function buildFallbackItem(concept: GrammarConceptDetail, example: GrammarConceptExample): GrammarQuizItem {
  const sentence = example.example_sentence.trim();
  const words = sentence.split(/\s+/).filter((word) => word !== '');
  const note = example.note_fa?.trim() ?? '';
  const isNoteShort = note !== '' && note.length <= LONGEST_NOTE_IN_GAP;
  const candidate = isNoteShort ? note : deriveHighlightText(sentence, words);
  const start = candidate === '' ? -1 : sentence.indexOf(candidate);

  let prompt = `${sentence} ${GAP}`;
  let answer: string | undefined;
  if (start >= 0) {
    prompt = sentence.slice(0, start) + GAP + sentence.slice(start + candidate.length);
    answer = candidate.split(/\s+/)[0];
  } else if (words.length >= 2) {
    prompt = [...words.slice(0, -2), GAP, ...words.slice(-1)].join(' ');
    answer = words.at(-2);
  }
  return {
    id: `fallback-${concept.concept_key}-${example.id}`,
    type: 'cloze',
    prompt_en: prompt,
    answer_en: answer ?? 'is',
    distractors_en: FALLBACK_DISTRACTORS.filter((text) => text !== answer).slice(0, MOST_DISTRACTORS),
    explanation_fa: concept.description_fa?.trim() || note || concept.structure_en?.trim() || FALLBACK_EXPLANATION,
    difficulty: FALLBACK_DIFFICULTY,
    source_example_id: example.id,
  };
}

const deriveHighlightText = (sentence: string, words: string[]) =>
  words.length >= 3 ? words.slice(-3).join(' ') : sentence;
