import { logger } from '@/core/logger';
import { runSerializedDbAccess, runSerializedWrite } from '@/core/sqliteQueue';
import { inTransaction, type Db } from '@/platform/databaseTypes';
import { cacheFileUri, readCacheFile, writeCacheFile } from './cacheFiles';

// A track lies in a file as it was downloaded, and a row of the user database points at it. Where there is no folder for
// files, the row holds the track itself. Where there is no room for a file, none is kept: the database never gives room back
// to the device, and the cards in it need it more.

const SCOPE = 'subtitle-cache';
const COLUMNS = `
  video_id TEXT NOT NULL, subtitle_track_key TEXT NOT NULL, payload_json TEXT NOT NULL, updated_at TEXT NOT NULL,
  PRIMARY KEY (video_id, subtitle_track_key)`;

export function initSubtitleCacheSchema(db: Db): Promise<void> {
  return runSerializedWrite(() =>
    inTransaction(db, async () => {
      const columns = await db.getAllAsync<{ name: string }>('PRAGMA table_info(video_subtitle_cache)', []);
      if (columns.length === 0) {
        await db.execAsync(`CREATE TABLE video_subtitle_cache (${COLUMNS})`);
      } else if (!columns.some(({ name }) => name === 'subtitle_track_key')) {
        // Older versions kept one track for each video. Which one is not known: those rows wait for the sign-out.
        await db.execAsync(`
          CREATE TABLE video_subtitle_cache_migrate (${COLUMNS});
          INSERT INTO video_subtitle_cache_migrate
            SELECT video_id, '', payload_json, updated_at FROM video_subtitle_cache;
          DROP TABLE video_subtitle_cache;
          ALTER TABLE video_subtitle_cache_migrate RENAME TO video_subtitle_cache;
        `);
      }
      await db.execAsync(
        'CREATE INDEX IF NOT EXISTS idx_video_subtitle_cache_updated_at ON video_subtitle_cache (updated_at)',
      );
    }),
  );
}

const fileOf = (videoId: string, trackKey: string) => cacheFileUri('subtitles', videoId, trackKey);

/** A track as it was downloaded, null when the device has none. */
export async function resolveCachedSubtitleBody(db: Db, videoId: string, trackKey: string): Promise<string | null> {
  // The file first: it does not wait behind other work on the database.
  const body = await readCacheFile(fileOf(videoId, trackKey));
  if (body) return body;
  try {
    const row = await runSerializedDbAccess(() =>
      db.getFirstAsync<{ payload_json: string }>(
        'SELECT payload_json FROM video_subtitle_cache WHERE video_id = ? AND subtitle_track_key = ?',
        [videoId, trackKey],
      ),
    );
    return row && resolveSubtitleBodyFromSqlitePayload(row.payload_json);
  } catch (error) {
    logger.warn(SCOPE, 'Could not read cached subtitles', error);
    return null;
  }
}

/** Never fails: a track that cannot be kept is downloaded again. */
export async function persistSubtitleBody(db: Db, videoId: string, trackKey: string, body: string): Promise<void> {
  const now = new Date().toISOString();
  const uri = fileOf(videoId, trackKey);
  try {
    if (uri) await writeCacheFile(uri, body);
    const payload = uri ? JSON.stringify({ cachedFile: uri, updatedAt: now }) : toPayload(body);
    await runSerializedWrite(() =>
      db.runAsync(
        `INSERT INTO video_subtitle_cache (video_id, subtitle_track_key, payload_json, updated_at) VALUES (?, ?, ?, ?)
         ON CONFLICT (video_id, subtitle_track_key)
         DO UPDATE SET payload_json = excluded.payload_json, updated_at = excluded.updated_at`,
        [videoId, trackKey, payload, now],
      ),
    );
  } catch (error) {
    logger.warn(SCOPE, 'Could not save cached subtitles', error);
  }
}

function resolveSubtitleBodyFromSqlitePayload(payload: string): string | null {
  const record = parseRecord(payload);
  if (record && !isPayload(record)) {
    if (typeof record.rawVtt === 'string') return record.rawVtt;
    // The row only names the file, and that was looked for before the row.
    if ('cachedFile' in record) return null;
  }
  return payload.trim() || null;
}

const toPayload = (body: string) => (isPayload(parseRecord(body)) ? body.trim() : JSON.stringify({ rawVtt: body }));

const isPayload = (record: Record<string, unknown> | null) => Array.isArray(record?.cues);

function parseRecord(text: string): Record<string, unknown> | null {
  if (!text.trimStart().startsWith('{')) return null;
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
}
