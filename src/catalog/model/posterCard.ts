/** The height of a poster card: the poster in its 2:3 shape, and the band with the texts. */
export function posterCardHeight(width: number, multiplier: number): number {
  return Math.round(1.5 * width) + Math.round(width * Math.max(0.45, multiplier - 1.5));
}

/** How many phrases of each kind a video teaches. */
export interface PosterMetrics {
  targetVocab?: number | null;
  phrasalVerb?: number | null;
  idiom?: number | null;
  collocation?: number | null;
}
