import lines from './nokLines.json';

export type NokSituation = keyof typeof lines;

export interface NokLine {
  id: string;
  /** Persian, with the places {name}, {count} and {title}. */
  text: string;
}

/** Where the ids of a situation begin otherwise than with its own name. */
const ID_PREFIXES: Partial<Record<NokSituation, string>> = {
  notStartedToday: 'notStarted',
  partlyDone: 'partly',
  streakAtRisk: 'atRisk',
  missedYesterday: 'missed',
  returnAfterAway: 'return',
  streakMilestone: 'milestone',
  challengeFinished: 'finished',
  xpQuietToday: 'xpQuiet',
  tooManyTaps: 'taps',
  firstDayDone: 'firstDay',
  yesterdayGrammar: 'yesterday',
};

export const NOK_SITUATIONS = Object.keys(lines) as NokSituation[];

/** What Nok says in each situation. */
export const NOK_LINES = Object.fromEntries(
  NOK_SITUATIONS.map((situation) => [
    situation,
    lines[situation].map((text, i) => ({ id: `${ID_PREFIXES[situation] ?? situation}.${i + 1}`, text })),
  ]),
) as Record<NokSituation, NokLine[]>;
