import type { Database } from 'better-sqlite3';
import { isSeries, type Title } from '../content/catalog';
import { tehranDayStart } from './studyDays';

export type Watchers = (title: Title) => number;

/** Learners who have begun a title; a series counts those of all its episodes. */
export function watchersOf(db: Database): Watchers {
  return countBy(db.prepare('select video_id, count(*) from video_progress group by video_id').raw().all());
}

export function watchersToday(db: Database, now: Date): Watchers {
  const since = tehranDayStart(now).toISOString();
  return countBy(
    db
      .prepare('select video_id, count(distinct user_id) from watch_session where started_at >= ? group by video_id')
      .raw()
      .all(since),
  );
}

function countBy(rows: unknown[]): Watchers {
  const counts = new Map(rows as [string, number][]);
  return (title) => {
    const ids = isSeries(title) ? title.seasons.flatMap(({ episodes }) => episodes.map(({ id }) => id)) : [title.id];
    return ids.reduce((sum, id) => sum + (counts.get(id) ?? 0), 0);
  };
}
