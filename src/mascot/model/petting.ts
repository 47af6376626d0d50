/** How Nok takes the taps on him: pets, tickles, a spin that makes him dizzy, and a pout when pestered. */
interface PettingState {
  /** The times of the latest taps. */
  taps: readonly number[];
  /** When the dizzy spell ends; 0 while he is not dizzy. */
  dizzyEnd: number;
  /** Taps before this do not pet. */
  lockEnd: number;
  /** The lock is a tickle's, which five quick taps still break. */
  isTickled: boolean;
  pets: number;
}

type PettingReaction =
  | { kind: 'none' }
  | { kind: 'pout' }
  | { kind: 'spin' }
  | { kind: 'tickle' }
  | { kind: 'pet'; variant: number; speaks: boolean };

export const CALM: PettingState = { taps: [], dizzyEnd: 0, lockEnd: 0, isTickled: false, pets: 0 };

export const TICKLE_MS = 2600;
const DIZZY_MS = 4900;
const POUT_MS = 4000;
const PESTERED_AFTER_MS = 2000;
const TAP_MEMORY_MS = 2000;
const POUT_TAPS = 3;
const SPIN_TAPS = 5;
const TICKLE_EVERY = 4;

export function tapNok(before: PettingState, now: number): { state: PettingState; reaction: PettingReaction } {
  const state = { ...before, taps: [...before.taps.filter((tap) => now - tap < TAP_MEMORY_MS), now] };
  const isLocked = now < state.lockEnd;
  const spins = state.taps.length >= SPIN_TAPS;
  if (isLocked && now >= state.dizzyEnd && !(state.isTickled && spins)) return { state, reaction: { kind: 'none' } };

  if (state.dizzyEnd > 0 && now < state.dizzyEnd + PESTERED_AFTER_MS && state.taps.length >= POUT_TAPS) {
    const pouting = { ...state, taps: [], dizzyEnd: 0, lockEnd: now + POUT_MS, isTickled: false };
    return { state: pouting, reaction: { kind: 'pout' } };
  }
  if (spins) {
    const end = now + DIZZY_MS;
    return {
      state: { ...state, taps: [], dizzyEnd: end, lockEnd: end, isTickled: false },
      reaction: { kind: 'spin' },
    };
  }
  if (isLocked) return { state, reaction: { kind: 'none' } };

  const pets = state.pets + 1;
  if (pets % TICKLE_EVERY === 0) {
    return {
      state: { ...state, pets, lockEnd: now + TICKLE_MS, isTickled: true },
      reaction: { kind: 'tickle' },
    };
  }
  return { state: { ...state, pets }, reaction: { kind: 'pet', variant: pets % 3, speaks: pets % 2 === 1 } };
}
