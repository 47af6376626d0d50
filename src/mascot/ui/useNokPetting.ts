/*
 * Passes each tap with its time to tapNok, keeps the state it returns and plays the reaction it
 * names. Later parts of a reaction run on timers that are kept in one set, so that unmounting can
 * cancel all of them.
 */
import { useEffect, useRef, useState, type RefObject } from 'react';
import { pickNokLine } from '../data/pickNokLine';
import type { NokSituation } from '../model/nokLines';
import type { NokHandle } from '../model/nokMood';
import { CALM, tapNok, TICKLE_MS } from '../model/petting';

const DIZZY_AFTER_SPIN_MS = 1900;
const COMPLAINT_AFTER_SPIN_MS = 6900;
const COMPLAINT_AFTER_POUT_MS = 1200;

/** Turns taps on a placed Nok into his reactions; `speak` gets what he says to them. */
export function useNokPetting(
  nok: RefObject<NokHandle | null>,
  speak?: (text: string) => void,
): { onPet: () => void; tickled: boolean } {
  const [tickled, setTickled] = useState(false);
  const state = useRef(CALM);
  const timers = useRef(new Set<ReturnType<typeof setTimeout>>());
  useEffect(() => {
    // The set is changed in place and never replaced, so this reference also covers timers added
    // later.
    const pending = timers.current;
    return () => pending.forEach(clearTimeout);
  }, []);

  const later = (delay: number, action: () => void) => {
    const timer = setTimeout(() => {
      timers.current.delete(timer);
      action();
    }, delay);
    timers.current.add(timer);
  };
  const say = (situation: NokSituation) => {
    // Without a speak callback no line is picked at all.
    const line = speak && pickNokLine(situation);
    if (line) speak(line.text);
  };

  const onPet = () => {
    const { state: next, reaction } = tapNok(state.current, Date.now());
    state.current = next;
    switch (reaction.kind) {
      case 'pet':
        nok.current?.pet(reaction.variant);
        if (reaction.speaks) say('petting');
        break;
      case 'tickle':
        setTickled(true);
        later(TICKLE_MS, () => setTickled(false));
        say('tickled');
        break;
      case 'spin':
        // The spin ends the tickled state early, without waiting for its timer.
        setTickled(false);
        nok.current?.fire('spin');
        later(DIZZY_AFTER_SPIN_MS, () => nok.current?.fire('dizzy'));
        later(COMPLAINT_AFTER_SPIN_MS, () => {
          // A dizzyEnd of 0 cancels this complaint. It is set to 0 before he speaks, so he does
          // not complain twice about the same spin.
          if (state.current.dizzyEnd === 0) return;
          state.current = { ...state.current, dizzyEnd: 0 };
          say('tooManyTaps');
        });
        break;
      case 'pout':
        nok.current?.fire('pout');
        later(COMPLAINT_AFTER_POUT_MS, () => say('tooManyTaps'));
    }
  };
  return { onPet, tickled };
}
