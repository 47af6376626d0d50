/*
 * Keeps a learner's word cards: lists, saves, edits, deletes and grades them. Devices may send
 * late or twice, so saving first looks for a card that is already there, and grading remembers the
 * keys it has seen. The time at which something was done comes from timeOfAction, which deleting
 * and grading share with other routes. Every query on cards is tied to the learner, directly or
 * through ownCard, before a card is changed by its id alone.
 */
import type { Database } from 'better-sqlite3';
import { z } from 'zod';
import type { FlashcardType } from '@/api/shapes/flashcards';
import { normalizeWordKey } from '@/core/text/wordKey';
import { CARD_TEXT_LIMITS } from '@/leitner/model/cardTexts';
import { findVideo } from '../content/catalog';
import { type Family, pageQuery, Refusal, route } from '../contract';
import { FLASHCARD_TYPES, flashcardTable, flashcardWriter, reviewed } from '../learning/flashcards';
import { recordStudy } from '../learning/studyDays';

/**
 * A review counts as a fixed amount of study time, as the request does not say how long it took:
 * six grades make one minute.
 */
const SECONDS_PER_REVIEW = 10;

interface FlashcardRow {
  id: string;
  word: string;
  translation: string;
  pos: string | null;
  type: FlashcardType;
  video_id: string | null;
  video_timestamp: number | null;
  context_sentence: string | null;
  clip_start: number | null;
  clip_end: number | null;
  local_media_key: string | null;
  local_media_title: string | null;
  box: number;
  /**
   * Null means that no review has been planned yet.
   */
  next_review_at: string | null;
}

const text = (most: number) => z.string().trim().max(most);
const cardText = (name: keyof typeof CARD_TEXT_LIMITS) => text(CARD_TEXT_LIMITS[name]);
/**
 * Text that leaves an empty key is refused, because cards are told apart by that key: all such
 * words would count as the same card.
 */
const word = cardText('word').refine((value) => normalizeWordKey(value) !== '', 'A word needs letters');
const seconds = z.number().min(0).nullish();

export const flashcards: Family = {
  tables: flashcardTable,
  routes: [
    route({
      method: 'GET',
      path: '/api/v1/me/flashcards',
      access: 'learner',
      query: pageQuery({ usual: 50, most: 200 }),
      handler({ query: { page, limit }, learner, db }) {
        // The id breaks ties between cards saved at the same moment, so that a card neither
        // repeats nor goes missing between pages for that reason. With 101 cards and a limit of 50
        // there are 3 pages, and the third starts at offset 100.
        const total = db.prepare('select count(*) from flashcard where user_id = ?').pluck().get(learner.id) as number;
        const rows = db
          .prepare('select * from flashcard where user_id = ? order by created_at desc, id limit ? offset ?')
          .all(learner.id, limit, (page - 1) * limit) as FlashcardRow[];
        return { data: rows.map(showFlashcard), page, totalCount: total, totalPages: Math.ceil(total / limit) };
      },
    }),

    route({
      method: 'POST',
      path: '/api/v1/me/flashcards',
      access: 'learner',
      status: 201,
      body: z.object({
        word,
        type: z.enum(FLASHCARD_TYPES).optional(),
        pos: cardText('pos').optional(),
        phonetic: cardText('phonetic').optional(),
        aiBaseTranslation: cardText('translation').default(''),
        videoId: text(100).nullish(),
        videoTimestamp: seconds,
        contextSentence: cardText('contextSentence').optional(),
        aiContextualMeaning: cardText('aiContextualMeaning').optional(),
        clientCardId: text(100).optional(),
      }),
      /**
       * The same card may arrive twice, because an answer was lost; the learner may have changed it in between. And a
       * word is one card whichever device it comes from.
       */
      handler({ body, learner, db, now }) {
        const { aiBaseTranslation, aiContextualMeaning, ...rest } = body;
        // Finds the same upload sent again, by the device's id and the word together, and takes
        // over its translation. A type that was left out keeps the stored one. Without a
        // clientCardId nothing matches, as a comparison with null is never true in SQL.
        const again = db
          .prepare(
            `update flashcard set translation = ?, type = coalesce(?, type)
             where user_id = ? and client_card_id = ? and word_key = ? returning id`,
          )
          .pluck()
          .get(aiBaseTranslation, body.type, learner.id, body.clientCardId, normalizeWordKey(body.word));
        // Otherwise the word may be there under another device id. That card keeps its
        // translation, type and box; it takes the new device id and counts as saved now, which
        // moves it up the list and guards it from a delete made earlier.
        const known =
          again ??
          db
            .prepare(
              'update flashcard set created_at = ?, client_card_id = ? where user_id = ? and word_key = ? returning id',
            )
            .pluck()
            .get(now.toISOString(), body.clientCardId, learner.id, normalizeWordKey(body.word));
        if (known) return { data: { id: String(known) } };
        const write = flashcardWriter(db, learner.id);
        // The request's names for the two translations differ from the writer's, so they were
        // taken out of the rest and are put back under the new names.
        const card = { ...rest, translation: aiBaseTranslation, contextualMeaning: aiContextualMeaning };
        return { data: { id: write({ ...card, createdAt: now }) } };
      },
    }),

    route({
      method: 'PUT',
      path: '/api/v1/me/flashcards/:id',
      access: 'learner',
      body: z.object({ word, type: z.enum(FLASHCARD_TYPES), aiBaseTranslation: cardText('translation') }).partial(),
      handler({ params, body, learner, db }) {
        const card = ownCard(db, learner.id, params.id);
        // The body is partial: a field left out falls back to the stored value, so the update can
        // write all columns each time.
        const { word = card.word, type = card.type, aiBaseTranslation = card.translation } = body;
        // The card's own id is excluded, or sending its present word again would count as a clash.
        // The update must then write word and word_key together, since this search goes by the
        // key.
        const taken = db
          .prepare('select 1 from flashcard where user_id = ? and word_key = ? and id <> ?')
          .get(learner.id, normalizeWordKey(word), card.id);
        if (taken) throw new Refusal(409, 'FLASHCARD_EXISTS', 'Another card has this word already');
        db.prepare('update flashcard set word = ?, word_key = ?, type = ?, translation = ? where id = ?').run(
          word,
          normalizeWordKey(word),
          type,
          aiBaseTranslation,
          card.id,
        );
        return { data: { id: card.id } };
      },
    }),

    route({
      method: 'DELETE',
      path: '/api/v1/me/flashcards/:id',
      access: 'learner',
      /**
       * A device that never got the answer to its upload knows the card only by the id that it gave itself. And another
       * may have saved the word after it was deleted on one that had no network.
       */
      handler({ params, learner, headers, db, now }) {
        const card = db
          .prepare(
            'select id, created_at as savedAt from flashcard where user_id = ? and (id = ? or client_card_id = ?)',
          )
          .get(learner.id, params.id, params.id) as { id: string; savedAt: string } | undefined;
        if (!card) throw noSuchCard();
        // A delete made ten minutes ago does not remove a card saved five minutes ago, but it does
        // remove one saved an hour ago.
        if (Date.parse(card.savedAt) > timeOfAction(headers, now).getTime()) {
          throw new Refusal(412, 'FLASHCARD_SAVED_SINCE', 'The word was saved again after that');
        }
        db.prepare('delete from flashcard where id = ?').run(card.id);
        return { data: { id: card.id } };
      },
    }),

    route({
      method: 'POST',
      path: '/api/v1/me/flashcards/:id/review',
      access: 'learner',
      body: z.object({ quality: z.number().int().min(0).max(5) }),
      /** A grade with a key counts once, however often it arrives, and from when it was given. */
      handler({ params, body, learner, headers, db, now }) {
        const card = ownCard(db, learner.id, params.id);
        const key = headers.get('idempotency-key');
        // With a key, the insert comes before any change to the card and reports no change if the
        // grade is already recorded. Without a key, each request counts as a new grade.
        const isNew =
          key === null ||
          db
            .prepare('insert or ignore into flashcard_grade values (?, ?, ?, ?)')
            .run(learner.id, key, card.id, body.quality).changes > 0;
        // A repeat gets the card as it stands now, so the box may already reflect later grades.
        if (!isNew) return { data: { id: card.id, boxNumber: card.box, nextReviewDate: card.next_review_at } };
        // An x-action-age of 90 gives the time 90 seconds before now. If the header is missing,
        // negative or not a number, the age is 0. The next review and the study day both follow
        // from this time.
        const reviewedAt = timeOfAction(headers, now);
        const next = reviewed(card.box, body.quality, reviewedAt);
        const nextReviewDate = next.nextReviewAt.toISOString();
        db.prepare('update flashcard set box = ?, next_review_at = ? where id = ?').run(
          next.box,
          nextReviewDate,
          card.id,
        );
        recordStudy(db, learner.id, reviewedAt, SECONDS_PER_REVIEW);
        return { data: { id: card.id, boxNumber: next.box, nextReviewDate } };
      },
    }),
  ],
};

/** A device that could not send at once says how many seconds ago the learner did it. */
export const timeOfAction = (headers: Headers, now: Date) =>
  new Date(now.getTime() - Math.max(0, Number(headers.get('x-action-age')) || 0) * 1_000);

function ownCard(db: Database, userId: string, id: string): FlashcardRow {
  const card = db.prepare('select * from flashcard where id = ? and user_id = ?').get(id, userId);
  // Another learner's card gets the same 404 as one that does not exist, so the answer does not
  // reveal that the id is in use.
  if (!card) throw noSuchCard();
  return card as FlashcardRow;
}

const noSuchCard = () => new Refusal(404, 'FLASHCARD_NOT_FOUND', 'There is no such card');

function showFlashcard(card: FlashcardRow) {
  // A clip needs both an end time and a video that is still found with a stream address; otherwise
  // video is null. The start and end times are returned on their own in either case.
  const hlsUrl = card.clip_end === null ? null : findVideo(card.video_id ?? '')?.hlsUrl;
  return {
    id: card.id,
    vocabulary: { word: card.word, aiBaseTranslation: card.translation, pos: card.pos },
    type: card.type,
    boxNumber: card.box,
    nextReviewDate: card.next_review_at,
    videoId: card.video_id,
    videoTimestamp: card.video_timestamp,
    contextSentence: card.context_sentence,
    video: hlsUrl ? { hlsUrl, startTime: card.clip_start, endTime: card.clip_end } : null,
    startTime: card.clip_start,
    endTime: card.clip_end,
    localMediaKey: card.local_media_key,
    localMediaTitle: card.local_media_title,
  };
}
