import { toObjectStorageUrl } from '@/core/objectStorage';
import { cardSceneSeconds } from '@/leitner/model/cardSceneSeconds';
import type { LeitnerWordRow } from '@/leitner/model/leitnerWord';

/** The film scene of a card, in seconds of its video. */
interface HeadPlayback {
  /** An older card knows no stream: its address comes with the details of the video. */
  kind: 'embedded' | 'legacy';
  /** Empty for an older card. */
  hlsUrl: string;
  clipStart: number;
  clipEnd: number;
  /** When the word is said. */
  labelTimestamp: number;
  /** May be empty for a card with a stream. */
  sceneVideoId: string;
}

/** On each side of a second that stands alone. */
const WINDOW_SECONDS = 4;

export function resolveHeadPlayback(row: LeitnerWordRow | null | undefined): HeadPlayback | null {
  if (!row) return null;
  const hlsUrl = toObjectStorageUrl(row.hls_url)?.trim() ?? '';
  const sceneVideoId = row.video_id?.trim() ?? '';
  const start = cardSceneSeconds(row.start_time);
  const end = cardSceneSeconds(row.end_time);
  const saidAt = cardSceneSeconds(row.video_timestamp);
  const around = (second: number) => ({
    clipStart: Math.max(0, second - WINDOW_SECONDS),
    clipEnd: second + WINDOW_SECONDS,
    labelTimestamp: second,
  });
  if (hlsUrl !== '') {
    const embedded = { kind: 'embedded', hlsUrl, sceneVideoId } as const;
    if (start !== null && end !== null && end > start) {
      return { ...embedded, clipStart: start, clipEnd: end, labelTimestamp: start };
    }
    const label = saidAt ?? start;
    if (label !== null) return { ...embedded, ...around(label) };
  }
  return sceneVideoId !== '' && saidAt !== null
    ? { kind: 'legacy', hlsUrl: '', sceneVideoId, ...around(saidAt) }
    : null;
}

/** What a card shows. */
export interface ReviewCard {
  id: string;
  word: string;
  pos: string | null;
  meaning: string;
  videoId: string | null;
  videoTimestamp: number | null;
  /** The subtitle line that the word was saved from. */
  contextSentence: string | null;
  hasSceneVideo: boolean;
  sceneLabelTimestamp: number | null;
  sceneWindowStart: number;
  sceneWindowEnd: number;
}

export function buildReviewCard(row: LeitnerWordRow): ReviewCard {
  const scene = resolveHeadPlayback(row);
  return {
    id: row.id,
    word: row.word,
    pos: row.pos,
    meaning: row.translation.trim() || row.word, // a card without a translation teaches its word all the same
    videoId: row.video_id,
    videoTimestamp: row.video_timestamp,
    contextSentence: row.context_sentence,
    hasSceneVideo: scene !== null,
    sceneLabelTimestamp: scene?.labelTimestamp ?? null,
    sceneWindowStart: scene?.clipStart ?? 0,
    sceneWindowEnd: scene?.clipEnd ?? 0,
  };
}

/** Whether a film clip could be found for the card. */
export const mayHaveScene = ({ local_media_key: localMedia, hls_url: stream, video_id: video }: LeitnerWordRow) =>
  !localMedia && Boolean(stream?.trim() || video?.trim());

/** The card's own line first, then those of the dictionary, each once. */
export function exampleSentences(contextSentence: string | null, dictionarySentences: readonly string[]): string[] {
  const listed = new Map<string, string>();
  for (const sentence of [contextSentence ?? '', ...dictionarySentences]) {
    const text = sentence.trim();
    const key = text.toLowerCase();
    if (text !== '' && !listed.has(key)) listed.set(key, text);
  }
  return [...listed.values()];
}
