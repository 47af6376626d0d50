import type { PlaybackEvent } from '@/api/shapes/watch';
import { postApiV1AnalyticsPlayback } from '@/api/watch';
import { logger } from '@/core/logger';
import { createFlight, type Send } from '@/core/sync/flight';
import { uploadOnReturn } from '@/core/sync/online';
import type { Db } from '@/platform/databaseTypes';
import { deletePlaybackEvents, getPendingPlaybackEvents, type QueuedEvent } from './playbackEventsTable';

const BATCH = 100;
const BATCHES_PER_FLUSH = 5;

const flight = createFlight();

/** Uploads what is waiting. Calls meanwhile share one upload; what fails stays for the next. Never rejects. */
export const flushPlaybackEvents = (db: Db): Promise<void> => flight.join((send) => upload(db, send));

async function upload(db: Db, send: Send): Promise<void> {
  try {
    for (let batch = 0; batch < BATCHES_PER_FLUSH; batch++) {
      const rows = await getPendingPlaybackEvents(db, BATCH);
      if (rows.length === 0) return;
      await send(() => postApiV1AnalyticsPlayback({ events: rows.map(toRequestEvent) }));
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
