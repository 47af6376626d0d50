import { getFileSize } from '@/platform/files';
import { cacheFileUri, readCacheFile, writeCacheFile } from './cacheFiles';

/** Another number leaves the files of older versions unread. */
const LEARNING_ITEMS_CACHE_VERSION = 2;

const CATEGORIES = ['target_vocab', 'phrasal_verb', 'idiom', 'collocation'] as const;
type Category = (typeof CATEGORIES)[number];

const fileOf = (videoId: string, category: Category) =>
  cacheFileUri('learning-items', `v${LEARNING_ITEMS_CACHE_VERSION}`, videoId, category);

/** What can be learned from a film, as it was once extracted from its lines; null when that has to be done (again). */
export async function readLearningItemsFileCache<Item>(videoId: string, category: Category): Promise<Item[] | null> {
  try {
    const items = JSON.parse((await readCacheFile(fileOf(videoId, category))) ?? 'null');
    return Array.isArray(items) ? items : null;
  } catch {
    return null;
  }
}

/** Fails when one of the files cannot be written. */
export async function writeAllLearningItemsFileCache(
  videoId: string,
  items: Record<Category, readonly unknown[]>,
): Promise<void> {
  await Promise.all(
    CATEGORIES.map((category) => writeCacheFile(fileOf(videoId, category), JSON.stringify(items[category]))),
  );
}

export const hasAllLearningItemsFileCache = (videoId: string): boolean =>
  CATEGORIES.every((category) => {
    const uri = fileOf(videoId, category);
    return uri !== null && getFileSize(uri) !== null;
  });
