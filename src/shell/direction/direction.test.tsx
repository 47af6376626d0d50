/*
 * Runs the language direction, the script restart and the content locale against fakes of the
 * phone's storage, layout direction and updates. The fakes are shared records that cases change,
 * so they are put back around each case. The clock stands still at one instant, which makes the
 * age of a restart mark exact.
 */
import { act, renderHook } from '@testing-library/react-native';
import { keyValueFailure, storedItems } from '@/platform/fakes/keyValueStore';
import { nativeDirection } from '@/platform/fakes/layoutDirection';
import { reloads } from '@/platform/fakes/updates';
import { useAppStore } from '../preferences/appStore';
import { isRtlLanguage, syncDirectionForLanguage } from './languageDirection';
import { markJsReload, reloadAppNow, takeJsReloadMark } from './reloadApp';
import { useContentLocale } from './useAppRtl';

const NOW = Date.UTC(2026, 0, 1);

beforeEach(() => {
  jest.spyOn(Date, 'now').mockReturnValue(NOW);
  storedItems.clear();
  Object.assign(reloads, { count: 0, failure: null });
  Object.assign(nativeDirection, { rightToLeft: false, forcedOff: 0 });
});
afterEach(() => {
  keyValueFailure.error = null;
  jest.restoreAllMocks();
});

it('counts only Persian, with any region, as right to left', () => {
  expect(['fa', 'FA-ir'].every(isRtlLanguage)).toBe(true);
  // Only a hyphen parts the region off: 'fa_IR' stays whole as 'fa_ir', which is not in the set.
  expect(['fa_IR', 'en', 'en-US', 'ar', 'he', ''].some(isRtlLanguage)).toBe(false);
});

it('forces a right-to-left phone to left to right, and restarts the scripts unless told not to', async () => {
  expect(await syncDirectionForLanguage('fa')).toEqual({ directionChanged: false });
  nativeDirection.rightToLeft = true;
  expect(await syncDirectionForLanguage('en', { shouldReloadApp: false })).toEqual({ directionChanged: true });
  expect([nativeDirection.forcedOff, reloads.count]).toEqual([1, 0]);
  // The fake still reports right to left after being forced, so this call forces it off a second
  // time, now with a restart.
  await syncDirectionForLanguage('fa');
  expect([nativeDirection.forcedOff, reloads.count]).toEqual([2, 1]);
});

it('restarts once for two requests at a time, and marks the restart', async () => {
  const first = reloadAppNow();
  // The first call raises its flag before it first waits, so this one finds a restart under way
  // and gives up at once.
  expect(await reloadAppNow()).toBe(false);
  expect(await first).toBe(true);
  expect(reloads.count).toBe(1);
  expect(await takeJsReloadMark()).toBe(true);
});

it('can be asked again after a restart that failed, and restarts also when the mark cannot be written', async () => {
  reloads.failure = new Error('No bundle');
  expect(await reloadAppNow()).toBe(false);
  reloads.failure = null;
  // A failed write of the mark is swallowed, so it does not keep the restart from going on.
  keyValueFailure.error = new Error('Disk full');
  expect(await reloadAppNow()).toBe(true);
});

it.each([
  [0, true],
  [59_999, true],
  [60_000, false],
  [-1, false],
])('takes a mark %i ms after it was written: %s, and only once', async (age, isFresh) => {
  await markJsReload();
  // The range is half open: 59,999 ms is still fresh, 60,000 is not, and a mark from the future,
  // as after the clock was set back, does not count.
  jest.mocked(Date.now).mockReturnValue(NOW + age);
  expect(await takeJsReloadMark()).toBe(isFresh);
  jest.mocked(Date.now).mockReturnValue(NOW);
  // With the clock back at the time of writing, a mark still in store would be fresh; false shows
  // that the first reading removed it, even when it was stale.
  expect(await takeJsReloadMark()).toBe(false);
});

it('hands out the same content locale until one of its values changes', () => {
  const { result, rerender } = renderHook(useContentLocale);
  const before = result.current;
  rerender({});
  // Compares identity, not content: a new but equal record would make effects and memos that
  // depend on it run again.
  expect(result.current).toBe(before);
  act(() => useAppStore.getState().setLanguage('en'));
  expect(result.current).toMatchObject({ locale: 'en', isRtl: false });
});
