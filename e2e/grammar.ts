/*
 * Follows one tense from its scenes through the quiz into later reviews, and in a second journey
 * checks what a phone says when it could not fetch the concepts. The first journey asks the
 * backend for the quiz, so that its answer helper can find the question on the screen and be right
 * or wrong on purpose. Each wrong answer is given before the right one, as the retry and the
 * reported results depend on that order. comeBackAfter then moves the app on in time until the
 * tense is due again.
 */
import en from '@/shell/i18n/en.json';
import type { Page } from '@playwright/test';
import type { GrammarQuizItem } from '@/api/shapes/grammar';
import { formatTehranDayMonth } from '@/core/text/dates';
import { coverEdges } from './support/coverEdges';
import { comeBackAfter } from './support/comeBack';
import { expect, journey } from './support/journey';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });
/**
 * Where both groups have a text of the same key, the one from smart_grammar wins.
 */
const texts = { ...en.grammar_item, ...en.smart_grammar };

journey('a tense is met in films, understood, and asked again on the right day', async ({ page, open, backend }) => {
  const { body: quiz } = await backend.ask<{ data: { items: GrammarQuizItem[] } }>(
    'GET',
    '/api/v1/grammar/concepts/past-simple/quiz',
  );
  /** Chooses the right answer to the question that shows, or a wrong one. */
  const answer = async (isRight: boolean) => {
    const shown = page.getByText('___').last();
    await expect(shown).toBeVisible();
    const prompt = await shown.textContent();
    // The prompt on the screen must equal prompt_en to the letter. If none does, item is undefined
    // and the click looks for a button called 'No such question', which puts the cause into the
    // failure message.
    const item = quiz.data.items.find(({ prompt_en }) => prompt_en === prompt);
    await button(page, (isRight ? item?.answer_en : item?.distractors_en[0]) ?? 'No such question').click();
  };

  await open('/learn', { learner: 'fresh', preferences: { language: 'en' } });
  await page.getByRole('button', { name: en.learn.tiles.grammar_roadmap }).click();
  await page.getByText('Past simple', { exact: true }).click();
  await button(page, en.grammar_roadmap.start_learning).click();
  await button(page, texts.continue).click();

  // Each scene plays in place; the next one is ready as soon as it has been swiped to.
  await button(page, en.details.actions.play).first().click();
  await expect(button(page, en.common.pause)).toBeVisible();
  // A wheel turn goes to whatever lies under the mouse. The hover brings the counter into view,
  // and the mouse is then moved over the scenes before they are swiped sideways.
  await page.getByText('1 / 3').hover();
  await page.mouse.move(195, 250);
  await page.mouse.wheel(400, 0);
  await expect(page.getByText('2 / 3')).toBeVisible();
  // Swiping away stops the first scene. With no pause button left, the one that appears next must
  // belong to the second scene, whose play button has index 1.
  await expect(button(page, en.common.pause)).toBeHidden();
  await button(page, en.details.actions.play).nth(1).click();
  await expect(button(page, en.common.pause)).toBeVisible();

  await button(page, texts.continue_to_quiz).click();
  await answer(false);
  await expect(page.locator('[aria-live=assertive]')).toHaveText(en.path.grammar.wrongFeedback);
  await answer(true);
  await button(page, texts.complete).click();
  await button(page, texts.add_to_smart_system).click();
  await expect(page.getByText(texts.added_title)).toBeVisible();

  // Not by opening an address: what the backend has not confirmed yet would be sent to it again.
  await button(page, texts.back_to_roadmap).click();
  await button(page, en.common.back).click();
  await page.getByRole('button', { name: en.learn.tiles.smart_grammar }).click();
  await button(page, texts.start_review).click();
  await answer(false);
  await expect(page.getByText(texts.explanation_title)).toBeVisible();
  const seeClear = await coverEdges(page, { bottom: 48 });
  await page.getByText(texts.explanation_title).hover();
  // Far more than the sheet's length, so that its end is reached and the last button can be
  // checked against the covered 48 pixels.
  await page.mouse.wheel(0, 5000);
  await seeClear(button(page, texts.continue).last());
  await button(page, en.path.close).click({ position: { x: 195, y: 20 } }); // beside the sheet
  await expect(page.getByText(texts.retry_badge)).toBeVisible();
  await expect(page.getByText(texts.explanation_title)).toBeHidden();
  await answer(true);
  await button(page, texts.continue).click();
  await button(page, texts.back_to_dashboard).click();
  await expect(page.getByText(texts.all_reviewed_today)).toBeVisible();
  await expect(page.getByText('Review in 1 day')).toBeVisible();
  // The quiz is reported as passed although one answer was wrong at first, while a review counts
  // as failed once its first answer was wrong, even if the retry is right. The whole list is
  // compared, so a report sent twice fails as well.
  await expect
    .poll(async () => {
      const sent = await backend.control<{ path: string; body?: unknown }[]>('GET', 'requests');
      return sent.filter(({ path }) => path.endsWith('/past-simple/progress')).map(({ body }) => body);
    })
    .toEqual([{ quiz_passed: true }, { quiz_passed: false }]);

  // The tense was to come back in one day, and 25 hours are just past that.
  await comeBackAfter(page, 25);
  await button(page, texts.start_review).click();
  await answer(true);
  await button(page, texts.continue).click();
  await button(page, texts.back_to_dashboard).click();
  // Right this time, the tense rests for three days, or 72 hours. They count from the moved clock
  // of the app, while Date.now() here is the real time, so 25 + 72 = 97 hours are added before the
  // day is formatted for Tehran.
  const inThreeDays = formatTehranDayMonth(new Date(Date.now() + (25 + 72) * 3_600_000).toISOString(), 'en');
  await expect(page.getByText(`come back on ${inThreeDays}`)).toBeVisible();
});

journey(
  'a new phone that could not fetch the concepts says so, and has them after another try',
  async ({ page, open, backend }) => {
    await backend.control('POST', 'faults', { path: '/api/v1/grammar/roadmap', status: 500 });
    await open('/smart-grammar', { learner: 'midway', preferences: { language: 'en' } });
    await expect(page.getByText(texts.missing_title)).toBeVisible();
    // Missing concepts must not be shown as none chosen, which would tell the learner something
    // untrue.
    await expect(page.getByText(texts.dashboard.enrolled_empty_title)).toBeHidden();
    await backend.control('DELETE', 'faults');
    await button(page, en.errors.boundary.tryAgain).click();
    await expect(button(page, texts.start_review)).toBeVisible();
  },
);
