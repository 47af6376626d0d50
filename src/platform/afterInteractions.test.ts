/*
 * Moves the clock and an idle queue by hand, to check both waits of afterInteractions in turn.
 */
import { afterInteractions } from './afterInteractions';

it('waits for the screen to settle and the scripts to rest, and can be cancelled until then', () => {
  jest.useFakeTimers();
  const resting = new Map<number, () => void>();
  Object.assign(globalThis, {
    requestIdleCallback: (task: () => void) => resting.set(resting.size + 1, task).size,
    cancelIdleCallback: (id: number) => resting.delete(id),
  });
  const task = jest.fn();

  afterInteractions(task);
  jest.advanceTimersByTime(300);
  expect(resting.size).toBe(0);
  jest.advanceTimersByTime(200);
  expect(task).not.toHaveBeenCalled();
  resting.get(1)?.();
  expect(task).toHaveBeenCalledTimes(1);

  // Cancelled at once, the first never reaches the queue. The second joins the task run earlier,
  // which the map still holds, making two.
  afterInteractions(task)();
  const cancel = afterInteractions(task);
  jest.advanceTimersByTime(500);
  expect(resting.size).toBe(2);
  cancel();
  expect(resting.size).toBe(1);
});
