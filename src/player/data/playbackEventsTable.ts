/*
 * Keeps playback events in an SQLite queue: batches are added in one transaction, read back oldest
 * id first up to a limit, and deleted by id. Each function goes through runSerializedDbAccess, and
 * the table has to exist before the others can use it. The unique index and the row cap are
 * applied while adding, so readers need not look for duplicates.
 */
import type { PlaybackEvent } from '@/api/shapes/watch';
import { runSerializedDbAccess } from '@/core/sqliteQueue';
import { type Db, inTransaction } from '@/platform/databaseTypes';

// What was watched is written down on the device first, so that it arrives also when it happened offline.

const MOST_ROWS = 2000;

export interface QueuedEvent {
  id: number;
  content_id: string;
  session_id: string;
  position_ms: number;
  duration_ms: number;
  event_type: PlaybackEvent['eventType'];
  client_ts: string;
}

export function initPlaybackEventsSchema(db: Db): Promise<void> {
  return runSerializedDbAccess(() =>
    db.execAsync(`
      CREATE TABLE IF NOT EXISTS playback_event_queue (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        content_id TEXT NOT NULL,
        session_id TEXT NOT NULL,
        position_ms INTEGER NOT NULL,
        duration_ms INTEGER NOT NULL,
        event_type TEXT NOT NULL,
        client_ts TEXT NOT NULL,
        pending_sync INTEGER NOT NULL DEFAULT 1,
        created_at TEXT NOT NULL
      );
      CREATE INDEX IF NOT EXISTS playback_event_queue_pending_idx ON playback_event_queue (pending_sync, id);
      CREATE UNIQUE INDEX IF NOT EXISTS playback_event_queue_dedupe_idx
        ON playback_event_queue (session_id, event_type, position_ms);
    `),
  );
}

/** One kind of event at one place is kept once for each viewing. When there is no more room, the oldest go. */
export async function enqueuePlaybackEvents(db: Db, events: PlaybackEvent[]): Promise<void> {
  // With no events the VALUES list would be empty, which SQLite rejects as a syntax error.
  if (events.length === 0) return;
  const createdAt = new Date().toISOString();
  await runSerializedDbAccess(() =>
    inTransaction(db, async () => {
      // OR IGNORE skips just the rows that clash with the unique index, and the rest of the batch
      // still goes in.
      await db.runAsync(
        `INSERT OR IGNORE INTO playback_event_queue
           (content_id, session_id, position_ms, duration_ms, event_type, client_ts, created_at)
         VALUES ${events.map(() => '(?, ?, ?, ?, ?, ?, ?)').join(', ')}`,
        events.flatMap((event) => [
          event.contentId,
          event.sessionId,
          event.positionMs,
          event.durationMs,
          event.eventType,
          event.clientTs,
          createdAt,
        ]),
      );
      // The subquery finds the row that has exactly 2000 newer ones. With ids 1 to 2003 that is id
      // 3, so 1 to 3 go; with 2000 rows or fewer it yields NULL, and nothing is deleted.
      await db.runAsync(
        `DELETE FROM playback_event_queue
         WHERE id <= (SELECT id FROM playback_event_queue ORDER BY id DESC LIMIT 1 OFFSET ?)`,
        [MOST_ROWS],
      );
    }),
  );
}

export const getPendingPlaybackEvents = (db: Db, limit: number): Promise<QueuedEvent[]> =>
  runSerializedDbAccess(() =>
    db.getAllAsync('SELECT * FROM playback_event_queue WHERE pending_sync = 1 ORDER BY id LIMIT ?', [limit]),
  );

/**
 * An empty list of ids gives IN (), which SQLite accepts and which matches no row.
 */
export const deletePlaybackEvents = (db: Db, ids: number[]) =>
  runSerializedDbAccess(() =>
    db.runAsync(`DELETE FROM playback_event_queue WHERE id IN (${ids.map(() => '?').join()})`, ids),
  );
