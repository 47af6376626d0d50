// What to look at in the preview of the path, by eye.

export const VIEW_LABELS = {
  home: 'Path tab',
  catalog: 'Catalogue',
  roadmap: 'Day list',
  day: "Today's day",
  xp: 'XP history',
};

/**
 * Derived from the labels, so a new label is a new view at once, and VIEW_CHECKS does not compile
 * until it has a list for it.
 */
export type PreviewView = keyof typeof VIEW_LABELS;

/**
 * The Record type demands a list for each view, so a lookup by view needs no fallback.
 * SCENARIO_CHECKS is Partial instead: scenarios without days, such as 'mid', have no entry there
 * and give undefined. These lists describe a view in general, while expectations with the numbers
 * of one scenario stand under its key below. Where the two meet, remember that dayIndex counts
 * from zero: index 2 reads as day 3.
 */
export const VIEW_CHECKS: Record<PreviewView, string[]> = {
  home: [
    'The hero card on top is dark in both themes, in the dark one a step lighter than the screen; streak and XP are light.',
    "Nok stands full-body in the hero, right above today's card, which follows the app's theme.",
    "One Persian line types itself out while Nok's mouth moves, and goes after about 4 seconds. Only one comes by itself in a visit.",
    'A tap pets Nok and brings a new line, never the same twice running. Five taps within 2 seconds make him dizzy; more bring a pout, then a playful line.',
    "A finger drawn over the hero leads his gaze, which comes back 2.5 seconds after it is lifted. After 5 idle seconds he looks down at today's card while today is not done.",
    'The XP pill opens the XP history.',
    "Nok's debug panel at the bottom of the hero forces any line, moment, mood, trigger or charge. After forgetting all moments, the first-time ones play again.",
    'Today\'s card shows the day number (dayIndex + 1), the minutes of the plan and not of the steps, "x of y" as the server counts, and the steps in order.',
    'A clip step opens the real mission screen, which fails on made-up nodes: try clips against the backend.',
  ],
  catalog: [
    'One card for each path, with its Persian title, or the English one where there is none (one path here).',
    'Every plan shows: 10 and 30 minutes can be chosen; 20 and 45 are dashed, marked "soon", and cannot be pressed.',
    'The plan of the learner has a gold border and its progress bar.',
    'The level filter (all, A2, B1, B2) filters the cards.',
    'Enrolling reaches the real backend with a made-up path and ends in an error toast. That is right.',
  ],
  roadmap: [
    'Days run down a trail: done ones green with a check mark, today gold with its progress, locked ones grey.',
    'The card on top tells the days and the minutes a day.',
    'Days with a grammar lesson carry a small book.',
    'Any day opens, locked ones only to read, and the button at the bottom goes on with day N.',
  ],
  day: [
    'Steps follow their order; a "leitner_review", which has no node, is left out and nothing fails.',
    'The summary shows the minutes of the plan and the progress as the server counts it.',
    'A locked day says that it is only to read; a finished one that it is done, and that replays earn no XP.',
    'The grammar card opens the lesson. The sample lessons open from the grammar section below.',
  ],
  xp: [
    'The total stands on top, the history below it, newest first, with Persian dates.',
    'Clip answers, grammar answers and finished days have labels of their own; any other reason ("streak_bonus" here) has the general one.',
  ],
};

/** By the key of a scenario with days: what the path tab shows, and how Nok takes it. */
export const SCENARIO_CHECKS: Partial<Record<string, string[]>> = {
  'day-10-fresh': [
    'Today is day 1, 10 minutes, 0 of 1, and the button starts day 1.',
    "Nok's charge is 50 (yellow antenna) and his mood idle; on the very first visit he waves hello with a firstMeet line.",
  ],
  'day-30-mid': [
    'Day 3, 30 minutes, 1 of 3: two clips, the done one struck through, and a grammar lesson. The Leitner review is not listed.',
    'Charge about 67, mood happy (partly done); lines after a tap speak of the progress.',
  ],
  'day-20-grammar-left': [
    'Day 2 with its clip done and the minimal lesson left, which the button goes on to.',
    'In the day list, days with two clips and days with a clip and a lesson take turns.',
  ],
  'day-done-today': [
    'The card says that day 2 is done, and offers to go on with the next one now.',
    'Full charge. The first visit brings a recharge (lightning), then victory with a firstDayDone or dayDone line; no second showing on the next visit.',
  ],
  'day-at-risk': [
    'The streak flame looks at risk.',
    "Charge 25: Nok is tired, and one tap makes him point down at today's button. His streakAtRisk line lays no guilt.",
  ],
  'day-finished': [
    'The card says that the path is finished, and offers to pick the next one.',
    'The first visit brings a spin, victory and a challengeFinished line, once.',
  ],
};

/**
 * These lines lean on the two sample lessons and have to change with them. Both store the right
 * option first, so a right answer that stands first every time means that the shuffle is not at
 * work. The full lesson has three exercises, so its result is out of 3, and the minimal one is out
 * of 1. The clip block depends on clipLine, which is null in the minimal lesson.
 */
export const GRAMMAR_CHECKS = [
  'The avatar is Nok\'s head on a dark circle: explaining during the lesson, happy about a right answer, "oops" about a wrong one, each time with a line.',
  'The order: title in Persian, then English; Persian description; structure; examples; common mistakes; "in your clip" only where the lesson has a clip line; exercises.',
  'Options are shuffled, so that the right one is not always first. A tap is judged at once, with the Persian explanation, then comes "next".',
  'The result is right answers out of all. Sample lessons are not sent to the server.',
  'The full lesson has the clip block, whose video plays only against the backend. The minimal one has no clip, examples or mistakes, one exercise, and its English title.',
];

/**
 * These hold across screens and not for one view, so they need moving between tabs, a device set
 * to less motion, and a changed clock. The night range runs over midnight: 23:30 and 02:00 are
 * inside it, noon is not. The return after days away is a sequence, with the charge going from 0
 * to 50 before the mood shows and the happy line ends it.
 */
export const NOK_CHECKS = [
  "Nok stands full-body only in the path tab's hero. Lessons, missions, the day list and the XP history show his head.",
  'Leaving the tab or the app pauses him; coming back lets him go on.',
  'With less motion he stands still and plays nothing; bubbles still come, with the whole line at once.',
  'Late at night (23:00 to 05:00) he is sleepy and says a lateNight line.',
  'After 3 or more days away (moment returnAfterAway in the debug panel) he shuts down at charge 0, boots up at 50, shows how he took it (in tears, sulking, angry, in turn), and makes up with a happy line.',
];

/**
 * One wait cannot settle this list: seeing all three acts takes at least three waits, and the rule
 * about repeats compares each wait with the one before. A wait without a gag is no failure, since
 * the gag is not due every time; a tap brings it on demand. The end matters as much as the acts,
 * because an answer may arrive in the middle of any of them.
 */
export const NOK_THINK_CHECKS = [
  'Waits of his choice show all three acts (a magnifier with one huge eye, cards that fly while he digs, a dictionary upside down), never one twice running.',
  'His Persian line, centred below him, fits the act.',
  'After some seconds, not every time, comes the gag of the act (staring through the glass; a fish that he hides; turning the book round), and the line with it.',
  'A tap plays the gag at once, that of the dictionary only once a wait.',
  '"Answer arrived" takes him away at once, and nothing is left.',
  'In the player, he waits for the explanation of a swiped phrase until it shows. One that is at hand must not flash him.',
  'With less motion he holds the pose of the act and plays no gags.',
];

/**
 * Coming and going mirror each other: he arrives before his bubble, and the bubble leaves before
 * he does. Closing halfway in and opening again at once test that a movement can turn round from
 * where it stands. The edge, the side of the bubble and the direction of the text are separate
 * matters, so look at both edges in both languages, then again with less motion.
 */
export const NOK_PEEK_CHECKS = [
  'He leans in from his edge, looks at the learner, hops in, waves, then speaks: all in less than a second, without a stutter.',
  'The button or the close mark sends the bubble away first; then he leans back and dashes out at the same edge, still waving.',
  'The Persian line runs from right to left, and he and his bubble keep their sides in either language.',
  'A tap while he is in pets him.',
  'Closed while he still comes in, he turns back without a jump; opened again at once, he comes back in.',
  'With less motion he and the bubble fade in where they rest.',
  'Leaving the screen while he is in pauses him; coming back lets him go on.',
];
