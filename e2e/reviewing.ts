/*
 * Walks a signed-in learner through flashcard reviews in the browser and checks the cards left,
 * the streak and what reaches the backend. Reviews start from a tab or straight from an address,
 * and most grades go through `grade`, which turns the card before it presses. The buttons and
 * texts are looked up in the English catalogue, so the stored preferences have to set `en`.
 */
import en from '@/shell/i18n/en.json';
import type { Page } from '@playwright/test';
import type { TestBackend } from '../backend/testing';
import { expect, journey } from './support/journey';

const quick = { preferences: { language: 'en', reviewStyle: 'quick' } } as const;
const { grades_said_short: grades, reveal_a11y: reveal } = en.review;

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

/** Beside the word. */
const turnCard = (page: Page) => button(page, reveal).click({ position: { x: 20, y: 20 } });

/**
 * The card is turned first because the grades belong to its other side. The label is matched at
 * its start only, so a button may carry more text after it.
 */
async function grade(page: Page, name: keyof typeof grades) {
  await turnCard(page);
  await button(page, new RegExp(`^${grades[name]}`)).click();
}

const gradesAtBackend = async (backend: TestBackend) =>
  (await backend.control<{ path: string }[]>('GET', 'requests')).filter(({ path }) =>
    /flashcards\/[^/]+\/review$/.test(path),
  ).length;

journey('a review from the learn tab leads back there, and a short one ends with Nok', async ({ page, open }) => {
  await open('/learn', { learner: 'midway', ...quick });
  await button(page, en.review.style.quick).click();
  await expect(page.getByText(/^20 cards left/)).toBeVisible();
  await grade(page, 'good');
  await expect(page.getByText(/^19 cards left/)).toBeVisible();
  await button(page, en.common.back).click();
  await expect(page).toHaveURL('/learn');

  // The count has to be read before the press leaves the tab. `parseInt` stops at the first
  // character that is no digit, so a text such as "12 Mastered" would give 12.
  const mastered = button(page, new RegExp(`${en.learn.boxes.mastered}$`));
  const count = parseInt(await mastered.innerText());
  await mastered.click();
  await expect(page.getByText(new RegExp(`^${count} cards left`))).toBeVisible();

  // Two cards take three grades here: `again` does not finish a card, so it comes up once more.
  await page.goto('/review?limit=2&src=hub_backlog');
  await grade(page, 'again');
  await grade(page, 'good');
  await grade(page, 'easy');
  await button(page, en.leitnerMilestone.continue).click(); // more than 50 cards, for the first time here
  await expect(page.getByText(en.leitnerNok.known)).toBeVisible();
  await button(page, '2 more?').click();
  await expect(page.getByText(/^2 cards left/)).toBeVisible();
});

journey('a review counts for the streak, which every tab tells alike', async ({ page, open }) => {
  await open('/path', { learner: 'midway', ...quick });
  await expect(page.getByLabel('12-day streak')).toBeVisible();
  await page.getByRole('button', { name: /^Learn/ }).click();
  await button(page, en.review.style.quick).click();
  await grade(page, 'good');
  await button(page, en.common.back).click();
  await expect(page.getByText('13 days', { exact: true })).toBeVisible();
  await page.getByRole('button', { name: /^Path/ }).click();
  await expect(page.getByLabel('13-day streak')).toBeVisible();
});

journey('a grade counts when the app is killed at the touch of it', async ({ page, open, backend }) => {
  await open('/learn', { learner: 'midway', ...quick });
  await button(page, en.review.style.quick).waitFor();
  await page.goto('/review');
  // Each pass grades one card and reloads. The 19 of the second pass and the 18 after the loop
  // show that the grade before each reload was kept.
  for (const left of [20, 19]) {
    await expect(page.getByText(new RegExp(`^${left} cards left`))).toBeVisible();
    await turnCard(page);
    // Listens before the press, or the load could be over before anyone waits for it.
    const reloaded = page.waitForEvent('load');
    // Press and reload run in one go inside the page. A locator's own `click` pauses afterwards,
    // which would give the app time to finish its work.
    await button(page, new RegExp(`^${grades.good}`)).evaluate((good) => {
      if (good instanceof HTMLElement) good.click();
      location.reload();
    });
    await reloaded;
  }
  await expect(page.getByText(/^18 cards left/)).toBeVisible();
  // Polled, since the grades may still be on their way after the last reload.
  await expect.poll(() => gradesAtBackend(backend), { timeout: 20_000 }).toBe(2);
});

journey('a word comes back with the scene that it was saved from', async ({ page, open }) => {
  await open('/learn', { learner: 'midway', preferences: { language: 'en', reviewStyle: 'scene' } });
  await button(page, en.review.style.scene).click();
  await expect(page.getByText(en.review.round.ready)).toBeVisible();
  await expect(page.getByText(en.review.round.wordsLabelPlain)).toBeVisible(); // not each of them has one
  await button(page, en.review.round.start).click();
  await expect(button(page, en.review.sceneCard.skipA11y)).toBeVisible();
  await expect(page.getByText(en.review.sceneCard.question)).toBeVisible(); // the scene has ended
  await button(page, en.review.sceneCard.replay).click();
  await button(page, new RegExp(`^${grades.good}`)).click();
  // One grade leaves four, so this round began with five cards.
  await expect(page.getByText(/^4 cards left/)).toBeVisible();
});
