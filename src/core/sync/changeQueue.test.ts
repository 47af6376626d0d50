/*
 * Drives one change queue through sending, flushing and leaving, against a fake store and a
 * backend played by `answer`. A request waits for `answer` and only then counts as arrived, so a
 * test can hold it, fail it or let it through. The tests then compare what has arrived, and in
 * which order, with what is still kept on the device. All share the one queue, so the store, the
 * arrivals and the answer are reset before each.
 */
import { keyValueFailure, storedItems } from '@/platform/fakes/keyValueStore';
import { HttpError } from '../http/httpError';
import { logger } from '../logger';
import { logout } from '../session/logout';
import { createChangeQueue } from './changeQueue';

interface Meaning {
  card: string;
  meaning: string;
}
const KEY = 'meanings';
/** What has arrived at the backend. */
const arrived: string[] = [];
/**
 * Looked up anew by each request: replacing it changes the later ones, while one already waiting
 * keeps its promise.
 */
let answer = async () => {};
const meanings = createChangeQueue<Meaning>(
  KEY,
  ({ card }) => card,
  async ({ meaning }) => {
    await answer();
    arrived.push(meaning);
  },
);
const change = (meaning: string) => meanings.send({ card: 'home', meaning });
const kept = () => JSON.parse(storedItems.get(KEY) ?? '[]') as Meaning[];

beforeEach(() => {
  keyValueFailure.onlyWrites = true;
  jest.spyOn(logger, 'warn').mockImplementation();
  storedItems.clear();
  arrived.length = 0;
  answer = async () => {};
});

it('sends no older change after a newer one, though a full phone could not cross it out', async () => {
  // The store fails only once the request is being answered: "older" is already written down by
  // then, and can't be crossed out after it has arrived.
  answer = async () => void (keyValueFailure.error = new Error('disk full'));
  await change('older');
  await change('newer');
  await meanings.flush();
  expect(kept()).toMatchObject([{ meaning: 'older' }]);

  keyValueFailure.error = null;
  // With room again the leftover is crossed out without being sent: "older" has arrived only once.
  await meanings.flush();
  expect([arrived, kept()]).toEqual([['older', 'newer'], []]);
});

it.each([
  ['', null],
  [' on a full phone', new Error('disk full')],
])('sends nothing that has waited once the learner has changed it anew%s', async (_where, error) => {
  const changedAt = '2026-05-04T09:00:00.000Z';
  const waiting = ['street', 'home'].map((card) => ({ card, meaning: `older ${card}`, changedAt }));
  storedItems.set(KEY, JSON.stringify(waiting));
  let goOn = () => {};
  // Holds the upload at "street", the first in the list, so that "home" is changed while its older
  // change still waits behind it.
  answer = () => new Promise((resolve) => (goOn = resolve));
  const upload = meanings.flush();
  await new Promise(setImmediate);
  answer = async () => {};
  keyValueFailure.error = error;
  await change('newer');
  goOn();
  await upload;
  keyValueFailure.error = null;
  await meanings.flush();
  expect([arrived, kept()]).toEqual([['newer', 'older street'], []]);
});

it('sends only the latest of what came back to its learner and what they have changed since', async () => {
  const changedAt = '2026-05-05T09:00:00.000Z';
  // Two entries for the same card, the newer one last: a failed flush must not lose it, and the
  // next sends it alone.
  const both = ['older', 'newer'].map((meaning) => ({ card: 'home', meaning, changedAt }));
  storedItems.set(KEY, JSON.stringify(both));
  answer = () => Promise.reject(new Error('no network'));
  await meanings.flush();
  answer = async () => {};
  await meanings.flush();
  expect([arrived, kept()]).toEqual([['newer'], []]);
});

it('sends what has waited also when a newer change came in between and failed', async () => {
  storedItems.set(KEY, JSON.stringify([{ card: 'home', meaning: 'older', changedAt: '2026-05-04T09:00:00.000Z' }]));
  // The learner is told of this failure and can try again, so "newer" is not kept. It must not
  // take the place of "older" either, which nobody would send again.
  answer = () => Promise.reject(new HttpError('Network Error', 'ERR_NETWORK'));
  await expect(change('newer')).rejects.toThrow();
  answer = async () => {};
  await meanings.flush();
  expect([arrived, kept()]).toEqual([['older'], []]);
});

it('tells when something that has waited is refused: what stands on the phone is not so', async () => {
  storedItems.set(KEY, JSON.stringify([{ card: 'home', meaning: 'older', changedAt: '2026-05-04T09:00:00.000Z' }]));
  const onLate = jest.fn();
  // Listening ends at once, but onLate stays set, and flush is called by hand here.
  meanings.listen(() => false, onLate)();
  answer = () => Promise.reject(new HttpError('Network Error', 'ERR_NETWORK'));
  await meanings.flush();
  expect(onLate).not.toHaveBeenCalled();
  // A refusal would come back each time, so the change is crossed out and onLate called; after a
  // network error it stays and nothing is told.
  answer = () => Promise.reject(new HttpError('', 'ERR_BAD_REQUEST', { status: 400, data: null }));
  await meanings.flush();
  expect([onLate.mock.calls.length, kept()]).toEqual([1, []]);
});

it('keeps for the return what fails while the learner is leaving, who cannot try it again', async () => {
  let fail = () => {};
  answer = () =>
    new Promise((_resolve, reject) => (fail = () => reject(new HttpError('Network Error', 'ERR_NETWORK'))));
  const changed = change('newer').catch(() => undefined);
  // The request has to be on its way before the logout begins, and to fail while that is still in
  // progress: only then is the change kept instead of given up.
  await new Promise(setImmediate);
  const leaving = logout();
  fail();
  await Promise.all([leaving, changed]);
  expect(kept()).toMatchObject([{ meaning: 'newer' }]);
});

describe('a change that is made anew while the last one is on its way', () => {
  const noNetwork = () => Promise.reject(new HttpError('Network Error', 'ERR_NETWORK'));
  /** The next request is answered when the returned function is called. */
  function hold(): (answered?: Promise<void>) => void {
    let letGo: (answered?: Promise<void>) => void = () => {};
    const held = new Promise<void>((resolve) => (letGo = (answered) => resolve(answered)));
    // Only one request is held: taking it puts back an answer that lets the following ones
    // through. Passing a rejected promise to letGo makes the held one fail.
    answer = () => {
      answer = async () => {};
      return held;
    };
    return letGo;
  }
  const soon = () => new Promise(setImmediate);

  it('follows it, and only the latest does', async () => {
    const letGo = hold();
    const changes = [change('first')];
    await soon();
    // Both wait behind "first"; "third" takes the place of "second", which is never sent.
    changes.push(change('second'), change('third'));
    await soon();
    letGo();
    await Promise.all(changes);
    expect([arrived, kept()]).toEqual([['first', 'third'], []]);
  });

  it('does not wait for one that hangs, and follows it all the same', async () => {
    // setImmediate stays real because soon() depends on it.
    jest.useFakeTimers({ doNotFake: ['setImmediate'] });
    const letGo = hold();
    const first = change('first');
    await soon();
    const second = change('second');
    await jest.advanceTimersByTimeAsync(5_000);
    // False says that the backend does not have the latest change yet. "first" gets the same
    // answer below although it arrives, since "second" is still to follow.
    expect([await second, arrived]).toEqual([false, []]);
    letGo();
    expect(await first).toBe(false);
    await jest.advanceTimersByTimeAsync(5_000);
    jest.useRealTimers();
    expect([arrived, kept()]).toEqual([['first', 'second'], []]);
  });

  it('is not undone where that one fails, though an older one has waited all the time', async () => {
    // "newer" replaces the waiting "oldest" as well: if that were left over when "older" fails,
    // the flush would send it after "newer" and undo it.
    storedItems.set(KEY, JSON.stringify([{ card: 'home', meaning: 'oldest', changedAt: '2026-05-04T09:00:00.000Z' }]));
    const letGo = hold();
    const older = change('older').catch(() => undefined);
    await soon();
    const newer = change('newer');
    await soon();
    letGo(noNetwork());
    await Promise.all([older, newer]);
    await meanings.flush();
    expect([arrived, kept()]).toEqual([['newer'], []]);
  });
});
