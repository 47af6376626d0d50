/*
 * Checks that the sheet reports closings rightly when its messages reach the app late. The mocks
 * put each message into a queue instead of running it, so a test can reopen the sheet between a
 * movement and the news of it. `moveTo` moves the sheet and `tellMovement` queues what the library
 * would tell; `deliver` then runs the queue in order.
 */
import { act, render, screen } from '@testing-library/react-native';
import type { RefObject } from 'react';
import type { SharedValue } from 'react-native-reanimated';
import { ReadySheet } from './ReadySheet';

interface SheetProps {
  ref: RefObject<unknown>;
  animatedIndex: SharedValue<number>;
  onAnimate: (from: number, to: number) => void;
}

/** The thread that moves the sheet. What it tells the app arrives when the app has time: with `deliver`. */
const mockThread = {
  sheet: {} as SheetProps,
  // Replaced at each render by the mocked `useAnimatedReaction`, so it runs the latest callbacks.
  look: () => undefined as void,
  told: [] as (() => void)[],
  snapToIndex: jest.fn(),
};
const moveTo = (index: number) => {
  mockThread.sheet.animatedIndex.value = index;
  mockThread.look();
};
/**
 * The handler is taken now, not at delivery, so a message can reach one from an earlier render.
 */
const tellMovement = (from: number, to: number) => {
  const { onAnimate } = mockThread.sheet;
  mockThread.told.push(() => onAnimate(from, to));
};
/**
 * `splice(0)` empties the queue first: what is queued during delivery waits for the next call.
 */
const deliver = () => act(() => mockThread.told.splice(0).forEach((tell) => tell()));

jest.mock('@gorhom/bottom-sheet', () => ({
  __esModule: true,
  ...jest.requireActual('@gorhom/bottom-sheet/mock'),
  default: (props: SheetProps) => {
    mockThread.sheet = props;
    // Set during render, so the sheet's layout effects already find it.
    props.ref.current = { snapToIndex: mockThread.snapToIndex, close: () => undefined };
    return null;
  },
}));
jest.mock('react-native-worklets', () => ({
  ...jest.requireActual('react-native-worklets/lib/module/mock'),
  scheduleOnRN: (run: (...values: unknown[]) => void, ...values: unknown[]) =>
    void mockThread.told.push(() => run(...values)),
}));
jest.mock('react-native-reanimated', () => {
  const { useRef }: typeof import('react') = jest.requireActual('react');
  return {
    ...jest.requireActual('react-native-reanimated/mock'),
    useAnimatedReaction: (prepare: () => unknown, react: (now: unknown, before: unknown) => void) => {
      const before = useRef<unknown>(null);
      mockThread.look = () => {
        const now = prepare();
        if (now !== before.current) react(now, before.current);
        before.current = now;
      };
    },
  };
});

const onClose = jest.fn();
const onGone = jest.fn();
const draw = (open: boolean) => (
  <ReadySheet {...{ open, onClose, onGone }} snapPoints={['50%']} padding={{ paddingHorizontal: 0, paddingBottom: 0 }}>
    {null}
  </ReadySheet>
);
const turn = (open: boolean) => screen.rerender(draw(open));

// Each test starts with opening 1 up and its messages delivered.
beforeEach(() => {
  jest.useFakeTimers();
  render(draw(false));
  moveTo(-1);
  turn(true);
  tellMovement(-1, 0);
  moveTo(0);
  deliver();
  onClose.mockClear();
  onGone.mockClear();
});
afterEach(() => jest.useRealTimers());

it('stays open when it is opened again before the app has heard how it sank', () => {
  turn(false);
  tellMovement(0, -1);
  moveTo(-0.5);
  moveTo(-1);
  // This is opening 2, while the queued messages belong to 1: the numbers differ, so `onClose`
  // stays silent.
  turn(true);
  deliver();
  expect(onClose).not.toHaveBeenCalled();

  tellMovement(-1, 0);
  moveTo(-0.5);
  moveTo(-1); // pushed down while it still rose, which the library does not tell
  deliver();
  // The sheet is down, but its owner still holds it open, so it is not gone until `turn(false)`.
  expect([onClose.mock.calls.length, onGone.mock.calls.length]).toEqual([1, 0]);
  turn(false);
  expect(onGone).toHaveBeenCalledTimes(1);
});

it('follows the finger when it was opened again while it sank', () => {
  turn(false);
  moveTo(-0.5);
  turn(true);
  moveTo(-0.2);
  deliver();
  mockThread.snapToIndex.mockClear();
  // Time for 20 ticks of the 50 ms timer; the first finds opening 2 shown and stops it.
  jest.advanceTimersByTime(1000);
  expect(mockThread.snapToIndex).not.toHaveBeenCalled();

  tellMovement(0, -1);
  deliver();
  expect(onClose).toHaveBeenCalledTimes(1);
});
