/*
 * Replays lists of tap times through tapNok, handing each returned state to the next call, and
 * compares the reactions as short strings.
 */
import { CALM, tapNok } from './petting';

/** What he makes of taps at these times, in ms. */
function tapsAt(...times: number[]): string[] {
  let state = CALM;
  return times.map((time) => {
    // The offset keeps the clock away from 0, which in the state means that he is not dizzy.
    const tap = tapNok(state, 100_000 + time);
    state = tap.state;
    const { reaction } = tap;
    return reaction.kind === 'pet' ? `pet ${reaction.variant}${reaction.speaks ? ' speaks' : ''}` : reaction.kind;
  });
}

/**
 * Gaps of 3000 ms outlast both the memory for taps and the lock of a tickle, so no tap affects how
 * the next is timed.
 */
const SLOW = [0, 3000, 6000, 9000, 12_000, 15_000];

it.each([
  [
    'slow taps pet, and every fourth tickles',
    SLOW,
    ['pet 1 speaks', 'pet 2', 'pet 0 speaks', 'tickle', 'pet 2 speaks', 'pet 0'],
  ],
  [
    'five quick taps spin him, the tickle of the fourth notwithstanding',
    [0, 200, 400, 600, 800],
    [...first(3), 'tickle', 'spin'],
  ],
  [
    'a tickle takes no single tap',
    [...SLOW.slice(0, 4), 10_000, 11_500, 11_700],
    [...first(3), 'tickle', 'none', 'none', 'pet 2 speaks'],
  ],
  [
    'three taps on a dizzy Nok make him pout, and then he takes none',
    [0, 1, 2, 3, 4, 3000, 3200, 3400, 7399, 7401],
    [...first(3), 'tickle', 'spin', 'none', 'none', 'pout', 'none', 'pet 2 speaks'],
  ],
  [
    'two taps leave him dizzy',
    [0, 1, 2, 3, 4, 3000, 3200, 7000],
    [...first(3), 'tickle', 'spin', 'none', 'none', 'pet 2 speaks'],
  ],
])('%s', (_what, times, reactions) => {
  expect(tapsAt(...times)).toEqual(reactions);
});

/**
 * The opening reactions from a calm start: the variant is the pet count modulo 3, and odd counts
 * speak. It holds for up to three, since the fourth tickles.
 */
function first(count: number): string[] {
  return ['pet 1 speaks', 'pet 2', 'pet 0 speaks'].slice(0, count);
}
