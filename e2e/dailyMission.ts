/*
 * Walks through one day's mission and reloads the page between its stages, so that each stage has
 * to resume from what was stored. The order is watching, a first guess, practice with the clip, a
 * recording, the final questions and the result with its words and grammar. The practice part also
 * tries imprecise touches: a double tap, a finger that drifts and one that rests too long.
 */
import type { Page } from '@playwright/test';
import en from '@/shell/i18n/en.json';
import { learners } from '../backend/seed/learners';
import { chromiumOptions } from '../scripts/project/findChromium.mjs';
import { tapSlowly, tapUnsteadily } from './support/fingers';
import { expect, journey } from './support/journey';

const texts = en.path;
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/**
 * Taken apart so that the microphone flags are added to the existing arguments and do not replace
 * them.
 */
const { args = [], ...chromium } = chromiumOptions();
// The browser hums into a microphone of its own.
journey.use({
  launchOptions: {
    ...chromium,
    args: [...args, '--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'],
  },
});

/**
 * Chooses the first answer each time and moves on until the button named by last is there. After a
 * reload it simply carries on with the question that is shown.
 */
async function answerAll(page: Page, last: string) {
  for (;;) {
    await page.getByRole('radio').first().click();
    const isLast = await button(page, last).isVisible();
    await button(page, isLast ? last : texts.nextQuestion).click();
    if (isLast) return;
  }
}

/** To the next line of the clip. */
async function swipeFilm(page: Page) {
  // The play button serves as the measure of the film's area. For a width of 400 the drag runs
  // from 320 to 120 pixels, 40 below the top edge. The button has to be visible, or there is no
  // box to take apart.
  const { x, y, width } = (await button(page, en.details.actions.play).boundingBox())!;
  await page.mouse.move(x + width * 0.8, y + 40);
  await page.mouse.down();
  // Moving in eight steps sends intermediate events, so the app sees a drag and not a single jump.
  await page.mouse.move(x + width * 0.3, y + 40, { steps: 8 });
  await page.mouse.up();
}

journey('a learner does a mission although the app is closed after every step', async ({ page, open, backend }) => {
  journey.slow(); // it starts the app six times
  const { email } = learners.midway;
  await backend.control('PUT', 'path', { email, challenge: 'cake-delivery-10', steps: 4 });
  await open('/path', { learner: 'midway', preferences: { language: 'en' } });
  await button(page, texts.day.nextDayNow).click();
  await button(page, en.details.actions.play).click();
  await expect(page.getByText('1 play left')).toBeVisible();
  await button(page, texts.startQuestions).click();
  await page.reload();
  // No start button is pressed here: the reload has to come back to the open questions.
  await answerAll(page, texts.noka.guessSubmit);
  await expect(page.getByText(texts.noka.guessLockedTitle)).toBeVisible();
  await page.reload();
  // The second tap of a hasty learner must not skip the practice.
  await button(page, texts.continueToLearn).dblclick();
  await page.reload();
  await swipeFilm(page);
  await expect(page.getByText('···')).toBeHidden();
  const [word, save] = [button(page, 'cat'), button(page, en.player.modal.add_to_leitner)];
  const closeSheet = () =>
    button(page, texts.close)
      .last()
      .click({ position: { x: 195, y: 60 } });
  await tapUnsteadily(word, { x: 5, y: -16 });
  await expect(save).toBeVisible();
  await closeSheet();
  // The sheet must be gone before the next tap, or the check after it would pass on the old sheet.
  await expect(save).toBeHidden();
  // The line would end under the finger.
  await page.evaluate(() => Object.assign(document.querySelector('video')!, { currentTime: 73.5 }));
  await tapSlowly(word, () => page.waitForTimeout(1500));
  await expect(save).toBeVisible();
  await closeSheet();

  await button(page, texts.record).click();
  // Lets the recording run to two seconds, so that there is sound to judge when it stops.
  await expect(page.getByText('0:02')).toBeVisible();
  await button(page, texts.stopRecord).click();
  await expect(page.getByText(/^\d+ of \d+$/)).toBeVisible();
  await button(page, texts.postTitle).click();
  await page.reload();
  await button(page, texts.startQuestions).click();
  await answerAll(page, texts.submitAnswers);
  await expect(page.getByText(texts.noka.resultTitle)).toBeVisible();
  await page.reload();

  await button(page, 'Add 10 words to Leitner').click();
  // The count drops to zero and the button is disabled, so the same ten words cannot be added
  // twice.
  await expect(button(page, 'Add 0 words to Leitner')).toBeDisabled();
  await button(page, texts.noka.continue).click();
  await button(page, texts.dayResult.openGrammar).click();
  await expect(page).toHaveURL(/path-grammar\?/);
});
