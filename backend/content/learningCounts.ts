import { normalizeWordKey } from '@/core/text/wordKey';
import type { Video } from './catalog';
import { cuesOf, type Phrase } from './cues';

const counted = new Map<string, Record<Phrase['type'], number>>();

/** How many different phrases of each kind a video teaches: as many as the app finds in its lines. */
export function learningCounts(video: Video): Record<Phrase['type'], number> {
  let counts = counted.get(video.id);
  if (!counts) {
    const keys = new Set<string>();
    counts = { TARGET_VOCAB: 0, COLLOCATION: 0, PHRASAL_VERB: 0, IDIOM: 0 };
    for (const { type, said } of cuesOf(video).flatMap(({ phrases }) => phrases)) {
      const key = `${type}:${normalizeWordKey(said)}`;
      if (!keys.has(key)) counts[type] += 1;
      keys.add(key);
    }
    counted.set(video.id, counts);
  }
  return counts;
}
