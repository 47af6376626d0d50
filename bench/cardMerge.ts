/*
 * Compares the app's merge of the server's cards with one hand-written upsert per card, prepared
 * once and run in a single transaction. The 13 values bound for each card must keep the order of
 * the question marks in `BARE_UPSERT`.
 */
import { serverCards } from './support/cards';
import { mergeCards, openMergedCards } from './support/mergedCards';

const { db, raw } = await openMergedCards();

export const name = "merging the backend's 5,000 cards, against a bare upsert of each";
export const goal = 1.5;
export const baseline = () => {
  const upsert = raw.prepare(BARE_UPSERT);
  raw.transaction(() => {
    for (const { id, vocabulary, video, ...card } of serverCards) {
      const { word, aiBaseTranslation, pos } = vocabulary ?? { word: '', aiBaseTranslation: '' };
      const own = [id, id, word, word, aiBaseTranslation, pos, card.nextReviewDate];
      const scene = [card.videoId, card.videoTimestamp, card.contextSentence];
      upsert.run(...own, ...scene, video?.hlsUrl, video?.startTime, video?.endTime);
    }
  })();
};
export const subject = () => mergeCards(db);

/**
 * `COALESCE(excluded.pos, pos)` lets the new value win and keeps the old one if the card brings
 * none; `COALESCE(video_id, excluded.video_id)` is the reverse, so a stored scene stays. While
 * `needs_review_sync` is 1, the level and the next review date keep their local values.
 */
const SET = `word_id = excluded.word_id, word = excluded.word, translation = excluded.translation, is_synced = 1,
  word_type = excluded.word_type, pos = COALESCE(excluded.pos, pos), hls_url = COALESCE(excluded.hls_url, hls_url),
  start_time = COALESCE(excluded.start_time, start_time), end_time = COALESCE(excluded.end_time, end_time),
  video_id = COALESCE(video_id, excluded.video_id), video_timestamp = COALESCE(video_timestamp, excluded.video_timestamp),
  context_sentence = COALESCE(context_sentence, excluded.context_sentence),
  level = CASE needs_review_sync WHEN 1 THEN level ELSE excluded.level END,
  next_review_date = CASE needs_review_sync WHEN 1 THEN next_review_date ELSE excluded.next_review_date END`;
/**
 * A card can clash by its word or by its id; only in the second case can the normalized word
 * differ.
 */
const BARE_UPSERT = `
  INSERT INTO leitner_words (id, word_id, word, normalized_word, translation, pos, level, next_review_date, is_synced,
    video_id, video_timestamp, context_sentence, hls_url, start_time, end_time)
  VALUES (?, ?, ?, ?, ?, ?, 'learning', ?, 1, ?, ?, ?, ?, ?, ?)
  ON CONFLICT (normalized_word) DO UPDATE SET ${SET}
  ON CONFLICT (id) DO UPDATE SET ${SET}, normalized_word = excluded.normalized_word`;
