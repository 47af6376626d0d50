/*
 * Two browser journeys of someone who is new to the app, both with the interface in English. The
 * first walks through the onboarding twice, because a reload in the middle starts it anew, then
 * saves the word without network and reviews its card from the learn tab. The second skips the
 * onboarding and is asked for an account as soon as it wants to play a film. meetWord and keepWord
 * divide the onboarding at the word sheet, so that the reload and the loss of network can fall
 * between them; keepWord needs the sheet that meetWord leaves open.
 */
import type { Page } from '@playwright/test';
import en from '@/shell/i18n/en.json';
import { videoNamed } from '../backend/content/catalog';
import { tapUnsteadily } from './support/fingers';
import { expect, journey } from './support/journey';
import { goOffline } from './support/offline';

// The first journey alone has four waits of up to 40 s each, 160 s together, so a shorter limit
// could end it while every single wait is still within its patience.
journey.describe.configure({ timeout: 180_000 });

/** A busy computer takes its time with pictures. */
const PATIENCE = { timeout: 40_000 };
const { onboarding: texts, review } = en;
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
// The buttons that the tour points at pulse, unless a phone keeps still.
journey.use({ contextOptions: { reducedMotion: 'reduce' } });

const newUser = { isNew: true, preferences: { language: 'en' } } as const;

/** From the intro to the word sheet. */
async function meetWord(page: Page) {
  await button(page, texts.intro.cta).click();
  await expect(page.getByText(texts.tapWord)).toBeVisible(PATIENCE);
  // A tap beside the word comes first: it has to bring the nudge, and must not count as the tap on
  // the word.
  await page.mouse.click(100, 60);
  await expect(page.getByText(texts.nudgeTapWord)).toBeVisible();
  await tapUnsteadily(page.getByText('remembered', { exact: true }).last(), { x: 12, y: 17 }); // in the line that is spoken
  await expect(page.getByText(texts.addToLeitner)).toBeVisible();
}

async function keepWord(page: Page) {
  await button(page, en.player.modal.add_to_leitner).click();
  await expect(page.getByText(texts.saveCard)).toBeVisible();
  await button(page, en.player.flashcards.modal.save).click();
  await expect(page.getByText(texts.cardSaved)).toBeVisible();
  await button(page, texts.continue).click();
}

journey('a new user understands a word of a film, keeps it and reviews it', async ({ page, open, context }) => {
  await open('/', newUser);
  await expect(page).toHaveURL('/onboarding', PATIENCE);
  await meetWord(page);
  await expect(page.getByText(/به یاد آوردن/)).toBeVisible();

  // Closed in the middle, the app begins anew.
  await page.reload();
  await expect(page).toHaveURL('/onboarding', PATIENCE);
  await meetWord(page);
  // All this is in the app; only a browser has to fetch the tabs' font.
  await goOffline(page);
  await keepWord(page);
  await context.setOffline(false);
  await button(page, texts.wall.later).click();

  await expect(page).toHaveURL('/learn');
  await button(page, texts.leitner.startReview).click();
  await expect(page.getByText(texts.review.tapReveal).last()).toBeVisible();
  await button(page, review.reveal_a11y).click({ position: { x: 20, y: 20 } });
  await expect(page.getByText(texts.review.meaningOnly)).toBeVisible();
  await button(page, texts.continue).click();
  // After the meaning comes either the scene or the grading. isVisible() in the next line answers
  // at once without waiting, so one of the two has to be on the screen before it is asked.
  await expect(page.getByText(texts.review.playScene).or(page.getByText(texts.review.grade))).toBeVisible();
  if (await page.getByText(texts.review.playScene).isVisible()) await button(page, texts.continue).click();
  await page.getByRole('button', { name: /^Remembered/ }).click();
  await button(page, texts.continue).click();
  await button(page, texts.wall.later).click();
  await expect(page).toHaveURL('/learn');

  await page.reload();
  await expect(page.getByRole('heading', { name: en.learn.title })).toBeVisible();
  // toHaveURL is content with the first match, so a late redirect to the onboarding would slip
  // past it. The half second gives such a redirect time to happen.
  await page.waitForTimeout(500);
  await expect(page).toHaveURL('/learn');
});

journey(
  'a guest who wants to see a film makes an account and arrives at the introduction of the path',
  async ({ page, open }) => {
    await open('/', newUser);
    await button(page, texts.skip).click(PATIENCE);
    await expect(page).toHaveURL('/');
    const { id } = videoNamed('a-cake-for-number-nine');
    await page.goto(`/media/movie/${id}`);
    await button(page, en.details.actions.play).first().click(PATIENCE);
    await expect(page).toHaveURL('/auth');
    // The button's accessible name is the question and the link text joined by one blank, and an
    // exact match needs both.
    await button(page, `${en.auth.dont_have_account} ${en.auth.switch_to_register}`).click();
    await page.getByLabel(en.auth.fullname, { exact: true }).fill('Ana');
    await page.getByLabel(en.auth.email, { exact: true }).fill('ana@noka.example');
    await page.getByLabel(en.auth.password, { exact: true }).fill('a long one');
    await button(page, en.auth.register).click();
    await expect(page).toHaveURL('/path-onboarding');
  },
);
