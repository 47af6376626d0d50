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

interface PersistedFields {
  /** Resolves once the record is read: before, the fields say nothing. One that is changed all the same keeps its new value. */
  loaded: Promise<void>;
  /** Takes the fields from the device again, where somebody else has changed the record. */
  readAnew(): Promise<void>;
  /** The fields are as they were at first, and the device keeps nothing of them. */
  forget(): Promise<void>;
}

/**
 * Keeps some fields of a store on the device, as one JSON text. The stored record is read at once, in the background;
 * it is written again only when one of the fields changes, so a record that could not be read is never overwritten
 * by the defaults.
 */
export function persistFields<State extends object, Field extends keyof State>(
  store: StoreApi<State>,
  { key, fields, choices = {}, restore = (stored) => stored as Partial<State>, onLoaded }: Options<State, Field>,
): PersistedFields {
  const changedSince = (before: State) => fields.filter((field) => !Object.is(store.getState()[field], before[field]));
  const write = () => {
    const state = store.getState();
    const record = Object.fromEntries(fields.map((field) => [field, state[field]]));
    keyValueStore.setItem(key, JSON.stringify(record)).catch(() => undefined);
  };

  const read = async (): Promise<Partial<State>> => {
    const text = await keyValueStore.getItem(key);
    return text === null ? {} : restore(pick(JSON.parse(text), fields, choices));
  };

  const atFirst = store.getState();
  const loaded = (async () => {
    let failure: { error: unknown } | null = null;
    const stored = await read().catch((error: unknown): Partial<State> => {
      failure = { error };
      return {};
    });
    const newer = changedSince(atFirst);
    for (const field of newer) delete stored[field];
    store.setState(stored);
    if (newer.length > 0) write();
    store.subscribe((_state, before) => {
      if (changedSince(before).length > 0) write();
    });
    onLoaded(failure);
  })();

  const setTo = async (record: Partial<State>) => {
    await loaded;
    store.setState({
      ...Object.fromEntries(fields.map((field) => [field, atFirst[field]])),
      ...record,
    } as Partial<State>);
  };
  return {
    loaded,
    readAnew: async () => setTo(await read().catch(() => ({}))),
    async forget() {
      await setTo({});
      await keyValueStore.removeItem(key);
    },
  };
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
