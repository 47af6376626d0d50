/*
 * Serves a learner's library page and the watchlist behind it. Saved titles live in one table, and
 * every read goes through savedTitles, which joins each row to the catalogue in code, so the feed,
 * the update count and the plain list agree on the titles and their order. The toggle writes
 * through saveTitle and takes from its answer whether to delete. Progress, streak and study
 * minutes come from the learning modules.
 */
import { randomUUID } from 'node:crypto';
import type { Database } from 'better-sqlite3';
import { z } from 'zod';
import { WatchlistItemMediaType } from '@/api/model/watchlistItemMediaType';
import type { WatchlistItem } from '@/api/shapes/catalog';
import type { LibraryWatchlistItem } from '@/api/shapes/feeds';
import { findSeries, findVideo, playableVideos, type Series, type Video } from '../content/catalog';
import { type Family, Refusal, route } from '../contract';
import { minutesStudiedToday, readStreak } from '../learning/studyDays';
import { readVideoProgress, videosInProgress } from '../learning/videoProgress';

const DAILY_GOAL_MINUTES = 15;

/** The library shows levels by name. */
const LEVEL_NAMES: Record<string, string> = {
  A1: 'Beginner',
  A2: 'Elementary',
  B1: 'Intermediate',
  B2: 'UpperIntermediate',
  C1: 'Advanced',
  C2: 'Proficiency',
};

export const library: Family = {
  tables: `
    create table if not exists watchlist_item (
      id text primary key,
      user_id text not null,
      media_id text not null,
      media_type text not null,
      created_at text not null,
      unique (user_id, media_id)
    );
  `,
  routes: [
    route({
      method: 'GET',
      path: '/api/v1/feed/library',
      access: 'learner',
      handler: ({ learner, db, now }) => ({
        continue_watching: videosInProgress(db, learner.id).map(({ video, duration, lastSecond, percent }) => ({
          id: video.id,
          title: video.title,
          cover_url: video.backdropUrl,
          duration_seconds: duration,
          watched_seconds: lastSecond,
          progress_percentage: percent,
        })),
        my_watchlist: savedTitles(db, learner.id).map(({ title }) => showSavedTitle(title)),
        user_stats: {
          current_streak_days: readStreak(db, learner.id, now).currentCount,
          daily_goal_minutes: DAILY_GOAL_MINUTES,
          daily_study_time_minutes: minutesStudiedToday(db, learner.id, now),
        },
      }),
    }),

    route({
      method: 'GET',
      path: '/api/user/library-updates',
      access: 'learner',
      /** Saved titles that can be watched and wait to be begun. */
      handler({ learner, db }) {
        // Progress is kept by video while the watchlist holds series too, so a title is judged by
        // its videos: one begun episode takes the whole series off the count. A title without a
        // playable video is left out, as there is nothing to begin.
        const begun = new Set(readVideoProgress(db, learner.id).map(({ videoId }) => videoId));
        const waiting = savedTitles(db, learner.id).filter(({ title }) => {
          const videos = playableVideos(title);
          return videos.length > 0 && !videos.some(({ id }) => begun.has(id));
        });
        return { count: waiting.length };
      },
    }),

    route({
      method: 'GET',
      path: '/api/v1/watchlist',
      access: 'learner',
      handler: ({ learner, db }) => ({
        data: savedTitles(db, learner.id).map(
          ({ row, title }): WatchlistItem => ({
            id: row.id,
            userId: learner.id,
            mediaId: row.media_id,
            mediaType: row.media_type,
            createdAt: row.created_at,
            title: title.title.en,
          }),
        ),
      }),
    }),

    route({
      method: 'POST',
      path: '/api/v1/watchlist/toggle',
      access: 'learner',
      body: z.object({ mediaId: z.string(), mediaType: z.enum(WatchlistItemMediaType) }),
      handler({ body, learner, db, now }) {
        // Refused before anything is written, since savedTitles would hide a row that has no
        // title.
        if (!findTitle(body.mediaId)) throw new Refusal(404, 'TITLE_NOT_FOUND', 'There is no such title');
        // The insert is tried first and its outcome tells the direction. First call: a row goes
        // in, isSaved is false, the reply is saved: true. Second call: the insert does nothing,
        // isSaved is true, the row is deleted, the reply is saved: false.
        const isSaved = !saveTitle(db, learner.id, body.mediaId, body.mediaType, now);
        if (isSaved) {
          db.prepare('delete from watchlist_item where user_id = ? and media_id = ?').run(learner.id, body.mediaId);
        }
        return { data: { saved: !isSaved } };
      },
    }),
  ],
};

interface WatchlistRow {
  id: string;
  media_id: string;
  media_type: WatchlistItemMediaType;
  created_at: string;
}

/** Puts a title on the watchlist; false when it is there already. */
export function saveTitle(db: Database, userId: string, id: string, type: WatchlistItemMediaType, at: Date): boolean {
  // The unique pair of user and title turns a repeat into zero changes, and the first row keeps
  // its id, type and date. Values are bound by position, so they must follow the column order of
  // the table.
  const { changes } = db
    .prepare('insert or ignore into watchlist_item values (?, ?, ?, ?, ?)')
    .run(randomUUID(), userId, id, type, at.toISOString());
  return changes === 1;
}

function savedTitles(db: Database, userId: string): { row: WatchlistRow; title: Video | Series }[] {
  // ISO strings in UTC sort as text in the order of time; id settles rows of the same millisecond.
  const rows = db.prepare('select * from watchlist_item where user_id = ? order by created_at desc, id').all(userId);
  return (rows as WatchlistRow[]).flatMap((row) => {
    // A row whose title the catalogue lacks is dropped from the result but stays in the table.
    const title = findTitle(row.media_id);
    return title ? [{ row, title }] : [];
  });
}

/**
 * A video wins over a series with the same id; the media type sent by the client plays no part.
 */
const findTitle = (id: string): Video | Series | undefined => findVideo(id) ?? findSeries(id);

const showSavedTitle = (title: Video | Series): LibraryWatchlistItem => ({
  id: title.id,
  title: title.title,
  cover_url: title.posterUrl,
  level: LEVEL_NAMES[title.level] ?? title.level,
  status: title.status,
});
