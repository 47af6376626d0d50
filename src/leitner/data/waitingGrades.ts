import type { Db } from '@/platform/databaseTypes';
import { countPending } from './leitnerReads';

let waits = false;

/** Whether the backend lacks grades of this device, as far as was last seen. */
export const hasWaitingGrades = (): boolean => waits;

export const noteWaitingGrade = (): void => {
  waits = true;
};

export async function lookForWaitingGrades(db: Db): Promise<void> {
  waits = (await countPending(db)).ungradedCount > 0;
}
