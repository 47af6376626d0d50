/*
 * Plays the first day of a path from start to end, once smoothly and once with interruptions, and
 * expects the backend to hold the same result. Each row of `days` becomes a journey: it names the
 * troubles for three missions and perhaps for the lesson, and `doMission` and `doLesson` run them
 * at fixed points between their clicks. A trouble must leave the page where the next click can go
 * on. `resultOf` then reads streak, steps and points from the backend, where anything lost or
 * counted twice would show.
 */
import type { Page } from '@playwright/test';
import type { Data } from '@/api/operations';
import type { ChallengeDayList, PathsHome, XpLedgerPage } from '@/api/shapes/paths';
import en from '@/shell/i18n/en.json';
import { learners } from '../backend/seed/learners';
import type { TestBackend } from '../backend/testing';
import { expect, journey } from './support/journey';

const texts = en.path;
const { email } = learners.midway;
/**
 * Names must match whole: 'Continue step 1' would otherwise also find a step 10.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });

/** What happens to the learner before a part of the day. */
type Trouble = (page: Page) => Promise<unknown>;

const reload: Trouble = (page) => page.reload();
/** The app is closed, and started again from the beginning. */
const restart: Trouble = async (page) => {
  // Only works once the day has been begun, as the button then says Continue and not Start.
  await page.goto('/path');
  await button(page, 'Continue step 1').click();
};
/**
 * Goes back within the running app, so unlike `restart` it keeps what is in memory.
 */
const leave: Trouble = async (page) => {
  await button(page, en.common.back).click();
  await button(page, 'Continue step 1').click();
};
/** The backend counts the next such request, but the learner's phone never hears of it. */
const loseAnswer =
  (request: string): Trouble =>
  (page) =>
    page.route(
      (url) => url.pathname.endsWith(request),
      async (route) => {
        // The request reaches the backend before the phone sees it fail. With `times: 1` a second
        // try passes, and asks for something already counted.
        await route.fetch();
        await route.abort();
      },
      { times: 1 },
    );

async function answerAll(page: Page, last: string) {
  for (;;) {
    await page.getByRole('radio').first().click();
    // `isVisible` answers at once. The button's text tells whether this is the last question, so
    // no count is needed and answering can begin in the middle.
    const isLast = await button(page, last).isVisible();
    await button(page, isLast ? last : texts.nextQuestion).click();
    if (isLast) return;
  }
}

/** A mission from its first listening to the learner's streak. */
async function doMission(
  page: Page,
  troubles: Partial<Record<'guess' | 'practise' | 'listen' | 'answer' | 'end', Trouble>>,
) {
  await button(page, en.details.actions.play).click();
  await button(page, texts.startQuestions).click();
  // Each trouble strikes at the point it is named after; one left out does nothing, so `{}` is an
  // undisturbed mission.
  await troubles.guess?.(page);
  await answerAll(page, texts.noka.guessSubmit);
  await troubles.practise?.(page);
  await button(page, texts.continueToLearn).click();
  await button(page, texts.postTitle).click();
  await troubles.listen?.(page);
  await button(page, texts.startQuestions).click();
  await troubles.answer?.(page);
  await answerAll(page, texts.submitAnswers);
  await expect(page.getByText(texts.noka.resultTitle)).toBeVisible();
  await troubles.end?.(page);
  // It waits for an answer that was lost.
  await button(page, texts.noka.continue).click();
}

async function doLesson(page: Page, trouble?: { afterSecond: Trouble; atEnd: Trouble }) {
  await button(page, texts.grammar.startExercises).click();
  for (let done = 1; ; done++) {
    // The options stand in another order each time.
    const options = page.getByRole('radio');
    // `evaluateAll` does not wait, and would read an empty list before the exercise is drawn.
    await expect(options.first()).toBeVisible();
    const names = await options.evaluateAll((found) => found.map((option) => option.getAttribute('aria-label') ?? ''));
    // Sorts without the first three characters of each label, so the choice follows the option's
    // words and not its place, and is the same in every run.
    const [first = ''] = names.sort((a, b) => a.slice(3).localeCompare(b.slice(3)));
    await page.getByRole('radio', { name: first, exact: true }).click();
    if (done === 2 && trouble) {
      await trouble.afterSecond(page);
      continue; // the lesson goes on at the next exercise
    }
    if (await button(page, texts.grammar.seeResult).isVisible()) break;
    await button(page, texts.grammar.next).click();
  }
  // Comes before the last button is pressed, so that a lost answer can be set up for the request
  // that ends the lesson.
  await trouble?.atEnd(page);
  await button(page, texts.grammar.seeResult).click();
  await expect(page.getByText(texts.grammar.resultTitle)).toBeVisible();
}

/** What the backend knows of the learner's day. */
async function resultOf(backend: TestBackend) {
  // Signs in apart from the browser, so the page's state has no part in the result.
  const token = await backend.signIn(email);
  const read = async <Reply>(path: string) =>
    (await backend.ask<Data<Reply>>('GET', `/api/v1/${path}`, undefined, token)).body.data;
  const home = await read<PathsHome>('paths/home');
  // Needs the answer above, which names the active challenge.
  const days = await read<ChallengeDayList>(`challenges/${home?.activeChallenge?.id}/days`);
  const xp = await read<XpLedgerPage>('me/xp?page=1&limit=20');
  return {
    streak: home?.streak.currentCount,
    next: home?.todayDay?.dayIndex,
    done: days?.days[0]?.items.map(({ completed }) => completed),
    points: xp?.items.map(({ amount, reason }) => `${amount} ${reason}`).sort(),
  };
}

/** What a day is worth whose questions are all answered with the first option. */
const RESULT = {
  streak: 13,
  next: 1,
  done: [true, true, true, true, true],
  points: ['10 first_attempt_correct', '10 first_attempt_correct', '20 day_completed'],
};

type Mission = Parameters<typeof doMission>[1];
type Lesson = Parameters<typeof doLesson>[1];

const days: [how: string, missions: [Mission, Mission, Mission], lesson?: Lesson][] = [
  ['in one go', [{}, {}, {}]],
  [
    'in ten pieces',
    [
      { guess: reload, practise: restart, end: reload },
      {
        guess: loseAnswer('/pre'),
        // The answer to the guess was lost, so the page offers another try where it would have
        // gone on.
        practise: (page) => button(page, texts.retry).click(),
        listen: leave,
        answer: loseAnswer('/complete'),
      },
      { practise: reload, listen: restart },
    ],
    { afterSecond: reload, atEnd: loseAnswer('/complete') },
  ],
];

for (const [how, [first, second, third], lesson] of days) {
  journey(`a whole day done ${how} comes to the same`, async ({ page, open, backend }) => {
    journey.slow(); // three missions and a lesson
    // Both journeys begin from the same untouched path, whatever the seed gave this learner.
    await backend.control('PUT', 'path', { email, challenge: 'crooked-spoon-20', steps: 0 });
    await open('/path', { learner: 'midway', preferences: { language: 'en' } });
    await button(page, 'Start step 1').click();
    // After these two the learner puts off the rest and comes in again by the path; the third
    // leads on to the day's result and the lesson.
    for (const mission of [first, second]) {
      await doMission(page, mission);
      await button(page, texts.noka.later).click();
      await button(page, 'Continue step 1').click();
    }
    await doMission(page, third);
    await button(page, texts.dayResult.openGrammar).click();
    await doLesson(page, lesson);
    // Asks repeatedly, as a repeated request may still be on its way when the result is on the
    // screen.
    await expect.poll(() => resultOf(backend)).toEqual(RESULT);
  });
}
