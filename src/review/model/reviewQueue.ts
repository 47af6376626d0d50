import type { LeitnerWordRow } from '@/leitner/model/leitnerWord';

/** The handle through which an edited or deleted card changes a running review, and comes back when that fails. */
export interface ReviewQueueController {
  /** A copy of the queue; its first card is the one on screen. */
  getQueueSnapshot(): LeitnerWordRow[];
  setQueueSnapshot(queue: LeitnerWordRow[]): void;
  /** How many cards the session has in all. */
  getSnapshotTotal(): number;
  setSnapshotTotal(total: number): void;
  /** The card on screen was taken away. */
  onRemoveHeadSideEffects(): void;
  /** It came back. */
  resetHeadSideEffects(): void;
  reconcileFromDatabase?(): Promise<void>;
}
