import { logger } from '@/core/logger';
import { keyValueStore } from '@/platform/keyValueStore';
import {
  parseWidgetLeitner,
  parseWidgetSnapshot,
  type WidgetLeitnerRecord,
  type WidgetSnapshot,
} from '../model/widgetRecords';

// The widget is drawn while no screen of the app is open: all that it shows comes from these records.

const SNAPSHOT_KEY = 'noka.widget.snapshot.v1';
const LEITNER_KEY = 'noka.widget.leitner.v1';
const ADDED_KEY = 'noka.widget.added.pending';

export const readWidgetSnapshot = (): Promise<WidgetSnapshot | null> =>
  attempt('snapshot read failed', null, async () => parseWidgetSnapshot(await keyValueStore.getItem(SNAPSHOT_KEY)));

export const writeWidgetSnapshot = (snapshot: WidgetSnapshot): Promise<void> =>
  attempt('snapshot write failed', undefined, () => keyValueStore.setItem(SNAPSHOT_KEY, JSON.stringify(snapshot)));

export const clearWidgetSnapshot = (): Promise<void> =>
  attempt('snapshot clear failed', undefined, () => keyValueStore.removeItem(SNAPSHOT_KEY));

export const readWidgetLeitner = (): Promise<WidgetLeitnerRecord | null> =>
  attempt('leitner read failed', null, async () => parseWidgetLeitner(await keyValueStore.getItem(LEITNER_KEY)));

export const writeWidgetLeitner = (record: WidgetLeitnerRecord): Promise<void> =>
  attempt('leitner write failed', undefined, () => keyValueStore.setItem(LEITNER_KEY, JSON.stringify(record)));

/** Counts a widget that was put on the home screen, for the next time the app runs. */
export const markWidgetAdded = (): Promise<void> =>
  attempt('added flag write failed', undefined, async () =>
    keyValueStore.setItem(ADDED_KEY, String((await readAdded()) + 1)),
  );

/** How many were put there since this was last asked. */
export const takePendingWidgetAdds = (): Promise<number> =>
  attempt('added flag read failed', 0, async () => {
    const count = await readAdded();
    if (count > 0) await keyValueStore.removeItem(ADDED_KEY);
    return count;
  });

const readAdded = async () => Number(await keyValueStore.getItem(ADDED_KEY)) || 0;

async function attempt<T>(failure: string, otherwise: T, task: () => Promise<T>): Promise<T> {
  try {
    return await task();
  } catch (error) {
    logger.warn('NokWidget', failure, error);
    return otherwise;
  }
}
