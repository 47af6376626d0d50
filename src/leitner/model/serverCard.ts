/*
 * Flattens a card from the backend into the row that the device keeps, and tests whether such a
 * row has a word to show. Missing parts become empty strings or null instead of errors, so a card
 * without vocabulary gets through the mapping and is turned down only by the test.
 */
import type { ServerFlashcard } from '@/api/shapes/flashcards';
import { normalizeWordKey } from '@/core/text/wordKey';
import { cardSceneSeconds } from './cardSceneSeconds';
import type { LeitnerWordRow } from './leitnerWord';
import { flashcardBoxToBucket } from './levels';

/** The backend's card as a row of the device. */
export function mapFlashcardToLeitnerRow(card: ServerFlashcard): LeitnerWordRow {
  const word = card.vocabulary?.word ?? '';
  // A video without the hlsUrl key counts as no clip, and the times below then come from the card
  // itself.
  const clip = card.video && 'hlsUrl' in card.video ? card.video : null;
  return {
    id: card.id,
    word_id: card.id,
    word,
    normalized_word: normalizeWordKey(word),
    translation: card.vocabulary?.aiBaseTranslation ?? '',
    pos: card.vocabulary?.pos ?? null,
    level: flashcardBoxToBucket(card.boxNumber),
    next_review_date: card.nextReviewDate,
    is_synced: 1,
    last_review_quality: null,
    last_reviewed_at: null,
    needs_review_sync: 0,
    video_id: card.videoId ?? null,
    video_timestamp: cardSceneSeconds(card.videoTimestamp),
    context_sentence: card.contextSentence ?? null,
    hls_url: trimOrNull(clip?.hlsUrl),
    start_time: cardSceneSeconds(clip?.startTime ?? card.startTime ?? card.videoTimestamp),
    end_time: cardSceneSeconds(clip?.endTime ?? card.endTime),
    word_type: card.type ?? 'word',
    local_media_key: trimOrNull(card.localMediaKey),
    local_media_title: trimOrNull(card.localMediaTitle),
  };
}

export const isUsableLeitnerRow = (row: LeitnerWordRow) => row.word.trim() !== '' && row.normalized_word !== '';

/**
 * Blank text ends as null too, since || also turns down the empty string that trimming leaves.
 */
const trimOrNull = (text: string | null | undefined) => text?.trim() || null;
