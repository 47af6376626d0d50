import type { NokPrompt } from '@/api/shapes/nokPrompts';

export const BUBBLE_PROMPT_ID = 'local:bubble';
export const BUBBLE_PROMPT_KEY = 'bubble_intro';

/** The app's own prompts are unknown to the backend. */
export const isLocalNokPrompt = ({ id }: NokPrompt): boolean => id.startsWith('local:');
