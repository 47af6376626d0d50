import { nokaPalette } from '@/shell/theme/nokaPalette';
import type { LeitnerBucket } from '../model/leitnerWord';

/** The colour that stands for each box, wherever a card's level shows. */
export const LEITNER_LEVEL_DOT: Record<LeitnerBucket, string> = {
  new: '#94a3b8',
  learning: nokaPalette.shared.primary,
  review: '#60a5fa',
  mastered: '#34d399',
};
