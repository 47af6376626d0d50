import { getNetworkState } from '@/platform/networkState';
import { isCanceled, isIncomplete, isNetworkError, refusalOf } from '../http/httpError';
import { logger } from '../logger';
import { withTimeout } from '../withTimeout';
import { createFlight, sendAsNow, type Send } from './flight';
import type { KeptList } from './keptList';
import { uploadOnReturn } from './online';

const AFTER_ADDING_MS = 2_000;
const AFTER_RETURN_MS = 1_000;
/** The usual network has answered by then. */
const HANGS_AFTER_MS = 3_000;

interface Settings<Item> {
  /** Where it waits: the latest wish for each thing. */
  list: KeptList<Item>;
  /** Names it in the log. */
  tag: string;
  /** Whether what was handed in waits for its upload after such a failure. Else its caller is told. */
  waitsAfter?: (error: unknown) => boolean;
  /** Else each goes with a request of its own. */
  goTogether?: boolean;
  /** Sends what waits, and gives the ids of what need not wait any longer. Fails where the rest need not be tried now. */
  upload: (items: [Item, ...Item[]], send: Send) => Promise<string[]>;
}

/**
 * Work that the backend does not have yet. It stays on the device, over any number of starts, until it is uploaded. One
 * request at a time is under way for each thing: what was overtaken is not sent any more, and what was under way is
 * followed by the latest wish.
 */
export function createOfflineQueue<Item>({
  list,
  tag,
  waitsAfter = (error) => isNetworkError(error) || isIncomplete(error),
  goTogether = false,
  upload,
}: Settings<Item>) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const flight = createFlight();
  const { idOf } = list;
  const underWay = new Map<string, Promise<unknown>>();

  function occupy<Answer>(items: Item[], request: Promise<Answer>): Promise<Answer> {
    const end = request.catch(() => undefined);
    for (const item of items) underWay.set(idOf(item), end);
    return request.finally(() => items.forEach((item) => underWay.delete(idOf(item))));
  }

  /** Takes a wish out, or puts others in its place. False when something newer stands there. */
  async function replace(wish: Item, others: Item[] = []): Promise<boolean> {
    let isLatest = true;
    await list.change((items) => {
      const rest = items.filter((item) => !isEqual(item, wish));
      isLatest = !rest.some((item) => idOf(item) === idOf(wish));
      return isLatest ? [...others, ...rest] : rest;
    });
    return isLatest;
  }

  /**
   * Hands something in with a request of its own, and gives the answer. It stands in the list from the start: the learner
   * may leave, or the app be closed, before there is an answer. Null when it waits for its upload, or something newer has
   * taken its place; fails as the request does when it was refused, or when the device cannot keep it either.
   */
  async function handIn<Answer>(item: Item, request: () => Promise<Answer>): Promise<Answer | null> {
    const id = idOf(item);
    const send = sendAsNow();
    let older: Item[] = [];
    const isKept = await list.change((items) => {
      older = items.filter((other) => idOf(other) === id);
      return [...items, item];
    });
    for (let last = underWay.get(id); last; last = underWay.get(id)) {
      // Nobody waits for one that hangs: what follows it is uploaded.
      await send(() => withTimeout(last, HANGS_AFTER_MS).catch(() => void last.then(() => schedule(0))));
      const isLatest = (await list.read()).some((other) => isEqual(other, item));
      if (!isLatest || underWay.get(id) === last) return null;
    }
    try {
      const answer = await occupy([item], send(request));
      return (await replace(item)) ? answer : null;
    } catch (error) {
      if (isCanceled(error)) throw error; // it has gone with its learner
      if (isKept && waitsAfter(error)) schedule();
      // It is undone, and what it took the place of waits again.
      else if (await replace(item, older)) throw error;
      return null;
    }
  }

  /** Uploads after a while; a new call takes the place of one that still waits. */
  function schedule(delayMs = AFTER_ADDING_MS): void {
    clearTimeout(timer);
    timer = setTimeout(() => void uploadAnew(), delayMs);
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
        const ids = (await list.read()).map(idOf);
        // One that seems to lead nowhere may still lead to the backend.
        if (!(await getNetworkState()).isConnected) return;
        for (const part of goTogether ? [ids] : ids.map((id) => [id])) {
          const latest = await list.read();
          const items = latest.filter((item) => part.includes(idOf(item)) && !underWay.has(idOf(item)));
          if (!isSome(items)) continue;
          const done = await occupy(items, upload(items, send)).catch((error: unknown) => {
            if (goTogether || refusalOf(error) === null) throw error;
            return part; // it would be refused each time
          });
          for (const item of items) if (done.includes(idOf(item))) await replace(item);
        }
      } catch (error) {
        logger.warn(tag, 'flush failed', error);
      }
    });

  /** Uploads soon after the start, and whenever the network or the learner comes back. Gives the stop function. */
  const listen = (isAuthenticated: () => boolean, afterStartMs = 2_000): (() => void) =>
    uploadOnReturn(
      isAuthenticated,
      () => schedule(AFTER_RETURN_MS),
      () => schedule(afterStartMs),
    );

  return { handIn, schedule, uploadAnew, flush, listen };
}

const isEqual = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);
const isSome = <Item>(items: Item[]): items is [Item, ...Item[]] => items.length > 0;
