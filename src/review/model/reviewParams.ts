import { firstParam } from '@/core/routeParams';
import { LEITNER_BUCKETS, type LeitnerBucket } from '@/leitner/model/leitnerWord';

/** Which cards a review takes: those due now, all in any order, this week's, a box, a scene's, given films', given ones. */
const REVIEW_MODES = ['due', 'random', 'weekly', 'box', 'scene', 'video', 'words'] as const;
export type ReviewMode = (typeof REVIEW_MODES)[number];

export interface ReviewHrefOptions {
  mode?: ReviewMode;
  /** Of the due cards, only so many. */
  limit?: number;
  /** Where the learner comes from. */
  source?: string;
  box?: LeitnerBucket;
  /** Cards, in the modes "scene" and "words". */
  ids?: string[];
  sceneId?: string;
  videoIds?: string[];
}

export const REVIEW_HREF = '/review';
type ReviewHref = typeof REVIEW_HREF | `${typeof REVIEW_HREF}?${string}`;

/** The address of a review. It says all there is to know of the session. */
export function buildReviewHref({ mode = 'due', source, ...cards }: ReviewHrefOptions = {}): ReviewHref {
  const query = new URLSearchParams();
  const { limit = 0, box, ids = [], sceneId, videoIds = [] } = cards;
  if (mode === 'due') {
    if (limit > 0) query.set('limit', String(Math.floor(limit)));
    if (source) query.set('src', source);
    return query.size > 0 ? `${REVIEW_HREF}?${query}` : REVIEW_HREF;
  }
  query.set('mode', mode);
  if (source) query.set('src', source);
  if (mode === 'box' && box) query.set('box', box);
  if ((mode === 'scene' || mode === 'words') && ids.length > 0) query.set('ids', ids.join(','));
  if (mode === 'scene' && sceneId) query.set('sceneId', sceneId);
  if (mode === 'video' && videoIds.length > 0) query.set('videoIds', videoIds.join(','));
  return `${REVIEW_HREF}?${query}`;
}

/** What the address of a review asks for; what does not belong to its mode is null. */
export interface ReviewSessionParams {
  mode: ReviewMode;
  box: LeitnerBucket | null;
  ids: string[] | null;
  sceneId: string | null;
  videoIds: string[] | null;
  limit: number | null;
}

type RawParams = Partial<Record<keyof ReviewSessionParams, string | string[]>>;

export function parseReviewSessionParams(raw: RawParams): ReviewSessionParams {
  const mode = REVIEW_MODES.find((known) => known === firstParam(raw.mode)) ?? 'due';
  const limit = Number(firstParam(raw.limit));
  return {
    mode,
    box: mode === 'box' ? (LEITNER_BUCKETS.find((bucket) => bucket === firstParam(raw.box)) ?? null) : null,
    ids: mode === 'scene' || mode === 'words' ? splitList(firstParam(raw.ids)) : null,
    sceneId: (mode === 'scene' && firstParam(raw.sceneId)) || null,
    videoIds: mode === 'video' ? splitList(firstParam(raw.videoIds)) : null,
    limit: mode === 'due' && Number.isInteger(limit) && limit > 0 ? limit : null,
  };
}

function splitList(text: string | undefined): string[] | null {
  if (!text) return null;
  return text
    .split(',')
    .map((item) => item.trim())
    .filter(Boolean);
}
