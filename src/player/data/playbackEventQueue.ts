import type { PlaybackEvent } from '@/api/shapes/watch';
import { postApiV1AnalyticsPlayback } from '@/api/watch';
import { logger } from '@/core/logger';
import { runSerializedDbAccess } from '@/core/sqliteQueue';
import { createFlight, currentLearner } from '@/core/sync/flight';
import { uploadOnReturn } from '@/core/sync/online';
import { type Db, inTransaction } from '@/platform/databaseTypes';

// What was watched is written down on the device first, so that it arrives also when it happened offline.

const MOST_ROWS = 2000;
const BATCH = 100;
const BATCHES_PER_FLUSH = 5;

interface QueuedEvent {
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
  if (events.length === 0) return;
  const createdAt = new Date().toISOString();
  await runSerializedDbAccess(() =>
    inTransaction(db, async () => {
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
      await db.runAsync(
        `DELETE FROM playback_event_queue
         WHERE id <= (SELECT id FROM playback_event_queue ORDER BY id DESC LIMIT 1 OFFSET ?)`,
        [MOST_ROWS],
      );
    }),
  );
}

const flight = createFlight();

/** Uploads what is waiting. Calls meanwhile share one upload; what fails stays for the next. Never rejects. */
export const flushPlaybackEvents = (db: Db): Promise<void> => flight.join((learner) => upload(db, learner));

async function upload(db: Db, learner: string | null): Promise<void> {
  try {
    for (let batch = 0; batch < BATCHES_PER_FLUSH; batch++) {
      const rows = await getPendingPlaybackEvents(db, BATCH);
      if (rows.length === 0 || currentLearner() !== learner) return;
      await postApiV1AnalyticsPlayback({ events: rows.map(toRequestEvent) });
      await deletePlaybackEvents(
        db,
        rows.map(({ id }) => id),
      );
      if (rows.length < BATCH) return;
    }
  } catch (error) {
    logger.warn('PlaybackAnalytics', 'Failed to flush playback events', error);
  }
}

export const getPendingPlaybackEvents = (db: Db, limit: number): Promise<QueuedEvent[]> =>
  runSerializedDbAccess(() =>
    db.getAllAsync('SELECT * FROM playback_event_queue WHERE pending_sync = 1 ORDER BY id LIMIT ?', [limit]),
  );

const deletePlaybackEvents = (db: Db, ids: number[]) =>
  runSerializedDbAccess(() =>
    db.runAsync(`DELETE FROM playback_event_queue WHERE id IN (${ids.map(() => '?').join()})`, ids),
  );

const toRequestEvent = (row: QueuedEvent): PlaybackEvent => ({
  contentId: row.content_id,
  sessionId: row.session_id,
  positionMs: row.position_ms,
  durationMs: row.duration_ms,
  eventType: row.event_type,
  clientTs: row.client_ts,
});

/** Uploads now, whenever the network is back and whenever the app is opened, as long as somebody is signed in. */
export function createPlaybackEventSyncListeners({
  db,
  isAuthenticated,
}: {
  db: Db;
  isAuthenticated: () => boolean;
}): () => void {
  return uploadOnReturn(isAuthenticated, () => void flushPlaybackEvents(db));
}

export async function clearPlaybackEventQueue(db: Db): Promise<void> {
  await runSerializedDbAccess(() => db.runAsync('DELETE FROM playback_event_queue', []));
}
