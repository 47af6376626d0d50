import { keyValueStore } from '@/platform/keyValueStore';

export interface KeptList<Item> {
  /** Fails when the device does. A text that is no list is no work that could be sent, and counts as an empty one. */
  read(): Promise<Item[]>;
  change(edit: (items: Item[]) => Item[]): Promise<void>;
}

/** A list that outlives the app, as one text. Each key has one of these: two changes at once would lose one of them. */
export function createKeptList<Item>(key: string): KeptList<Item> {
  let lastChange: Promise<unknown> = Promise.resolve();
  const alone = <Result>(task: () => Promise<Result>): Promise<Result> => {
    const done = lastChange.then(task);
    lastChange = done.catch(() => undefined);
    return done;
  };
  const load = async () => parse<Item>(await keyValueStore.getItem(key));
  return {
    read: () => alone(load),
    change: (edit) => alone(async () => keyValueStore.setItem(key, JSON.stringify(edit(await load())))),
  };
}

function parse<Item>(text: string | null): Item[] {
  try {
    const stored: unknown = JSON.parse(text ?? '[]');
    return Array.isArray(stored) ? stored.filter((item) => typeof item === 'object' && item !== null) : [];
  } catch {
    return [];
  }
}
