import { useRef, useState } from 'react';
import { create } from 'zustand';
import { persistFields } from '@/core/persistFields';
import { isNokWidgetInstalled, useNokWidgetPin, type WidgetPinPhase } from './nokWidget';
import { widgetAnalytics, type WidgetPromptSource } from './widgetAnalytics';

const WIDGET_PROMPT_SNOOZE_MS = 604_800_000;

interface WidgetPromptState {
  /** "done" once the learner has pressed "Add": then the offer never comes back. */
  status: 'new' | 'snoozed' | 'done';
  snoozedUntil: number | null;
}

const INITIAL_WIDGET_PROMPT: WidgetPromptState = { status: 'new', snoozedUntil: null };

export const useWidgetPromptStore = create<WidgetPromptState & { snooze(): void; markDone(): void }>()((set) => ({
  ...INITIAL_WIDGET_PROMPT,
  snooze: () => set({ status: 'snoozed', snoozedUntil: Date.now() + WIDGET_PROMPT_SNOOZE_MS }),
  markDone: () => set({ status: 'done', snoozedUntil: null }),
}));

const widgetPromptLoaded = persistFields(useWidgetPromptStore, {
  key: 'noka-widget-prompt',
  fields: ['status', 'snoozedUntil'],
  choices: { status: ['new', 'snoozed', 'done'] },
  onLoaded: () => undefined,
}).loaded;

const widgetPromptAllowed = ({ status, snoozedUntil }: WidgetPromptState, nowMs: number): boolean =>
  status === 'new' || (status === 'snoozed' && (snoozedUntil === null || nowMs >= snoozedUntil));

export interface WidgetSheetInputs {
  phase: WidgetPinPhase;
  onAdd(): void;
  onLater(): void;
  onClose(): void;
}

interface WidgetPrompt {
  /** Finds out whether this is a moment to offer the widget. */
  check(): void;
  /** Offers the widget first, if it is one, and goes on afterwards. */
  leave(next: () => void): void;
  /** What the offer's sheet needs while it is open. */
  sheet: WidgetSheetInputs | null;
}

/** The offer to put Nok on the home screen, made when a learner leaves what they have just finished. */
export function useWidgetPrompt(source: WidgetPromptSource): WidgetPrompt {
  const { phase, pin, reset } = useNokWidgetPin(source);
  const isArmed = useRef(false);
  const [pending, setPending] = useState<{ next: () => void } | null>(null);

  async function check() {
    await widgetPromptLoaded;
    if (!widgetPromptAllowed(useWidgetPromptStore.getState(), Date.now())) return;
    if (!(await isNokWidgetInstalled())) isArmed.current = true;
  }

  function leave(next: () => void) {
    if (!isArmed.current) return next();
    isArmed.current = false;
    useWidgetPromptStore.getState().snooze();
    widgetAnalytics.promptShown({ source });
    reset();
    setPending({ next });
  }

  function close() {
    setPending(null);
    pending?.next();
  }

  const sheet: WidgetSheetInputs = {
    phase,
    onAdd() {
      useWidgetPromptStore.getState().markDone();
      void pin();
    },
    onLater() {
      useWidgetPromptStore.getState().snooze();
      close();
    },
    onClose: close,
  };
  return { check: () => void check(), leave, sheet: pending && sheet };
}
