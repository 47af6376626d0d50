import type { Page } from '@playwright/test';
import en from '@/shell/i18n/en.json';
import { learners } from '../backend/seed/learners';
import { expect, journey } from './support/journey';
import { goOffline } from './support/offline';

// On a train: the network goes while the learner works, and comes back some other time.

const { email } = learners.midway;
const device = { learner: 'midway', preferences: { language: 'en' } } as const;
const texts = en.path;
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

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
    await backend.control('PUT', 'path', { email, challenge: 'crooked-spoon-10', steps: 0 });
    await open('/path', device);
    await button(page, 'Start step 1').click();
    await button(page, en.details.actions.play).click();
    await button(page, texts.startQuestions).click();
    await answerAll(page, texts.nextQuestion, texts.noka.guessSubmit);
    await button(page, texts.continueToLearn).click();
    await button(page, texts.skipLearn).click();
    await button(page, texts.startQuestions).click();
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
    await page.route(uploads, (route) => route.fulfill({ status: 502, body: '<html>Bad gateway</html>' }));
    await page.context().setOffline(false);
    const told = page.waitForResponse('**/paths/home');
    await page.reload();
    await (await told).finished();
    await expect(page.getByText('Step 1 done!')).toBeVisible();
    await button(page, texts.day.openRoadmap).click();
    await button(page, 'Start step 2').click();
    await expect(page.getByText(texts.needsInternet)).toBeVisible();

    await page.unroute(uploads);
    await page.goto('/path');
    await expect(page.getByText(texts.pendingSync)).toBeHidden();
    await expect(page.getByText('Step 1 done!')).toBeVisible();
  },
);
