import type { NokMood } from '@/mascot/model/nokMood';

/** More due cards than this are a pile, which is taken in short sessions. */
export const LEITNER_BACKLOG_THRESHOLD = 40;
export const LEITNER_SHORT_SESSIONS = [10, 20, 30] as const;
/** Whole days without a review after which the learner is welcomed back. */
const LEITNER_AWAY_DAYS = 3;
const LEITNER_STREAK_MILESTONES = [3, 7, 14, 21, 30, 50, 75, 100, 150, 200, 365];
const SECONDS_PER_CARD = 25;
const DAY_MS = 86_400_000;

type HubMood = 'empty' | 'start' | 'backlog';

export function leitnerHubMood(dueCount: number): HubMood {
  if (dueCount <= 0) return 'empty';
  return dueCount > LEITNER_BACKLOG_THRESHOLD ? 'backlog' : 'start';
}

interface HubFacts {
  dueCount: number;
  daysAway: number | null;
  streak: number | null;
}

/** What is special about this visit, if anything. */
export function leitnerNokMoment({ dueCount, daysAway, streak }: HubFacts): 'empty' | 'welcomeBack' | 'streak' | null {
  if (dueCount <= 0) return 'empty';
  if (daysAway !== null && daysAway >= LEITNER_AWAY_DAYS) return 'welcomeBack';
  return LEITNER_STREAK_MILESTONES.includes(streak ?? 0) ? 'streak' : null;
}

/** Whole periods of 24 hours since then; null for what is no time. */
export function daysSince(time: string | null | undefined, now: Date): number | null {
  const then = Date.parse(time ?? '');
  return Number.isNaN(then) ? null : Math.max(0, Math.floor((now.getTime() - then) / DAY_MS));
}

/** The entry of a list that belongs to the local day: another tomorrow, the same until then. */
export function dailyIndex(length: number, date: Date, offset = 0): number {
  if (length <= 0) return 0;
  const localMs = date.getTime() - date.getTimezoneOffset() * 60_000;
  return (((Math.floor(localMs / DAY_MS) + offset) % length) + length) % length;
}

/** The one of Nok's lines for an empty day that suits who has no cards yet, and nobody else: "The box is empty!" */
const NO_CARDS_LINE = 2;

/** Which of the lines for an empty day he says; `choose` picks one of so many. */
export function emptyLineIndex(lineCount: number, hasCards: boolean, choose: (count: number) => number): number {
  if (!hasCards) return NO_CARDS_LINE;
  const index = choose(lineCount - 1);
  return index < NO_CARDS_LINE ? index : index + 1;
}

/** Nok's face for each line of the text list of the same name. */
export const LEITNER_NOK_FACES = {
  start: ['hello', 'happy', 'wink', 'explaining', 'happy', 'hello', 'wink'],
  backlog: ['explaining', 'wink', 'thinking', 'happy', 'explaining'],
  welcomeBack: ['hello', 'happy', 'love', 'wink', 'hello', 'happy', 'wink', 'love'],
  streak: ['victory', 'cool', 'love', 'wink', 'victory', 'happy'],
  empty: ['wink', 'happy', 'confused', 'love', 'wink', 'happy'],
  done: ['victory', 'happy', 'love', 'wink', 'victory', 'happy', 'love', 'wink'],
  doneNone: ['happy', 'wink', 'love', 'happy', 'thinking'],
} satisfies Record<string, NokMood[]>;

export type NokMoment = keyof typeof LEITNER_NOK_FACES;

export function nokFace(moment: NokMoment, index: number): NokMood {
  const faces: NokMood[] = LEITNER_NOK_FACES[moment];
  return faces[index % faces.length] ?? 'happy';
}

export const estimateReviewMinutes = (cards: number) => Math.max(1, Math.round((cards * SECONDS_PER_CARD) / 60));
