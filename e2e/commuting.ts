/*
 * Checks that work done without a network is kept on the device, shown as done, and handed over
 * later. Connections fail here in several ways: the browser is offline, chosen requests are
 * refused while others pass, or answers come from something that is not the backend. The journeys
 * first let the app load what it needs, then cut the connection, work on, and restore it in
 * stages. Between the stages they check that an answer from a backend that lags behind does not
 * undo what the learner sees.
 */
import type { Page, Route } from '@playwright/test';
import en from '@/shell/i18n/en.json';
import { learners } from '../backend/seed/learners';
import { comeBackAfter } from './support/comeBack';
import { expect, journey } from './support/journey';
import { goOffline } from './support/offline';

// On a train: the network goes while the learner works, and comes back some other time.

const { email } = learners.midway;
const device = { learner: 'midway', preferences: { language: 'en' } } as const;
const texts = en.path;
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

/**
 * Picks the first choice of every question, right or wrong, until the button named by last shows
 * up. For three questions that means next, next, last. Visibility is read once without waiting,
 * after the choice is made, and decides which button is pressed.
 */
async function answerAll(page: Page, next: string, last: string) {
  for (;;) {
    await page.getByRole('radio').first().click();
    const isLast = await button(page, last).isVisible();
    await button(page, isLast ? last : next).click();
    if (isLast) return;
  }
}

journey(
  'what was done in a tunnel is done, also while the backend does not know of it',
  async ({ page, open, backend }) => {
    journey.slow(); // a whole step of the path
    // Puts the learner at the very start of a known challenge, which the step numbers in the
    // button names below rely on.
    await backend.control('PUT', 'path', { email, challenge: 'crooked-spoon-10', steps: 0 });
    await open('/path', device);
    await button(page, 'Start step 1').click();
    await button(page, en.details.actions.play).click();
    await button(page, texts.startQuestions).click();
    await answerAll(page, texts.nextQuestion, texts.noka.guessSubmit);
    await button(page, texts.continueToLearn).click();
    await button(page, texts.skipLearn).click();
    await button(page, texts.startQuestions).click();
    // From here to the end of the step nothing reaches the backend: the second set of questions
    // and the grammar are both finished offline.
    await goOffline(page);
    await answerAll(page, texts.nextQuestion, texts.submitAnswers);
    await button(page, texts.done).click();

    await button(page, 'Continue step 1').click();
    await button(page, texts.grammar.startExercises).click();
    await answerAll(page, texts.grammar.next, texts.grammar.seeResult);
    await button(page, texts.grammar.done).click();
    await expect(page.getByText('Step 1 done!')).toBeVisible();
    await expect(page.getByText(texts.pendingSync)).toBeVisible();

    // At a station only the uploads lead nowhere, and the backend tells what it knows.
    const uploads = /attempts\/sync|items\/.*\/complete/;
    // Refuses the uploads with an HTML page where the app would expect data. Other requests pass,
    // so the backend can report its own state, in which the step is still open.
    await page.route(uploads, (route) => route.fulfill({ status: 502, body: '<html>Bad gateway</html>' }));
    await page.context().setOffline(false);
    // The wait is set up before the reload and awaited after it; set up later, it could miss the
    // response.
    const told = page.waitForResponse('**/paths/home');
    await page.reload();
    // Once the body has arrived the app has the older state in hand, and the check that follows
    // shows that it does not win over the local one.
    await (await told).finished();
    await expect(page.getByText('Step 1 done!')).toBeVisible();
    await button(page, texts.day.openRoadmap).click();
    await button(page, 'Start step 2').click();
    await expect(page.getByText(texts.needsInternet)).toBeVisible();

    await page.unroute(uploads);
    await page.goto('/path');
    // With the uploads let through, the notice about waiting work goes away while the step stays
    // done.
    await expect(page.getByText(texts.pendingSync)).toBeHidden();
    await expect(page.getByText('Step 1 done!')).toBeVisible();
  },
);

journey('cards of days without a network keep the streak', async ({ page, open, backend }) => {
  await open('/learn', { ...device, preferences: { language: 'en', reviewStyle: 'quick' } });
  // The number is matched exactly, so 12 is not found inside a longer number such as 112.
  const streak = (days: number) =>
    page.getByRole('button', { name: en.navigation.profile }).getByText(String(days), { exact: true });
  await expect(button(page, en.review.style.quick)).toBeVisible(); // the cards are here
  await page.getByRole('button', { name: /^Home(,|$)/ }).click();
  await expect(streak(12)).toBeVisible();
  await goOffline(page);
  // Five passes, with 0, 24, 48, 72 and 96 handed to the helper, and one card graded in each.
  for (let day = 0; day < 5; day += 1) {
    await comeBackAfter(page, 24 * day);
    await page.getByRole('button', { name: /^Learn(,|$)/ }).click();
    await button(page, en.review.style.quick).click();
    await button(page, en.review.reveal_a11y).click({ position: { x: 20, y: 20 } }); // beside the word
    await button(page, new RegExp(`^${en.review.grades_said_short.good}`)).click();
    await page.goBack();
    await page.getByRole('button', { name: /^Home(,|$)/ }).click();
    // The shown streak does not grow offline; it stays at 12 until the backend has counted the
    // days.
    await expect(streak(12)).toBeVisible();
  }
  // Four days, or 345,600,000 ms, bring the backend to the day of the last offline review (24 * 4
  // = 96 hours).
  await backend.control('POST', 'clock', { offsetMs: 4 * 86_400_000 });
  // The page itself can load again while its API calls still fail, so the streak after the reload
  // has to come from the device.
  await page.route('**/api/**', (route) => route.abort());
  await page.context().setOffline(false);
  await page.reload();
  await expect(streak(12)).toBeVisible();

  await page.unroute('**/api/**');
  await page.reload();
  // The 12 days from before plus the five reviewed offline.
  await expect(streak(17)).toBeVisible();
});

/**
 * The first kind fails the request outright. The second answers with status 200 and a web page, as
 * a hotel network does, so success cannot be told from the status alone.
 */
const silences: Record<string, (route: Route) => unknown> = {
  'cuts off what is asked': (route) => route.abort(),
  'asks for a sign-in': (route) => route.fulfill({ body: '<html>Welcome to our hotel</html>' }),
};
for (const [what, silence] of Object.entries(silences)) {
  journey(`a network that ${what} is noticed when it works again, though nobody tells`, async ({ page, open }) => {
    const film = page.getByText('The Hat That Smell').first();
    const asked = /\/api\/(v1|user)\//;
    // Set before the app opens, so that its very first requests are already caught.
    await page.route(asked, silence);
    await open('/library', device);
    // Leaves time for the first attempts to fail; a check for a hidden film would pass at once on
    // a page that is still loading.
    await page.waitForTimeout(6_000);
    await expect(film).toBeHidden();
    await page.unroute(asked);
    // There is no reload and no online event between, so the app has to ask again by itself while
    // this waits.
    await expect(film).toBeVisible();
  });
}
