/*
 * Tests error toasts and haptics against fakes that record what they were asked to do. The records
 * and the load counter are shared by the tests, so they are emptied before each one.
 */
import * as platformHaptics from '@/platform/haptics';
import * as platformToast from '@/platform/toast';
import { playHaptic } from './haptics';

type ToastFake = typeof import('@/platform/fakes/toast');

const { toasts, toastService } = platformToast as unknown as ToastFake;
const { vibrations } = platformHaptics as typeof import('@/platform/fakes/haptics');

/** Each test stands for a new run of the app. */
function startApp() {
  // Makes `showErrorToast` load anew, with nothing remembered from an earlier test.
  jest.resetModules();
  // Pins the fake imported above. After the reset the reloaded code would otherwise get a fresh
  // copy, and write to a `toasts` array that the test does not hold.
  jest.doMock('@/platform/toast', () => platformToast);
  return jest.requireActual<typeof import('@/core/showErrorToast')>('@/core/showErrorToast');
}

beforeEach(() => {
  toasts.length = 0;
  toastService.loads = 0;
  vibrations.length = 0;
});

it.each([true, false])('asks for the toast service once, missing: %p', async (missing) => {
  toastService.missing = missing;
  const { showErrorToast } = startApp();
  showErrorToast('Not saved');
  showErrorToast('Not deleted');
  // Gives promise callbacks two turns of the microtask queue before the outcome is read.
  await Promise.resolve();
  await Promise.resolve();
  expect(toastService.loads).toBe(1);
  const shown = ['Not saved', 'Not deleted'].map((title) => ({ title, preset: 'error', haptic: 'error' }));
  expect(toasts).toEqual(missing ? [] : shown);
});

it('plays each kind of haptic, and survives a device without any', async () => {
  // Seven kinds lead to six vibrations, since `none` asks for nothing.
  for (const kind of ['tap', 'press', 'select', 'success', 'warning', 'error', 'none'] as const) playHaptic(kind);
  expect(vibrations).toEqual(['light', 'medium', 'selection', 'success', 'warning', 'error']);

  const unhandled = jest.fn();
  process.on('unhandledRejection', unhandled);
  jest.spyOn(platformHaptics, 'vibrate').mockRejectedValue(new Error('no hardware'));
  playHaptic('tap');
  // Node raises `unhandledRejection` only after the microtasks have run, so the listener stays on
  // for one more turn of the event loop.
  await new Promise((resolve) => setImmediate(resolve));
  process.off('unhandledRejection', unhandled);
  expect(unhandled).not.toHaveBeenCalled();
});
