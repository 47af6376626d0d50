import { useEffect, useEffectEvent, useState } from 'react';
import { useReducedMotion } from '@/platform/reducedMotion';

/** From the end of typing to the moment when the speech is over. */
const NOK_BUBBLE_HIDE_MS = 4000;

const TICK_MS = 16;
const LETTER_MS = 22;
const LONGEST_TYPING_MS = 900;

export interface NokSpeech {
  /** New for every utterance. */
  key: string;
  text: string;
}

interface Listeners {
  onTalkingChange?(isTalking: boolean): void;
  onDone?(): void;
}

/** Types a speech letter by letter: gives the part that stands already and the part still to come. */
export function useTypedText(speech: NokSpeech | null, listeners: Listeners): { typed: string; rest: string } {
  const isReduced = useReducedMotion();
  const key = speech?.key;
  const text = speech?.text;
  const [progress, setProgress] = useState({ key, text, count: 0 });
  const tellTalking = useEffectEvent((isTalking: boolean) => listeners.onTalkingChange?.(isTalking));
  const tellDone = useEffectEvent(() => listeners.onDone?.());

  useEffect(() => {
    let hide: ReturnType<typeof setTimeout> | undefined;
    const finish = () => {
      tellTalking(false);
      hide = setTimeout(tellDone, NOK_BUBBLE_HIDE_MS);
    };
    if (text === undefined) {
      tellTalking(false);
      return;
    }
    if (isReduced) {
      finish();
      return () => clearTimeout(hide);
    }
    const length = [...text].length;
    const letterMs = Math.min(LETTER_MS, LONGEST_TYPING_MS / Math.max(1, length));
    const start = Date.now();
    tellTalking(true);
    const ticking = setInterval(() => {
      const count = Math.min(length, Math.ceil((Date.now() - start) / letterMs));
      setProgress({ key, text, count });
      if (count < length) return;
      clearInterval(ticking);
      finish();
    }, TICK_MS);
    return () => {
      clearInterval(ticking);
      clearTimeout(hide);
    };
  }, [key, text, isReduced]);

  // Letters are code points, so that no sign is ever cut in half.
  const letters = [...(text ?? '')];
  const isCurrent = progress.key === key && progress.text === text;
  const count = isReduced ? letters.length : isCurrent ? progress.count : 0;
  return { typed: letters.slice(0, count).join(''), rest: letters.slice(count).join('') };
}
