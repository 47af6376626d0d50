import { getNetworkState } from '@/platform/networkState';
import { logger } from '../logger';
import { createFlight, currentLearner } from './flight';
import type { KeptList } from './keptList';
import { uploadOnReturn } from './online';

const AFTER_ADDING_MS = 2_000;
const AFTER_RETURN_MS = 1_000;

interface Settings<Item> {
  /** Where it waits. */
  list: KeptList<Item>;
  /** Names it in the log. */
  tag: string;
  idOf: (item: Item) => string;
  /** The oldest goes first. */
  timeOf: (item: Item) => string;
  afterStartMs: number;
  longestDelayMs?: number;
  /**
   * Sends what waits, and gives the ids of what need not wait any longer. `learner` did the work: nothing may be sent,
   * or shown, as somebody else's.
   */
  send: (items: Item[], learner: string | null) => Promise<string[]>;
}

/** Work that was finished without a network. It stays on the device, over any number of starts, until it is uploaded. */
export function createOfflineQueue<Item>({
  list,
  tag,
  idOf,
  timeOf,
  afterStartMs,
  longestDelayMs,
  send,
}: Settings<Item>) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const flight = createFlight();

  /** Takes the place of an entry with the same id. Fails when the device cannot keep it. */
  async function add(item: Item): Promise<void> {
    await list.change((items) =>
      [...items.filter((other) => idOf(other) !== idOf(item)), item].sort(
        (a, b) => Date.parse(timeOf(a)) - Date.parse(timeOf(b)),
      ),
    );
    schedule();
  }

  /** Uploads after a while; a new call takes the place of one that still waits. */
  function schedule(delayMs = AFTER_ADDING_MS): void {
    clearTimeout(timer);
    timer = setTimeout(() => void uploadAnew(), Math.min(delayMs, longestDelayMs ?? delayMs));
  }

  /** An upload that is under way does not know what was added since. */
  async function uploadAnew(): Promise<void> {
    await flight.running();
    await flush();
  }

  /** Uploads now. Calls meanwhile share one upload; what fails stays for the next. Never rejects. */
  const flush = (): Promise<void> => flight.join(upload);

  async function upload(learner: string | null): Promise<void> {
    try {
      // One that seems to lead nowhere may still lead to the backend.
      if (!(await getNetworkState()).isConnected) return;
      const waiting = await list.read();
      if (waiting.length === 0 || currentLearner() !== learner) return;
      const done = new Set(await send(waiting, learner));
      // Others may have been added since, also in the place of one that was sent.
      const isSent = (item: Item) =>
        done.has(idOf(item)) && waiting.some((sent) => idOf(sent) === idOf(item) && timeOf(sent) === timeOf(item));
      if (done.size > 0) await list.change((items) => items.filter((item) => !isSent(item)));
    } catch (error) {
      logger.warn(tag, 'flush failed', error);
    }
  }

  /** Uploads soon after the start, and whenever the network or the learner comes back. Gives the stop function. */
  const listen = (isAuthenticated: () => boolean): (() => void) =>
    uploadOnReturn(
      isAuthenticated,
      () => schedule(AFTER_RETURN_MS),
      () => schedule(afterStartMs),
    );

  return { add, schedule, flush, listen };
}
