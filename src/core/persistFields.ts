import type { StoreApi } from 'zustand';
import { keyValueStore } from '@/platform/keyValueStore';

interface Options<State, Field extends keyof State> {
  key: string;
  /** What is written to the device; everything else of the store lives in memory only. */
  fields: readonly Field[];
  /** All that a field can be. A stored value that is not among them, of another version perhaps, is dropped. */
  choices?: { [Name in Field]?: readonly State[Name][] };
  /** Repairs or drops stored values before they enter the store. */
  restore?: (stored: Partial<Pick<State, Field>>) => Partial<State>;
  /** Runs once the stored record has been read, was absent, or could not be read. */
  onLoaded: (failure: { error: unknown } | null) => void;
}

/**
 * Keeps some fields of a store on the device, as one JSON text. The stored record is read at once, in the background;
 * it is written again only when one of the fields changes, so a record that could not be read is never overwritten
 * by the defaults. The promise resolves once the record is read: before, the fields say nothing. One that is changed
 * all the same keeps its new value.
 */
export function persistFields<State extends object, Field extends keyof State>(
  store: StoreApi<State>,
  { key, fields, choices = {}, restore = (stored) => stored as Partial<State>, onLoaded }: Options<State, Field>,
): Promise<void> {
  const changedSince = (before: State) => fields.filter((field) => !Object.is(store.getState()[field], before[field]));
  const write = () => {
    const state = store.getState();
    const record = Object.fromEntries(fields.map((field) => [field, state[field]]));
    keyValueStore.setItem(key, JSON.stringify(record)).catch(() => undefined);
  };

  const atFirst = store.getState();
  return (async () => {
    let failure: { error: unknown } | null = null;
    let stored: Partial<State> = {};
    try {
      const text = await keyValueStore.getItem(key);
      if (text !== null) stored = restore(pick(JSON.parse(text), fields, choices));
    } catch (error) {
      failure = { error };
    }
    const newer = changedSince(atFirst);
    for (const field of newer) delete stored[field];
    store.setState(stored);
    if (newer.length > 0) write();
    store.subscribe((_state, before) => {
      if (changedSince(before).length > 0) write();
    });
    onLoaded(failure);
  })();
}

function pick<State, Field extends keyof State>(
  record: unknown,
  fields: readonly Field[],
  choices: { [Name in Field]?: readonly State[Name][] },
): Partial<Pick<State, Field>> {
  if (typeof record !== 'object' || record === null) throw new Error('The stored record is no object');
  const known = { ...record } as Pick<State, Field>;
  const isUsable = (field: Field) => field in known && choices[field]?.includes(known[field]) !== false;
  return Object.fromEntries(fields.filter(isUsable).map((field) => [field, known[field]])) as Partial<
    Pick<State, Field>
  >;
}
