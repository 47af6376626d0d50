/*
 * Chooses an act, keeps a line that fits it, and swaps that line for a gag's line for a short
 * time. Taps and the chance timer both go through tryGag, which refuses while a gag is running.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useReducedMotion } from '@/platform/reducedMotion';
import { NOK_LINES, type NokLine } from '../model/nokLines';
import type { NokThinkAct } from '../model/nokMood';

const LINES: Record<NokThinkAct, { work: NokLine[]; gag: NokLine[] }> = {
  lens: { work: NOK_LINES.thinkLens, gag: NOK_LINES.thinkLensGag },
  dig: { work: NOK_LINES.thinkDig, gag: NOK_LINES.thinkDigGag },
  book: { work: NOK_LINES.thinkBook, gag: NOK_LINES.thinkBookGag },
};
const GAG_MS = 2300;
const FIRST_CHANCE = { from: 1300, to: 2500, share: 0.45 };
/**
 * Even the shortest wait, 3400 ms, is longer than a gag, so a gag begun by chance is over before
 * the next chance.
 */
const LATER_CHANCE = { from: 3400, to: 5000, share: 0.6 };

interface ThinkingAct {
  act: NokThinkAct;
  line: NokLine | undefined;
  /** Whether the gag has started. */
  tryGag(): boolean;
}

/** What he is busy with and what he says to it, with small comic moments that come by chance or by a tap. */
export function useThinkingAct(
  given: NokThinkAct | undefined,
  canGagByChance: boolean,
  onGag: () => void,
): ThinkingAct {
  const isReduced = useReducedMotion();
  const [drawn] = useState(() => given ?? drawThinkAct());
  const act = given ?? drawn;
  const [scene, setScene] = useState(() => ({ act, line: pickLine(LINES[act].work) }));
  // Set during rendering, so React renders again before anything is shown and a line never appears
  // with the wrong act.
  if (scene.act !== act) setScene({ act, line: pickLine(LINES[act].work, scene.line) });
  const speak = (lines: NokLine[]) => setScene((before) => ({ act, line: pickLine(lines, before.line) }));

  // Serves as the timer and as the sign that a gag is running, so it must be set back to null when
  // the gag ends.
  const gagEnd = useRef<ReturnType<typeof setTimeout>>(null);
  const hasReadBook = useRef(false);
  useEffect(
    () => () => {
      // A timer left from the old act would bring back that act's line.
      if (gagEnd.current) clearTimeout(gagEnd.current);
      gagEnd.current = null;
      hasReadBook.current = false;
    },
    [act],
  );

  const tryGag = () => {
    // The book gag plays once until the act changes; the others may repeat.
    if (isReduced || gagEnd.current || (act === 'book' && hasReadBook.current)) return false;
    hasReadBook.current = act === 'book';
    onGag();
    speak(LINES[act].gag);
    gagEnd.current = setTimeout(() => {
      gagEnd.current = null;
      speak(LINES[act].work);
    }, GAG_MS);
    return true;
  };

  const chance = useEffectEvent(tryGag);
  useEffect(() => {
    if (!canGagByChance || isReduced) return;
    let wait: ReturnType<typeof setTimeout>;
    const waitFor = ({ from, to, share }: typeof FIRST_CHANCE) => {
      wait = setTimeout(
        () => {
          if (Math.random() < share) chance();
          // The next wait is planned whether or not the gag came. A random value of 0.5 makes the
          // first wait 1300 + 0.5 * 1200 = 1900 ms.
          waitFor(LATER_CHANCE);
        },
        from + Math.random() * (to - from),
      );
    };
    waitFor(FIRST_CHANCE);
    return () => clearTimeout(wait);
  }, [canGagByChance, isReduced, act]);

  return { act, line: scene.line, tryGag };
}

/** A line at random, not the one shown now. */
function pickLine(lines: readonly NokLine[], shown?: NokLine): NokLine | undefined {
  // A single line is kept even if it is shown now, since filtering would leave nothing; an empty
  // list gives undefined.
  const others = lines.length > 1 ? lines.filter(({ id }) => id !== shown?.id) : lines;
  return others[Math.floor(Math.random() * others.length)];
}

const ACTS: readonly NokThinkAct[] = ['lens', 'dig', 'book'];

/**
 * Shared by all callers, so two components mounted one after the other draw different acts.
 */
let last: NokThinkAct | null = null;

/** An act at random, never the one that was drawn last. */
export function drawThinkAct(random: () => number = Math.random): NokThinkAct {
  const others = ACTS.filter((act) => act !== last);
  // With 0.5 each time, the first draw takes index 1 of three, "dig"; the second takes index 1 of
  // "lens" and "book", "book".
  last = others[Math.floor(random() * others.length)] ?? 'lens';
  return last;
}
