/*
 * Checks that a queue runs its tasks strictly one after another, that a failure reaches only the
 * caller of that task, and that a queue waiting for itself is reported. Tasks pause in the middle,
 * so that any overlap would show in the order of the log.
 */
import { createSqliteQueue, runSerializedDbAccess, runSerializedWrite } from './sqliteQueue';

it('runs one task at a time, in order, and tells a failure only to its own caller', async () => {
  const run = createSqliteQueue();
  const log: string[] = [];
  const task =
    (name: string, fails = false) =>
    async () => {
      log.push(`${name} begins`);
      await new Promise(setImmediate);
      log.push(`${name} ends`);
      if (fails) throw new Error(name);
      return name;
    };
  const given = [run(task('first')), run(task('second', true)), run(task('third'))];
  // Even the first task does not begin within the call that queues it.
  expect(log).toEqual([]);
  expect(await Promise.allSettled(given)).toEqual([
    { status: 'fulfilled', value: 'first' },
    { status: 'rejected', reason: new Error('second') },
    { status: 'fulfilled', value: 'third' },
  ]);
  expect(log).toEqual(['first', 'second', 'third'].flatMap((name) => [`${name} begins`, `${name} ends`]));
});

it('puts reads and writes of the user database into one order', async () => {
  const log: string[] = [];
  // The read is queued first and pauses before it logs; with separate queues the write would
  // overtake it.
  const read = runSerializedDbAccess(async () => {
    await new Promise(setImmediate);
    log.push('read');
  });
  await runSerializedWrite(() => log.push('write'));
  await read;
  expect(log).toEqual(['read', 'write']);
});

it('tells a developer whose task waits for another task of its own queue', async () => {
  jest.useFakeTimers();
  const printed = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const run = createSqliteQueue('test');
  // The outer task waits for the inner one, which cannot begin before the outer ends. The promise
  // never settles, so it is not awaited; the warning is due after 4,000 ms.
  void run(() => run(() => 'never'));
  await jest.advanceTimersByTimeAsync(5_000);
  expect(printed).toHaveBeenCalledWith(expect.stringContaining('test queue has not moved'));
  jest.useRealTimers();
});
