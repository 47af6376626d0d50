import { createHash } from 'node:crypto';
import type { Database } from 'better-sqlite3';
import { playableVideos, type Series, type Video, videosOf } from '../content/catalog';
import { tehranDay, tehranDayStart } from './studyDays';

export type Watchers = (title: Video | Series) => number;

/** Learners who have begun a title; a series counts those of all its episodes. */
export function watchersOf(db: Database): Watchers {
  return countBy(db.prepare('select video_id, count(*) from video_progress group by video_id').raw().all());
}

/** Who has opened a title today. The few learners of this backend are joined by an audience made up from the date. */
export function watchersToday(db: Database, now: Date): Watchers {
  const since = tehranDayStart(now).toISOString();
  const own = countBy(
    db
      .prepare('select video_id, count(distinct user_id) from watch_session where started_at >= ? group by video_id')
      .raw()
      .all(since),
  );
  const day = tehranDay(now);
  const audience = ({ id }: Video) =>
    createHash('sha256').update(`${id}/${day}`).digest().readUInt8() % LARGEST_AUDIENCE;
  return (title) => playableVideos(title).reduce((sum, video) => sum + audience(video), own(title));
}

const LARGEST_AUDIENCE = 60;

function countBy(rows: unknown[]): Watchers {
  const counts = new Map(rows as [string, number][]);
  return (title) => videosOf(title).reduce((sum, { id }) => sum + (counts.get(id) ?? 0), 0);
}
