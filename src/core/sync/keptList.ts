import { keyValueStore, type KeyValueStore } from '@/platform/keyValueStore';
import { createQueue, type RunInQueue } from '../queue';

export interface KeptList<Item> {
  idOf(item: Item): string;
  /** Fails when the device does. A text that is no list is no work that could be sent, and counts as an empty one. */
  read(): Promise<Item[]>;
  /** False where the device has no room for it. It then counts all the same, as long as the app runs. */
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
  const write = (text: string) => {
    unwritten.set(key, text);
    return keptTexts.setItem(key, text);
  };
  const load = async () => {
    const text = unwritten.get(key);
    if (text !== undefined) await write(text).catch(() => undefined); // there may be room by now
    return tidy(parse(await keptTexts.getItem(key), isSingle));
  };
  return {
    idOf,
    read: () => aloneWithText(key, load),
    change: (edit) =>
      aloneWithText(key, async () => {
        const items = tidy(edit(await load()));
        await write(JSON.stringify(isSingle ? (items[0] ?? null) : items));
      }).then(
        () => true,
        () => false,
      ),
  };
}

/** What a full device has no room for, by its key. */
const unwritten = new Map<string, string>();

/** The texts on the device, and those that it has no room for. */
export const keptTexts: KeyValueStore = {
  getKeys: async () => [...new Set([...unwritten.keys(), ...(await keyValueStore.getKeys())])],
  getItem: async (key) => unwritten.get(key) ?? keyValueStore.getItem(key),
  setItem: (key, text) => keyValueStore.setItem(key, text).then(() => void unwritten.delete(key)),
  removeItem: (key) => keyValueStore.removeItem(key).then(() => void unwritten.delete(key)),
};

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
