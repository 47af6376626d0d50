import type { LeitnerBucket, LeitnerWordRow } from './leitnerWord';

/** The group of cards that come from no film. */
export const NO_TITLE_GROUP_KEY = 'none';

export interface LeitnerTitleGroup {
  key: string;
  kind: 'series' | 'movie' | 'none';
  /** Empty until a lookup has named it. */
  title: string;
  titleState: 'ready' | 'loading' | 'unavailable';
  posterUrl: string | null;
  videoIds: Set<string>;
  count: number;
  byLevel: Record<LeitnerBucket, number>;
}

export interface TitleResult {
  title: string;
  posterUrl: string | null;
}
export interface VideoResult extends TitleResult {
  seriesId: string | null;
}
/** What the lookups have found so far; null for one that ended without an answer. */
export type Results<T> = ReadonlyMap<string, T | null>;

export const videoIdOf = (row: Pick<LeitnerWordRow, 'video_id'>) => row.video_id?.trim() || null;

/** The cards by the film or series that they were saved from, the largest group first and those without a film last. */
export function buildLeitnerTitleGroups(
  rows: LeitnerWordRow[],
  videos: Results<VideoResult>,
  series: Results<TitleResult>,
): LeitnerTitleGroup[] {
  const groups = new Map<string, LeitnerTitleGroup>();
  for (const row of rows) {
    const videoId = videoIdOf(row);
    const key = keyOf(videoId, videos);
    let group = groups.get(key);
    if (!group) {
      group = newGroup(key, videoId, videos, series);
      groups.set(key, group);
    }
    if (videoId) group.videoIds.add(videoId);
    group.count += 1;
    group.byLevel[row.level] += 1;
  }
  const rank = (group: LeitnerTitleGroup) => (group.kind === 'none' ? -1 : group.count);
  return [...groups.values()].sort((a, b) => rank(b) - rank(a));
}

function keyOf(videoId: string | null, videos: Results<VideoResult>): string {
  if (!videoId) return NO_TITLE_GROUP_KEY;
  const seriesId = videos.get(videoId)?.seriesId;
  return seriesId ? `series:${seriesId}` : `video:${videoId}`;
}

function newGroup(
  key: string,
  videoId: string | null,
  videos: Results<VideoResult>,
  series: Results<TitleResult>,
): LeitnerTitleGroup {
  const group = {
    key,
    videoIds: new Set<string>(),
    count: 0,
    byLevel: { new: 0, learning: 0, review: 0, mastered: 0 },
  };
  if (!videoId) return { ...group, kind: 'none', title: '', titleState: 'ready', posterUrl: null };
  const video = videos.get(videoId);
  const seriesId = video?.seriesId;
  // An episode's own name is not that of its series.
  const naming = seriesId ? series.get(seriesId) : video;
  const title = naming?.title ?? '';
  return {
    ...group,
    kind: seriesId ? 'series' : 'movie',
    title,
    titleState: title ? 'ready' : naming === undefined ? 'loading' : 'unavailable',
    posterUrl: (seriesId && series.get(seriesId)?.posterUrl) || video?.posterUrl || null,
  };
}
