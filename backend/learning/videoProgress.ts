/*
 * Stores one row of progress per learner and video, and reads the rows back as a full history or
 * as the list of videos to go on with. That list is built from the history and keeps its order,
 * newest first.
 */
import type { Database } from 'better-sqlite3';
import { findVideo, type Video } from '../content/catalog';

/** How far a learner has come in each video. */
export const videoProgressTable = `
  create table if not exists video_progress (
    user_id text not null,
    video_id text not null,
    last_second integer not null,
    duration integer not null,
    is_completed integer not null,
    updated_at text not null,
    primary key (user_id, video_id)
  ) without rowid;
`;

interface VideoProgress {
  videoId: string;
  lastSecond: number;
  duration: number;
  isCompleted: boolean;
}

interface ProgressRow {
  video_id: string;
  last_second: number;
  duration: number;
  is_completed: number;
}

export function writeVideoProgress(db: Database, userId: string, progress: VideoProgress, at: Date): void {
  const { videoId, lastSecond, duration, isCompleted } = progress;
  // The whole row is replaced, not merged: an earlier position or isCompleted false overwrites
  // what was there. The values follow the column order of the table.
  db.prepare('insert or replace into video_progress values (?, ?, ?, ?, ?, ?)').run(
    userId,
    videoId,
    lastSecond,
    duration,
    Number(isCompleted),
    at.toISOString(),
  );
}

/** Newest first. */
export function readVideoProgress(db: Database, userId: string): VideoProgress[] {
  const rows = db.prepare('select * from video_progress where user_id = ? order by updated_at desc').all(userId);
  return (rows as ProgressRow[]).map((row) => ({
    videoId: row.video_id,
    lastSecond: row.last_second,
    duration: row.duration,
    isCompleted: row.is_completed === 1,
  }));
}

/** The videos that a learner has begun and not finished, the latest first. */
export function videosInProgress(db: Database, userId: string): (VideoProgress & { video: Video; percent: number })[] {
  return readVideoProgress(db, userId).flatMap((progress) => {
    const video = findVideo(progress.videoId);
    // Videos that the catalog no longer has are left out.
    if (!video || progress.isCompleted) return [];
    // The length of some videos is not known.
    const percent = Math.min(100, Math.round((100 * progress.lastSecond) / (progress.duration || Infinity)));
    // At 50 of 200 seconds percent is 25. A duration of 0 is replaced by Infinity, which gives 0
    // instead of a division by zero.
    return [{ ...progress, video, percent }];
  });
}
