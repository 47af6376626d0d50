/*
 * Walks learners and a guest through the path tab in a browser: the introduction, choosing a
 * level, beginning a path, changing its minutes, going on after a finished day. Each journey opens
 * a route with a seeded learner or none, presses buttons by their English texts, and judges by the
 * address and what can be seen. `backend.control` prepares or reads the backend's side, such as
 * its faults and the requests it has had. `page.route` cuts single requests in the browser, and
 * must be set before the click that sends them.
 */
import en from '@/shell/i18n/en.json';
import type { Page } from '@playwright/test';
import { learners } from '../backend/seed/learners';
import { expect, journey } from './support/journey';

const texts = en.path;
const inEnglish = { preferences: { language: 'en' } } as const;
/**
 * A plain string matches any part of a name, in either case. A click fails when several buttons
 * match, hence `first()` and `last()` below.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

journey('a new learner tells their level, begins a path, and finds its first step', async ({ page, open, backend }) => {
  await open('/path', { ...inEnglish, learner: 'fresh' });
  await expect(page).toHaveURL('/path-onboarding');
  await button(page, texts.noka.letsGo).click();
  await button(page, texts.noka.next).click();
  await expect(button(page, texts.onboardingContinue)).toBeDisabled();
  await page.getByRole('radio', { name: texts.noka.levelA2 }).click();
  await expect(page.getByText(texts.noka.levelA2Reply)).toBeVisible();
  await page.route('**/get-session', (route) => route.abort()); // the level is known without an answer
  await button(page, texts.onboardingContinue).click();
  await button(page, texts.noka.startFirst).click();

  await expect(page).toHaveURL('/path');
  await expect(page.getByText(texts.noka.emptyPick)).toBeVisible();
  await button(page, /Crooked Spoon/).click();
  await expect(page).toHaveURL(/path-roadmap\?challengeId=/);
  // This loads the app afresh, so the step offered next cannot come from the memory of the page
  // before.
  await page.goto('/path');
  await button(page, 'Start step 1').click();
  await expect(page).toHaveURL(/path-mission/);
  const requests = await backend.control<{ path: string; method: string }[]>('GET', 'requests');
  // Picking the challenge, opening its roadmap and starting the step may enrol the learner once
  // between them, not once each.
  expect(requests.filter(({ path }) => path === '/api/v1/paths/enroll')).toHaveLength(1);
});

journey('a newcomer who closes the introduction is left alone', async ({ page, open }) => {
  // As after signing up.
  await open('/path-onboarding', { ...inEnglish, learner: 'fresh' });
  await button(page, texts.close).click();
  await expect(page).toHaveURL('/path');
  await button(page, texts.introDismiss).click();
  await expect(button(page, texts.introDismiss)).toBeHidden();
  // The reload separates what lasts from what does not: the onboarding returns, while the
  // dismissed introduction stays away.
  await page.reload();
  await expect(page).toHaveURL('/path-onboarding'); // once in each run
  await button(page, texts.close).click();
  await expect(page.getByText(texts.noka.emptyPick)).toBeVisible();
  // Checked after the line above has appeared, since `toBeHidden` also passes on a page that has
  // drawn nothing yet.
  await expect(button(page, texts.introDismiss)).toBeHidden();
});

journey('a guest hears what the path is and how it works, and is asked to sign in', async ({ page, open }) => {
  await open('/path', inEnglish);
  await expect(page.getByText(texts.noka.emptyBody)).toBeVisible();
  await button(page, texts.introHowItWorks).click();
  await button(page, texts.onboardingSkip).click();
  await expect(page).toHaveURL('/auth');
});

journey('a learner changes the minutes of a day, and back although the answer is lost', async ({ page, open }) => {
  await open('/path', { ...inEnglish, learner: 'midway' });
  await button(page, texts.catalog.changeTitle).click();
  await expect(button(page, texts.catalog.keepTrack)).toBeVisible();
  await page.getByRole('radio', { name: /^20 min/ }).click();
  await button(page, 'Switch to 20 min').click();
  // The numbering depends on the minutes: this learner starts step 3 at 20 minutes, and is back at
  // step 6 at 10.
  await expect(button(page, 'Start step 3')).toBeVisible();
  await button(page, texts.catalog.changeTitle).click();
  await page.getByRole('radio', { name: /^10 min/ }).click();
  // Set only now, so that the first switch is answered. The backend carries out the second, but
  // the app sees a network failure, also if it asks again.
  await page.route('**/paths/enroll', async (route) => {
    await route.fetch();
    await route.abort();
  });
  await button(page, 'Switch to 10 min').click();
  await expect(button(page, 'Continue step 6')).toBeVisible();
  await expect(page.getByText(texts.errors.network)).toBeHidden();
});

journey('a path is begun from the catalogue alone although the answer is lost', async ({ page, open }) => {
  await open('/path-catalog', { ...inEnglish, learner: 'midway' });
  await page.route('**/paths/enroll', async (route) => {
    await route.fetch();
    await route.abort();
  });
  await button(page, texts.catalog.startChallenge).first().click();
  // The first button opens a sheet whose own button has the same name and comes later in the page.
  await button(page, texts.catalog.startChallenge).last().click();
  await expect(page).toHaveURL(/path-roadmap/);
});

journey('a learner who is done for today is told so, and may take one more step', async ({ page, open, backend }) => {
  const { email } = learners.midway;
  await backend.control('PUT', 'path', { email, challenge: 'cake-delivery-10', steps: 4 });
  await open('/path', { ...inEnglish, learner: 'midway' });
  await expect(page.getByText('Step 2 done!')).toBeVisible();
  await button(page, texts.day.nextDayNow).click();
  // `dayIndex` counts from 0 and the labels from 1: after step 2, which is index 1, comes index 2.
  await expect(page).toHaveURL(/path-mission\?.*dayIndex=2/);
});

journey('today’s lesson can be done although the app was started without the network', async ({ page, open }) => {
  await open('/path', { ...inEnglish, learner: 'midway' });
  // Waits until the path has arrived before the backend is cut off. After the reload the scripts
  // still load, but the lesson must come from what was kept.
  await expect(button(page, 'Continue step 6')).toBeVisible();
  await page.route('**/api/**', (route) => route.abort());
  await page.reload();
  await button(page, 'Continue step 6').click();
  await expect(button(page, texts.grammar.startExercises)).toBeVisible();
});

journey('the catalogue tells why a path cannot be entered', async ({ page, open, backend }) => {
  await open('/path-catalog', { ...inEnglish, learner: 'midway' });
  await backend.control('POST', 'faults', { path: '/api/v1/paths/enroll', status: 503 });
  const start = button(page, texts.catalog.startChallenge);
  const reason = page.getByText(texts.errors.unknown);
  await button(page, /Continue · 38%/)
    .first()
    .click();
  await expect(reason).toBeVisible();
  // The message has to go by itself first, or the next check could take it for the answer to the
  // second try.
  await expect(reason).toBeHidden();
  await start.first().click();
  await page.getByRole('radio', { name: /^10 min/ }).click();
  await start.last().click();
  await reason.click(); // it stands above the sheet, within reach
  await expect(reason).toBeHidden();
  // A yes that does not name the challenge will do: the plan does.
  await backend.control('POST', 'faults', { path: '/api/v1/paths/enroll', status: 200, body: { data: {} } });
  // The sheet is still open after the refusal, with the minutes chosen, so its button is enough.
  await start.last().click();
  await expect(page).toHaveURL(/path-roadmap/);
});
