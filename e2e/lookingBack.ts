/*
 * Journeys over the map of a learning path: taking the next step, reading the history of points,
 * switching plans, closing a trail and looking back at a finished one. They start on the path tab
 * with a seeded learner, and the trail journey first sets that learner's progress in the backend.
 * The exercises are answered with whatever option comes first, since getting through them matters
 * here and not the score. Going back to the tab shows whether the step has counted.
 */
import en from '@/shell/i18n/en.json';
import type { Page } from '@playwright/test';
import { learners } from '../backend/seed/learners';
import { expect, journey } from './support/journey';

const texts = en.path;
/**
 * The same number is sent to the backend as progress and expected on the screen as '6 of 6
 * missions', so the two cannot drift apart.
 */
const MISSIONS_IN_THE_RAIN = 6;
const midway = { learner: 'midway', preferences: { language: 'en' } } as const;
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

journey('a learner looks at the map, takes the next step, and finds it done', async ({ page, open }) => {
  await open('/path', midway);
  await button(page, texts.day.openRoadmap).click();
  // The name of the current step goes on with a middle dot, while the other steps have a Persian
  // comma after the number. The patterns below depend on that difference.
  const today = button(page, /^Step 6 · You are here/);
  await expect(today).toBeInViewport();
  // The map opens at today's step and not at its top, which leaves this count out of sight.
  await expect(page.getByText('5/13')).not.toBeInViewport();

  await button(page, /^Step 9،/).click();
  await expect(page.getByText(texts.day.lockedProgress)).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByText(texts.day.lockedProgress)).toBeHidden();

  await button(page, 'Continue step 6').click();
  await expect(page).toHaveURL(/path-grammar/);
  await button(page, texts.grammar.startExercises).click();
  // The number of questions is not assumed: the loop goes on until the button for the result takes
  // the place of the one for the next question. isLast is read before the click, because the page
  // has moved on afterwards.
  for (;;) {
    await page.getByRole('radio').first().click();
    const last = button(page, texts.grammar.seeResult);
    const isLast = await last.isVisible();
    await (isLast ? last : button(page, texts.grammar.next)).click();
    if (isLast) break;
  }
  await button(page, texts.grammar.done).click();
  await expect(page).toHaveURL('/path');
  await button(page, texts.day.openRoadmap).click();
  // The finished exercise moves the learner on by one: step 6 is done and step 7 is the current
  // one.
  await expect(button(page, /^Step 7 · You are here/)).toBeInViewport();
  await expect(button(page, /^Step 6، Done/)).toBeInViewport();
});

journey('a learner sees what the week has brought, and comes back', async ({ page, open }) => {
  await open('/path', midway);
  const points = button(page, /420 XP/);
  await points.click();
  await expect(page.getByText(texts.xpHistory.total)).toBeVisible();
  await expect(page.getByText(texts.xpHistory.yesterday)).toBeVisible();
  await page.mouse.move(200, 500);
  await page.mouse.wheel(0, 5000);
  // The total has left the screen, which shows that the history really scrolls under the wheel.
  await expect(page.getByText(texts.xpHistory.total)).not.toBeInViewport();
  await button(page, en.common.back).last().click();
  await expect(points).toBeVisible();
});

journey('another plan opens its own map in the place of the old one', async ({ page, open }) => {
  await open('/path', midway);
  await button(page, texts.day.openRoadmap).click();
  await page.mouse.move(200, 400);
  // The map opens at the current step, so it is scrolled up to its top, where the plan can be
  // changed.
  await page.mouse.wheel(0, -5000);
  await button(page, texts.catalog.changeTitle).last().click();
  await page.getByRole('radio', { name: /^20 min/ }).click();
  await button(page, 'Switch to 20 min').click();
  // In the 20-minute plan this learner stands at step 3. The old map had its mark at step 6, so
  // the two cannot be confused.
  await expect(button(page, /^Step 3 · You are here/)).toBeInViewport();
  await button(page, en.common.back).last().click();
  await expect(page).toHaveURL('/path');
});

journey(
  'the last test closes a trail of missions, and its map leads back to the tab',
  async ({ page, open, backend }) => {
    const { email } = learners.midway;
    // Set before the app opens, so that it starts with all six missions done and only the last
    // test to take.
    await backend.control('PUT', 'path', { email, challenge: 'manners-in-the-rain', steps: MISSIONS_IN_THE_RAIN });
    await open('/path', midway);
    await page.getByText(`${MISSIONS_IN_THE_RAIN} of ${MISSIONS_IN_THE_RAIN} missions`).click();
    await button(page, /^Continue: /).click();

    await button(page, en.details.actions.play).click();
    await button(page, texts.startQuestions).click();
    // The same walk as through the grammar exercises, but the last question is known by the button
    // that submits the guess.
    for (;;) {
      await page.getByRole('radio').first().click();
      const last = button(page, texts.noka.guessSubmit);
      const isLast = await last.isVisible();
      await (isLast ? last : button(page, texts.nextQuestion)).click();
      if (isLast) break;
    }
    await button(page, texts.noka.continue).click();
    await button(page, texts.noka.seePath).click();
    await expect(page.getByText(texts.noka.roadmapDone)).toBeVisible();
    await button(page, texts.close).last().click();
    await expect(page).toHaveURL('/path');
    // With the trail closed no plan is under way, and the tab asks for the next one.
    await expect(button(page, texts.day.pickNext)).toBeVisible();
  },
);

journey('a finished path is looked back at, and the one under way stays so', async ({ page, open, backend }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await open('/path', { ...midway, learner: 'veteran' });
  // The mission of the path still under way, visible before the learner turns to the finished one.
  const nextMission = page.getByText('4 of 6');
  await expect(nextMission).toBeVisible();
  await page.getByText(texts.noka.seeAll).click();
  await button(page, texts.day.openRoadmap).first().click();
  const heading = page.getByText(texts.day.finishedTitle);
  await expect(heading).toBeVisible();
  // Text that does not fit makes scrollHeight larger than clientHeight, so this tells whether the
  // heading is cut off on the narrow screen.
  const isWhole = await heading.evaluate(({ scrollHeight, clientHeight }) => scrollHeight <= clientHeight);
  expect(isWhole).toBe(true);
  const requests = await backend.control<{ path: string }[]>('GET', 'requests');
  // Looking back must not enrol the learner again, which would replace the path under way. The log
  // is read last, when every step that could send such a request is over.
  expect(requests.filter(({ path }) => path === '/api/v1/paths/enroll')).toEqual([]);
});
