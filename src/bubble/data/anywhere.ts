import type { EventProperties } from '@/core/analytics/analytics';
import { FLASHCARD_TYPES, type FlashcardType } from '@/leitner/model/leitnerWord';
import { nokaAnywhere } from '@/platform/nokaAnywhere';

// The only way to the pop-up that looks words up over other apps. Without it, or when a call fails, nothing is sent and
// nothing is there to take. Its errors are dropped unseen: they could hold the session that it was given.

/** A word that was saved over another app while nobody was signed in. */
export interface AnywherePendingSave {
  word: string;
  aiBaseTranslation?: string;
  type?: FlashcardType;
  pos?: string;
  phonetic?: string;
  contextSentence?: string;
  aiContextualMeaning?: string;
}

/** Something to report that happened over another app. */
export interface AnywhereQueuedEvent {
  name: string;
  properties?: EventProperties;
  /** In milliseconds since 1970. */
  at: number;
}

export const isAnywhereAvailable: boolean = nokaAnywhere !== null;

function ask<T>(call: () => T): T | undefined {
  try {
    return call();
  } catch {
    return undefined;
  }
}

/** Hands over who is signed in; null and null for nobody. */
export const setAnywhereSession = (accessToken: string | null, userId: string | null): void =>
  ask(() => nokaAnywhere?.setSession(accessToken, userId));
export const setAnywhereConfig = (apiAddress: string, channel: string): void =>
  ask(() => nokaAnywhere?.setConfig(apiAddress, channel));
/** The backend's second address, empty when it has none, and whether requests go there now. */
export const setAnywhereRoutes = (otherApiAddress: string, isOtherInUse: boolean): void =>
  ask(() => nokaAnywhere?.setRoutes?.(otherApiAddress, isOtherInUse));

/** What is taken is gone from there: each of these answers once. */
export const takeAnywherePendingSave = (): AnywherePendingSave | null =>
  toPendingSave(ask(() => JSON.parse(nokaAnywhere?.takePendingSave() || 'null')));
/** Whether the pop-up has changed flashcards since it was last asked. */
export const takeAnywhereBoxChanged = (): boolean => ask(() => nokaAnywhere?.takeBoxChanged?.()) === true;
export function takeAnywhereEvents(): AnywhereQueuedEvent[] {
  const events: unknown = ask(() => JSON.parse(nokaAnywhere?.takeEvents() || 'null'));
  return Array.isArray(events) ? events.filter((event) => typeof event?.name === 'string') : [];
}

/** Null for what holds no word. */
export function toPendingSave(value: unknown): AnywherePendingSave | null {
  if (typeof value !== 'object' || value === null) return null;
  const { word, type, ...texts } = value as Record<string, unknown>;
  if (typeof word !== 'string' || word.trim() === '') return null;
  const textOf = (name: keyof AnywherePendingSave) => {
    const text = texts[name];
    return typeof text === 'string' ? text : undefined;
  };
  return {
    word,
    type: FLASHCARD_TYPES.find((known) => known === type),
    aiBaseTranslation: textOf('aiBaseTranslation'),
    pos: textOf('pos'),
    phonetic: textOf('phonetic'),
    contextSentence: textOf('contextSentence'),
    aiContextualMeaning: textOf('aiContextualMeaning'),
  };
}
