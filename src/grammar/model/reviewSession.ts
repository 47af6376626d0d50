import type { GrammarConceptDetail, GrammarConceptExample, GrammarQuizItem } from '@/api/shapes/grammar';
import { usableDistractors } from './quizCards';
import type { SmartGrammarRow } from './schedule';

// A review takes every due concept once. One that was missed comes back at the end, with another question and without
// any effect on its schedule.

export interface SmartGrammarReviewEntry {
  row: SmartGrammarRow;
  /** Comes back after a wrong answer. */
  retry: boolean;
}

export interface ReviewSession {
  entries: SmartGrammarReviewEntry[];
  /** Of the current entry. */
  index: number;
  /** First answers, and how many of them were right and wrong. */
  answered: number;
  correct: number;
  wrong: number;
  /** Answers to concepts that came back. */
  retries: number;
}

export const startSession = (rows: SmartGrammarRow[]): ReviewSession => ({
  entries: rows.map((row) => ({ row, retry: false })),
  index: 0,
  answered: 0,
  correct: 0,
  wrong: 0,
  retries: 0,
});

export const isSessionDone = ({ entries, index }: ReviewSession): boolean =>
  entries.length > 0 && index >= entries.length;

export const advance = (session: ReviewSession): ReviewSession => ({ ...session, index: session.index + 1 });

/** Counts the answer to the current entry. A missed concept comes back once, whatever becomes of it then. */
export function countAnswer(session: ReviewSession, isCorrect: boolean): ReviewSession {
  const entry = session.entries[session.index];
  if (!entry) return session;
  const { row } = entry;
  const counted = entry.retry
    ? { ...session, retries: session.retries + 1 }
    : {
        ...session,
        answered: session.answered + 1,
        correct: session.correct + (isCorrect ? 1 : 0),
        wrong: session.wrong + (isCorrect ? 0 : 1),
      };
  const hasComeBack = session.entries.some((other) => other.retry && other.row.concept_key === row.concept_key);
  if (isCorrect || hasComeBack) return counted;
  return { ...counted, entries: [...session.entries, { row, retry: true }] };
}

/** Any of the items by chance; `chance` is from 0 to 1, without 1. */
export const pickRandomQuizItem = (items: GrammarQuizItem[], chance: number): GrammarQuizItem | null =>
  items[Math.floor(chance * items.length)] ?? null;

/** The answer among all wrong options, in any order. */
export function shuffleOptions(item: GrammarQuizItem, random = Math.random): string[] {
  const options = [item.answer_en, ...usableDistractors(item)];
  const shuffled: string[] = [];
  while (options.length > 0) shuffled.push(...options.splice(Math.floor(random() * options.length), 1));
  return shuffled;
}

export type SceneExample = Pick<
  GrammarConceptExample,
  'video_id' | 'example_sentence' | 'highlight_en' | 'subtitle_timestamp'
>;

/** The film line that comes first in its film. */
export function pickSceneExample(examples: GrammarConceptExample[] | null | undefined): SceneExample | null {
  const [first] = [...(examples ?? [])].sort((one, other) => one.subtitle_timestamp - other.subtitle_timestamp);
  if (!first) return null;
  const { video_id, example_sentence, highlight_en, subtitle_timestamp } = first;
  return { video_id, example_sentence, highlight_en, subtitle_timestamp };
}

export const conceptTitleOf = (concept: GrammarConceptDetail | undefined, conceptKey: string): string =>
  concept?.title_fa ?? concept?.title ?? conceptKey;
