import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useRef, useState } from 'react';
import { logger } from '@/core/logger';
import { onAppStateChange } from '@/platform/appState';
import { countHomeWidgets, pinHomeWidget } from '@/platform/homeWidget';
import { widgetAnalytics, type WidgetPromptSource } from './widgetAnalytics';
import { NOK_WIDGET_NAME } from './widgetName';

/** The longest wait for a widget that the learner was asked to pin. */
const PIN_WAIT_MS = 10_000;
const POLL_MS = 1_000;

export async function isNokWidgetInstalled(): Promise<boolean> {
  try {
    return (await countHomeWidgets(NOK_WIDGET_NAME)) > 0;
  } catch (error) {
    logger.warn('NokWidget', 'installed check failed', error);
    return false;
  }
}

interface WidgetInstalled {
  /** Null until the first check has answered. */
  installed: boolean | null;
  setInstalled(installed: boolean): void;
}

/** Whether Nok stands on the home screen, asked anew whenever the screen or the app comes back. */
export function useNokWidgetInstalled(): WidgetInstalled {
  const [installed, setInstalled] = useState<boolean | null>(null);
  useFocusEffect(
    useCallback(() => {
      let isActive = true;
      const check = async () => {
        const answer = await isNokWidgetInstalled();
        if (isActive) setInstalled(answer);
      };
      void check();
      const stop = onAppStateChange((state) => {
        if (state === 'active') void check();
      });
      return () => {
        isActive = false;
        stop();
      };
    }, []),
  );
  return { installed, setInstalled };
}

export type WidgetPinPhase = 'idle' | 'waiting' | PinResult;
type PinResult = 'added' | 'guide';

interface WidgetPin {
  phase: WidgetPinPhase;
  /** Asks the launcher to put Nok on the home screen; "guide" when the learner has to do it. */
  pin(): Promise<PinResult>;
  reset(): void;
}

export function useNokWidgetPin(source: WidgetPromptSource): WidgetPin {
  const [phase, setPhase] = useState<WidgetPinPhase>('idle');
  const isGone = useRef(false);
  useEffect(() => {
    isGone.current = false;
    return () => {
      isGone.current = true;
    };
  }, []);
  return {
    phase,
    async pin() {
      setPhase('waiting');
      const supported = await requestNokWidgetPin();
      widgetAnalytics.pinRequested({ source, supported });
      const isAdded = supported && (await waitForNokWidget(() => isGone.current));
      const result = isAdded ? 'added' : 'guide';
      if (!isGone.current) setPhase(result);
      return result;
    },
    reset: () => setPhase('idle'),
  };
}

async function requestNokWidgetPin(): Promise<boolean> {
  try {
    return await pinHomeWidget(NOK_WIDGET_NAME);
  } catch (error) {
    logger.warn('NokWidget', 'pin request failed', error);
    return false;
  }
}

/** The launcher asks the learner by itself, and tells nobody what they said. */
async function waitForNokWidget(isCancelled: () => boolean): Promise<boolean> {
  const deadline = Date.now() + PIN_WAIT_MS;
  while (!isCancelled() && Date.now() < deadline) {
    await new Promise((resolve) => setTimeout(resolve, POLL_MS));
    if (await isNokWidgetInstalled()) return true;
  }
  return false;
}
