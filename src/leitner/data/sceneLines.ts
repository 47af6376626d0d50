import { logger } from '@/core/logger';
import { runSerializedDbAccess, runSerializedWrite } from '@/core/sqliteQueue';
import type { Db } from '@/platform/databaseTypes';

/** The subtitle line that a card came from, with its place in the film. */
export interface SceneLine {
  startMs: number;
  endMs: number;
  text?: string | null;
  textFa?: string | null;
}

let table: Promise<void> | null = null;

/** Created when the first line is stored or asked for, not at start. */
function ensureSceneLineTable(db: Db): Promise<void> {
  table ??= runSerializedWrite(() =>
    db.execAsync(`
      CREATE TABLE IF NOT EXISTS leitner_scene_lines (
        card_id TEXT PRIMARY KEY NOT NULL, start_ms INTEGER NOT NULL, end_ms INTEGER NOT NULL,
        text TEXT, text_fa TEXT, updated_at TEXT NOT NULL
      )`),
  ).catch((error: unknown) => {
    table = null;
    throw error;
  });
  return table;
}

/** Never fails: a card without its line still has its second of the film. */
export async function storeSceneLine(db: Db, cardId: string, line: SceneLine): Promise<void> {
  const { startMs, endMs, text, textFa } = line;
  if (cardId === '' || !Number.isFinite(startMs) || !(endMs > startMs)) return;
  try {
    await ensureSceneLineTable(db);
    await runSerializedWrite(() =>
      db.runAsync('INSERT OR REPLACE INTO leitner_scene_lines VALUES (?, ?, ?, ?, ?, ?)', [
        cardId,
        Math.round(startMs),
        Math.round(endMs),
        text?.trim() || null,
        textFa?.trim() || null,
        new Date().toISOString(),
      ]),
    );
  } catch (error) {
    logger.warn('scene-clip', 'could not store the scene line', error);
  }
}

export async function readSceneLine(db: Db, cardId: string): Promise<SceneLine | null> {
  try {
    await ensureSceneLineTable(db);
    return await runSerializedDbAccess(() =>
      db.getFirstAsync<SceneLine>(
        `SELECT start_ms AS startMs, end_ms AS endMs, text, text_fa AS textFa
         FROM leitner_scene_lines WHERE card_id = ?`,
        [cardId],
      ),
    );
  } catch {
    return null;
  }
}
