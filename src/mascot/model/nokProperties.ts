/*
 * Translates a screen's inputs into an ordered list of named, typed values for the animation. Most
 * inputs pass straight through, while the numbers are limited on the way. The view is not written
 * itself but becomes two booleans: "head" sets both, "full" only showPlatform, and "body" neither.
 */
import type { NokView } from './nokCrops';
import { NOK_MAX_LEVEL } from './nokLevel';
import type { NokMood, NokPeekSide, NokThinkAct } from './nokMood';

/** What a screen tells Nok's animation. */
export interface NokInputs {
  mood: NokMood;
  talking: boolean;
  view: NokView;
  peek: NokPeekSide;
  think: 'off' | NokThinkAct;
  charge: number;
  lookX: number;
  lookY: number;
  pupilSize: number;
  /**
   * Rounded first and then limited, so 2.6 becomes 3 and 9 becomes NOK_MAX_LEVEL.
   */
  level: number;
}

/**
 * Checking kind also narrows the type of value, so a writer can choose the matching setter without
 * a cast.
 */
export type NokProperty =
  | { kind: 'enum'; name: string; value: string }
  | { kind: 'boolean'; name: string; value: boolean }
  | { kind: 'number'; name: string; value: number };

/** The animation's properties in the order in which they are written, each within its limits. */
export function nokProperties(inputs: NokInputs): NokProperty[] {
  const { mood, talking, view, peek, think } = inputs;
  return [
    { kind: 'enum', name: 'mood', value: mood },
    { kind: 'boolean', name: 'talking', value: talking },
    { kind: 'boolean', name: 'headOnly', value: view === 'head' },
    { kind: 'boolean', name: 'showPlatform', value: view !== 'body' },
    { kind: 'enum', name: 'peek', value: peek },
    { kind: 'enum', name: 'think', value: think },
    { kind: 'number', name: 'charge', value: within(inputs.charge, 0, 100) },
    { kind: 'number', name: 'lookX', value: within(inputs.lookX, -1, 1) },
    { kind: 'number', name: 'lookY', value: within(inputs.lookY, -1, 1) },
    { kind: 'number', name: 'pupilSize', value: within(inputs.pupilSize, 0.5, 1.6) },
    { kind: 'number', name: 'level', value: within(Math.round(inputs.level), 1, NOK_MAX_LEVEL) },
  ];
}

/**
 * Needs low to be no greater than high. With 0.5 and 1.6, 0.2 gives 0.5 and 2 gives 1.6.
 */
const within = (value: number, low: number, high: number): number => Math.min(high, Math.max(low, value));
