/*
 * Holds the tables for a learner's cards and their grades, a writer that inserts cards, and the
 * arithmetic that moves a card between boxes. The writer turns one NewFlashcard into one row and
 * hands back the new id. The grading part works on plain numbers and dates and touches no
 * database, so its caller has to store the result. Both take their box numbers from BOXES, which
 * keeps fresh and graded cards on one scale.
 */
import { randomUUID } from 'node:crypto';
import type { Database } from 'better-sqlite3';
import { normalizeWordKey } from '@/core/text/wordKey';

export const flashcardTable = `
  create table if not exists flashcard (
    id text primary key,
    user_id text not null,
    client_card_id text,
    word text not null,
    word_key text not null,
    translation text not null,
    pos text,
    phonetic text,
    type text not null,
    contextual_meaning text,
    video_id text,
    video_timestamp integer,
    context_sentence text,
    clip_start real,
    clip_end real,
    local_media_key text,
    local_media_title text,
    box integer not null,
    next_review_at text,
    created_at text not null,
    unique (user_id, word_key)
  );
  create index if not exists flashcard_by_age on flashcard (user_id, created_at desc, id);
  create table if not exists flashcard_grade (
    user_id text not null,
    key text not null,
    flashcard_id text not null,
    quality integer not null,
    primary key (user_id, key)
  );
`;

export const FLASHCARD_TYPES = ['word', 'collocation', 'idiom', 'grammar'] as const;

/** Boxes as the app reads them: new, learning, review, mastered. */
export const BOXES = { new: 1, learning: 2, review: 4, mastered: 5 } as const;
type Level = keyof typeof BOXES;

export interface NewFlashcard {
  word: string;
  translation: string;
  type?: (typeof FLASHCARD_TYPES)[number];
  clientCardId?: string;
  pos?: string;
  phonetic?: string;
  contextualMeaning?: string;
  videoId?: string | null;
  videoTimestamp?: number | null;
  contextSentence?: string;
  clip?: { start: number; end: number };
  localMedia?: { key: string; title: string };
  level?: Level;
  nextReviewAt?: Date | null;
  createdAt: Date;
}

/** Gives a function that writes cards of one learner, quickly enough for thousands. */
export function flashcardWriter(db: Database, userId: string): (card: NewFlashcard) => string {
  // The statement names no columns, so its twenty values must follow the column order of
  // flashcardTable exactly; a column added or moved there needs the same change here. It is
  // prepared once and shared by all calls of the returned function.
  const insert = db.prepare(`insert into flashcard values (${Array(20).fill('?').join(', ')})`);
  return (card) => {
    const id = randomUUID();
    // A plain insert: a second card with the same word key for this learner breaks the unique
    // constraint and throws. Optional fields left undefined are stored as null.
    insert.run(
      id,
      userId,
      card.clientCardId,
      card.word,
      normalizeWordKey(card.word),
      card.translation,
      card.pos,
      card.phonetic,
      card.type ?? 'word',
      card.contextualMeaning,
      card.videoId,
      card.videoTimestamp,
      card.contextSentence,
      card.clip?.start,
      card.clip?.end,
      card.localMedia?.key,
      card.localMedia?.title,
      BOXES[card.level ?? 'new'],
      card.nextReviewAt?.toISOString(),
      card.createdAt.toISOString(),
    );
    return id;
  };
}

const DAY_MS = 86_400_000;

/** Where a grade (0 to 5) takes a card: the same ladder that the app climbs on the device. */
export function reviewed(box: number, quality: number, at: Date): { box: number; nextReviewAt: Date } {
  const [level, days] = nextStep(box, quality);
  return { box: BOXES[level], nextReviewAt: new Date(at.getTime() + days * DAY_MS) };
}

/**
 * The checks run in order, so the last three lines see only grades above 2 and below 5. Box 3 has
 * no name but counts as learning, being below 4. A card in box 4 graded 3 is mastered and due in 7
 * days; graded 5, it is due in 21.
 */
function nextStep(box: number, quality: number): [Level, number] {
  const isNew = box <= BOXES.new;
  const isLearning = !isNew && box < BOXES.review;
  if (quality <= 0) return ['new', 0];
  if (quality <= 2) return ['learning', 1];
  if (quality >= 5) {
    if (isNew) return ['review', 3];
    return isLearning ? ['review', 5] : ['mastered', 21];
  }
  if (isNew) return ['learning', 2];
  if (isLearning) return ['review', 3];
  return box === BOXES.review ? ['mastered', 7] : ['mastered', 14];
}
