import { useState } from 'react';

interface WidgetInstalled {
  /** Null until the first check has answered. */
  installed: boolean | null;
  setInstalled(installed: boolean): void;
}

/** Whether Nok stands on the home screen; on a device without widgets he does not. */
export function useNokWidgetInstalled(): WidgetInstalled {
  const [installed, setInstalled] = useState<boolean | null>(false);
  return { installed, setInstalled };
}

type PinResult = 'added' | 'guide';

interface WidgetPin {
  phase: 'idle' | 'waiting' | PinResult;
  /** Asks the launcher to put Nok on the home screen; "guide" when the learner has to do it. */
  pin(): Promise<PinResult>;
  reset(): void;
}

export function useNokWidgetPin(_source: string): WidgetPin {
  const [phase, setPhase] = useState<WidgetPin['phase']>('idle');
  return {
    phase,
    async pin() {
      setPhase('guide');
      return 'guide';
    },
    reset: () => setPhase('idle'),
  };
}
