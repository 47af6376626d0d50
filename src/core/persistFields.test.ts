/*
 * Checks, against a faked device store, how `persistFields` settles a stored record with changes
 * made while it loads, and what it does when the read fails. Each test fills `storedItems` before
 * `start()`, because the read begins at once.
 */
import { create } from 'zustand';
import { keyValueFailure, storedItems } from '@/platform/fakes/keyValueStore';
import { persistFields } from './persistFields';

const KEY = 'settings';
const start = () => {
  const store = create(() => ({ speed: 1, size: 'normal' }));
  return { store, ...persistFields(store, { key: KEY, fields: ['speed', 'size'], onLoaded: () => undefined }) };
};
const record = () => JSON.parse(storedItems.get(KEY) ?? 'null') as unknown;

afterEach(() => {
  keyValueFailure.error = null;
  storedItems.clear();
});

it('lets no late record take back what has changed meanwhile, and keeps the rest of it', async () => {
  storedItems.set(KEY, '{"speed":2,"size":"large"}');
  const { store, loaded } = start();
  store.setState({ speed: 3 });
  await loaded;
  expect(store.getState()).toEqual({ speed: 3, size: 'large' });
  // `loaded` does not wait for the write it sets off, so the event loop gets a turn first.
  await new Promise(setImmediate);
  expect(record()).toEqual({ speed: 3, size: 'large' });
});

it('goes on without a record that it cannot read, and writes only what somebody changes', async () => {
  storedItems.set(KEY, '{"speed":2}');
  keyValueFailure.error = new Error('The disk is full');
  const { store, loaded } = start();
  await loaded;
  keyValueFailure.error = null;
  await new Promise(setImmediate);
  expect(record()).toEqual({ speed: 2 });
  store.setState({ size: 'large' });
  await new Promise(setImmediate);
  // The stored 2 never entered the store, so the write carries the initial speed of 1 along with
  // the new size.
  expect(record()).toEqual({ speed: 1, size: 'large' });
});
