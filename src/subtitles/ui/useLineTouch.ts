import { useEffect, useEffectEvent, useState } from 'react';

interface LineTouch {
  onTouch: () => void;
  /** `hasOpened`: something was selected. */
  onEnd: (hasOpened: boolean) => void;
}

/**
 * For words that would leave with their line: the film waits from the first touch on, and goes on when nothing came of it.
 * Call `begin` and `end` with the finger, and `open` with whatever it selects.
 */
export function useLineTouch({ onTouch, onEnd }: LineTouch) {
  const [touch] = useState(() => new Touch());
  const end = () => touch.end(onEnd);
  const endWithLine = useEffectEvent(end);
  useEffect(() => {
    touch.stay(true);
    return () => {
      touch.stay(false);
      endWithLine();
    };
  }, [touch]);
  return { begin: () => touch.begin(onTouch), open: touch.open, end };
}

/** A tap is told together with the end of its touch, before it or after it. */
const TOLD_WITHIN_MS = 50;
/** A second quick tap, which counts for nothing, changes nothing for what the first one has opened. */
const SOON_MS = 1000;

class Touch {
  private isThere = false;
  private isOn = false;
  private openedAt = 0;

  /** A line may have left before its touch is told of. */
  stay(isThere: boolean): void {
    this.isThere = isThere;
  }

  begin(onTouch: LineTouch['onTouch']): void {
    if (this.isOn || !this.isThere) return;
    this.isOn = true;
    onTouch();
  }

  readonly open = (): void => {
    this.openedAt = Date.now();
  };

  end(onEnd: LineTouch['onEnd']): void {
    if (!this.isOn) return;
    this.isOn = false;
    setTimeout(() => onEnd(Date.now() - this.openedAt < SOON_MS), TOLD_WITHIN_MS);
  }
}
