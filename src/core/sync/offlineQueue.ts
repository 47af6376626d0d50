import { getNetworkState } from '@/platform/networkState';
import { isCanceled, isIncomplete, isNetworkError } from '../http/httpError';
import { logger } from '../logger';
import { logoutInProgress } from '../session/logout';
import { createFlight, sendAsNow, type Send } from './flight';
import type { KeptList } from './keptList';
import { uploadOnReturn } from './online';

const AFTER_ADDING_MS = 2_000;
const AFTER_RETURN_MS = 1_000;

interface Settings<Item> {
  /** Where it waits. */
  list: KeptList<Item>;
  /** Names it in the log. */
  tag: string;
  /** The oldest goes first. */
  timeOf: (item: Item) => string;
  afterStartMs: number;
  longestDelayMs?: number;
  /** What is handed in without a network is the learner's to try again: it only waits while nobody knows what became of it. */
  isTriedByHand?: boolean;
  /**
   * Sends what waits, and gives the ids of what need not wait any longer. `isCurrent` tells of an item whether it still
   * waits: a newer one may have taken its place since.
   */
  upload: (items: Item[], send: Send, isCurrent: (item: Item) => Promise<boolean>) => Promise<string[]>;
}

/** Work that the backend does not have yet. It stays on the device, over any number of starts, until it is uploaded. */
export function createOfflineQueue<Item>({
  list,
  tag,
  timeOf,
  afterStartMs,
  longestDelayMs,
  isTriedByHand = false,
  upload,
}: Settings<Item>) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const flight = createFlight();
  const { idOf } = list;
  /** What is being handed in right now waits for that answer. */
  const underWay = new Set<string>();
  /**
   * What still stands in the list because the device was full when it, or a newer one with the same id, was answered. Sent
   * now, it would undo what has been done since.
   */
  const outdated = new Set<string>();
  const nameOf = (item: Item) => `${idOf(item)} ${timeOf(item)}`;
  const isOutdated = (item: Item) => outdated.has(nameOf(item));

  /** Takes the place of an entry with the same id. Fails when the device cannot keep it. */
  async function add(item: Item): Promise<void> {
    await put(item);
    schedule();
  }

  async function put(item: Item): Promise<void> {
    await list.change((items) =>
      [...items.filter((other) => idOf(other) !== idOf(item)), item].sort(
        (a, b) => Date.parse(timeOf(a)) - Date.parse(timeOf(b)),
      ),
    );
    outdated.delete(nameOf(item));
  }

  /** One that was put in anew meanwhile stays. */
  async function crossOut(items: Item[]): Promise<void> {
    const names = items.map(nameOf);
    try {
      await list.change((all) => all.filter((item) => !names.includes(nameOf(item))));
      for (const name of names) outdated.delete(name);
    } catch (error) {
      for (const name of names) outdated.add(name);
      logger.warn(tag, 'could not be crossed out', error);
    }
  }

  /**
   * Hands something in with a request of its own, and gives the answer. It stands in the list from the start: the learner
   * may leave, or the app be closed, before there is an answer. Null when there was none, and it waits for its upload;
   * fails as the request does when it was refused, or when the device cannot keep it either.
   */
  async function handIn<Answer>(item: Item, request: () => Promise<Answer>): Promise<Answer | null> {
    const id = idOf(item);
    const send = sendAsNow();
    underWay.add(id);
    const older = (await list.read().catch(() => [])).filter((other) => idOf(other) === id);
    try {
      await put(item).catch(() => undefined);
      const answer = await send(request);
      await crossOut([...older, item]);
      return answer;
    } catch (error) {
      if (isCanceled(error)) throw error; // it has gone with its learner
      const isUnanswered = isNetworkError(error) || isIncomplete(error);
      // Whoever is just leaving is not told any more, and cannot try again: it waits for their return.
      if (isTriedByHand && isUnanswered && logoutInProgress()) throw error;
      if (isTriedByHand || !isUnanswered) {
        await crossOut([item]);
        // It is undone: what it took the place of waits again.
        for (const one of older) if (isTriedByHand && !isOutdated(one)) await put(one).catch(() => undefined);
        throw error;
      }
      const isKept = await add(item).then(
        () => true,
        (full: unknown) => logger.warn(tag, 'could not be kept for its upload', full),
      );
      if (!isKept) throw error;
      return null;
    } finally {
      underWay.delete(id);
    }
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
  const flush = (): Promise<void> =>
    flight.join(async (send) => {
      try {
        const left = (await list.read()).filter(isOutdated);
        if (left.length > 0) await crossOut(left);
        // One that seems to lead nowhere may still lead to the backend.
        if (!(await getNetworkState()).isConnected) return;
        const waiting = (await list.read()).filter((item) => !isOutdated(item) && !underWay.has(idOf(item)));
        if (waiting.length === 0) return;
        const isCurrent = async (item: Item) =>
          !isOutdated(item) &&
          !underWay.has(idOf(item)) &&
          (await list.read()).some((other) => nameOf(other) === nameOf(item));
        const answered = await upload(waiting, send, isCurrent);
        if (answered.length > 0) await crossOut(waiting.filter((item) => answered.includes(idOf(item))));
      } catch (error) {
        logger.warn(tag, 'flush failed', error);
      }
    });

  /** Uploads soon after the start, and whenever the network or the learner comes back. Gives the stop function. */
  const listen = (isAuthenticated: () => boolean): (() => void) =>
    uploadOnReturn(
      isAuthenticated,
      () => schedule(AFTER_RETURN_MS),
      () => schedule(afterStartMs),
    );

  return { add, handIn, schedule, flush, listen };
}
