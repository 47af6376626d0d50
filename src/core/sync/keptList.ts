import { keyValueStore } from '@/platform/keyValueStore';
import { createQueue, type RunInQueue } from '../queue';

export interface KeptList<Item> {
  idOf(item: Item): string;
  /** Fails when the device does. A text that is no list is no work that could be sent, and counts as an empty one. */
  read(): Promise<Item[]>;
  change(edit: (items: Item[]) => Item[]): Promise<void>;
}

/**
 * A list that outlives the app, as one text. It has one item with each id: where something older came back to its learner,
 * the latest counts. `onChange` is told what it holds, as soon as that is known and whenever it is something else.
 */
export function createKeptList<Item>(
  key: string,
  idOf: (item: Item) => string,
  onChange: (items: Item[]) => void = () => undefined,
): KeptList<Item> {
  let told = '[]';
  const tell = (items: Item[]) => {
    const text = JSON.stringify(items);
    if (text !== told) onChange(items);
    told = text;
    return items;
  };
  const load = async () => {
    const items = parse<Item>(await keyValueStore.getItem(key));
    return tell([...new Map(items.map((item) => [idOf(item), item])).values()]);
  };
  return {
    idOf,
    read: () => aloneWithText(key, load),
    change: (edit) =>
      aloneWithText(key, async () => {
        const items = edit(await load());
        await keyValueStore.setItem(key, JSON.stringify(items));
        tell(items);
      }),
  };
}

const queues = new Map<string, RunInQueue>();

/** Who reads a text to write it anew does so one after the other: two changes at once would lose one of them. */
export function aloneWithText<Result>(key: string, task: () => Promise<Result>): Promise<Result> {
  const queue = queues.get(key) ?? createQueue();
  queues.set(key, queue);
  return queue(task);
}

function parse<Item>(text: string | null): Item[] {
  try {
    const stored: unknown = JSON.parse(text ?? '[]');
    return Array.isArray(stored) ? stored.filter((item) => typeof item === 'object' && item !== null) : [];
  } catch {
    return [];
  }
}
