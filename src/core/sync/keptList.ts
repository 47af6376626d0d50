import { keyValueStore } from '@/platform/keyValueStore';
import { createQueue, type RunInQueue } from '../queue';
import { currentLearner } from './flight';

export interface KeptList<Item> {
  idOf(item: Item): string;
  /** Fails when the device does. A text that is no list is no work that could be sent, and counts as an empty one. */
  read(): Promise<Item[]>;
  /** False where the device has no room for it. It then counts all the same, as long as the learner is here. */
  change(edit: (items: Item[]) => Item[]): Promise<boolean>;
}

interface Settings<Item> {
  /** The oldest stands first. */
  timeOf?: (item: Item) => string;
  /** Told what it holds, as soon as that is known and whenever it is something else. */
  onChange?: (items: Item[]) => void;
  /** It holds one thing at most, which is stored without a list around it. */
  isSingle?: boolean;
}

/** A list that outlives the app, as one text. Of all that have the same id, it keeps the last. */
export function createKeptList<Item>(
  key: string,
  idOf: (item: Item) => string,
  { timeOf = () => '', onChange = () => undefined, isSingle = false }: Settings<Item> = {},
): KeptList<Item> {
  let told = '[]';
  const tidy = (all: Item[]): Item[] => {
    const items = [...new Map(all.map((item) => [idOf(item), item])).values()];
    items.sort((a, b) => Date.parse(timeOf(a)) - Date.parse(timeOf(b)));
    const text = JSON.stringify(items);
    if (text !== told) onChange(items);
    told = text;
    return items;
  };
  /** What a full device has not taken of this learner's. */
  let unwritten: { learner: string | null; items: Item[] } | null = null;
  const write = async (items: Item[]) => {
    unwritten = { learner: currentLearner(), items };
    await keyValueStore.setItem(key, JSON.stringify(isSingle ? (items[0] ?? null) : items));
    unwritten = null;
  };
  const load = async () => {
    if (!unwritten || unwritten.learner !== currentLearner()) {
      return tidy(parse(await keyValueStore.getItem(key), isSingle));
    }
    const { items } = unwritten;
    await write(items).catch(() => undefined); // there may be room by now
    return items;
  };
  return {
    idOf,
    read: () => aloneWithText(key, load),
    change: (edit) =>
      aloneWithText(key, async () => write(tidy(edit(await load())))).then(
        () => true,
        () => false,
      ),
  };
}

const queues = new Map<string, RunInQueue>();

/** Who reads a text to write it anew does so one after the other: two changes at once would lose one of them. */
export function aloneWithText<Result>(key: string, task: () => Promise<Result>): Promise<Result> {
  const queue = queues.get(key) ?? createQueue();
  queues.set(key, queue);
  return queue(task);
}

function parse<Item>(text: string | null, isSingle: boolean): Item[] {
  try {
    const stored: unknown = JSON.parse(text ?? 'null');
    const items = isSingle ? [stored] : stored;
    return Array.isArray(items) ? items.filter((item) => typeof item === 'object' && item !== null) : [];
  } catch {
    return [];
  }
}
