/*
 * Checks both ways in which lockPortrait can end its wait: the window's size changes to upright,
 * or the time limit of 1000 ms passes.
 */
import { Dimensions } from 'react-native';

jest.mock('expo-screen-orientation', () => ({ lockAsync: async () => undefined, OrientationLock: {} }));

const { lockPortrait } = jest.requireActual<typeof import('./orientation')>('./orientation');

const turnTo = (width: number, height: number) =>
  Dimensions.set({
    window: { width, height, scale: 2, fontScale: 1 },
    screen: { width, height, scale: 2, fontScale: 1 },
  });

beforeEach(() => void jest.useFakeTimers());

it('tells that the phone is upright when it has turned, or will not turn', async () => {
  for (const [ends, meanwhile] of [
    ['by turning', () => turnTo(390, 844)],
    ['without turning', () => jest.advanceTimersByTime(2000)],
  ] as const) {
    // Starts each round lying down, since an upright window would resolve at once.
    turnTo(844, 390);
    const told: string[] = [];
    const locking = lockPortrait().then(() => told.push(ends));
    // Lets the lock settle so that the listener and timer exist, yet stays well below the limit.
    await jest.advanceTimersByTimeAsync(100);
    expect(told).toEqual([]);
    meanwhile();
    await locking;
    expect(told).toEqual([ends]);
  }
});
