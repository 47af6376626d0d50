import { create } from 'zustand';
import { isBubbleAvailable, isBubbleRunning } from '@/bubble/data/bubbleService';
import { persistFields } from '@/core/persistFields';
import type { NokPrompt } from '@/api/shapes/nokPrompts';
import { BUBBLE_PROMPT_ID, BUBBLE_PROMPT_KEY } from '../model/nokPrompt';

const MOST_IMPRESSIONS = 3;
const BETWEEN_IMPRESSIONS_MS = 259_200_000;

interface BubblePromptState {
  impressions: number;
  lastShownAt: number | null;
  /** Answered, or the bubble's own screen was opened. */
  done: boolean;
  hasHydrated: boolean;
  shown(): void;
  finish(): void;
}

/** What became of the app's own invitation to the floating bubble. */
export const useBubblePromptStore = create<BubblePromptState>()((set) => ({
  impressions: 0,
  lastShownAt: null,
  done: false,
  hasHydrated: false,
  shown: () => set(({ impressions }) => ({ impressions: impressions + 1, lastShownAt: Date.now() })),
  finish: () => set({ done: true }),
}));

persistFields(useBubblePromptStore, {
  key: 'noka.bubblePrompt',
  fields: ['impressions', 'lastShownAt', 'done'],
  onLoaded: () => useBubblePromptStore.setState({ hasHydrated: true }),
});

/** The invitation, while there is a bubble to show, and while it has been neither answered nor shown too often. */
export function pickBubblePrompt(
  { impressions, lastShownAt, done }: Pick<BubblePromptState, 'impressions' | 'lastShownAt' | 'done'>,
  { message, buttonLabel }: Pick<NokPrompt, 'message' | 'buttonLabel'>,
  now = Date.now(),
): NokPrompt | null {
  if (!isBubbleAvailable || isBubbleRunning() || done || impressions >= MOST_IMPRESSIONS) return null;
  if (lastShownAt !== null && now - lastShownAt < BETWEEN_IMPRESSIONS_MS) return null;
  return {
    id: BUBBLE_PROMPT_ID,
    key: BUBBLE_PROMPT_KEY,
    placement: 'home',
    message,
    buttonLabel,
    target: { kind: 'bubble', id: null },
  };
}
