import type { NokThinkAct } from '@/mascot/model/nokMood';

const ACTS: readonly NokThinkAct[] = ['lens', 'dig', 'book'];

let last: NokThinkAct | null = null;

/** An act at random, never the one that was drawn last. */
export function drawThinkAct(random: () => number = Math.random): NokThinkAct {
  const others = ACTS.filter((act) => act !== last);
  last = others[Math.floor(random() * others.length)] ?? 'lens';
  return last;
}
