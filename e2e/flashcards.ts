/*
 * Journeys that write flashcards by hand and check what becomes of them when the network, the
 * backend or the phone gets in the way. writeCard fills in a draft and stops before saving, and
 * addByHand goes on to save it, so a journey that wants to cancel or wait in between calls
 * writeCard itself. Failures are ordered through backend.control and have to be in place before
 * the request that they should hit. The results are read from what the learner sees: rows named by
 * word and meaning, counts, and error texts.
 */
import type { Page } from '@playwright/test';
import en from '@/shell/i18n/en.json';
import { LEARNER_PASSWORD, learners } from '../backend/seed/learners';
import { coverEdges } from './support/coverEdges';
import { expect, journey } from './support/journey';
import { goOffline } from './support/offline';

const ENGLISH = { language: 'en' } as const;
const { modal } = en.player.flashcards;

/** From the "+" button of the learn tab to a card's meaning. */
async function writeCard(page: Page, word: string, meaning?: string) {
  // The page has to show the learn tab already, since nothing here navigates to it.
  await page.getByRole('button', { name: en.learn.draft_modal.title }).click();
  await page.getByPlaceholder(en.dictionary.searchPlaceholder).fill(word);
  await page.getByRole('button', { name: en.learn.draft_modal.continue }).click();
  // Without a meaning of the learner's own, the choice on the sheet stays as it is: a plain 'home'
  // is later listed with خانه. An empty string counts as no meaning too.
  if (meaning) {
    await page.getByRole('radio', { name: modal.custom_meaning }).click();
    await page.getByLabel(modal.meaning_placeholder).fill(meaning);
  }
}

async function addByHand(page: Page, word: string, meaning?: string) {
  await writeCard(page, word, meaning);
  await page.getByRole('button', { name: modal.save }).click();
  // Waiting for the sheet to go keeps the next step from hitting it. No answer from the backend is
  // awaited, so this also works offline.
  await expect(page.getByRole('button', { name: modal.save })).toBeHidden();
}

journey(
  'a word saved on one phone without network is there on the other',
  async ({ page, context, browser, open, backend }) => {
    await open('/review', { learner: 'fresh', preferences: ENGLISH });
    await expect(page.getByText('The box is empty!')).toBeVisible();
    await page.getByRole('button', { name: en.review.return_to_learn }).click();
    await expect(page).toHaveURL('/learn');
    await expect(page.getByText('The box is empty!')).toBeVisible();
    await goOffline(page);
    await addByHand(page, 'home');
    await expect(page.getByText(en.leitnerNok.startOne)).toBeVisible();
    await page.getByRole('link', { name: en.leitner_words.see_words }).click();
    await expect(page.getByRole('button', { name: /^home, خانه/ })).toBeVisible();

    // The wait begins before the network returns, or the POST could be over before anyone listens.
    // Because of response.ok(), a refused attempt does not count as arrived.
    const arrived = page.waitForResponse(
      (response) =>
        response.url().endsWith('/me/flashcards') && response.request().method() === 'POST' && response.ok(),
    );
    await context.setOffline(false);
    await arrived;
    // The sign-in is stored with the page, the cards are not: this is another phone of the same learner.
    const other = await browser.newContext({ storageState: await context.storageState(), baseURL: page.url() });
    const second = await other.newPage();
    await second.goto('/word/home');
    await expect(second.getByText(en.word_detail.in_leitner)).toBeVisible();

    // times: 1 spends the fault on the first deletion, so the same two clicks further down
    // succeed.
    await backend.control('POST', 'faults', {
      path: '/api/v1/me/flashcards/:id',
      method: 'DELETE',
      times: 1,
      status: 500,
    });
    const remove = second.getByRole('button', { name: en.word_detail.remove_from_leitner });
    await remove.click();
    const deletion = second.getByRole('button', { name: en.review.delete_confirm_action });
    const seeClear = await coverEdges(second, { bottom: 48 }); // the phone's own buttons
    await seeClear(deletion);
    await deletion.click();
    await expect(second.getByText(en.review.errors.delete_failed)).toBeVisible();
    // remove and deletion are locators, which look for their button anew at each use. That is why
    // they still work on a sheet that has been opened a second time.
    await remove.click();
    await deletion.click();
    await expect(second.getByRole('button', { name: en.word_detail.add_to_leitner })).toBeEnabled();
    // The button could have changed in this page alone. After a reload, it shows that the deletion
    // has lasted.
    await second.reload();
    await expect(second.getByRole('button', { name: en.word_detail.add_to_leitner })).toBeEnabled();
    // This context was made by hand and not by the test's fixtures, so it is closed by hand as
    // well.
    await other.close();
  },
);

journey('a failed answer on a new phone is no empty box, and the cards still come', async ({ page, open, backend }) => {
  // The first two requests for the cards fail and the third gets through, which lets the cards
  // appear at the end without another touch.
  await backend.control('POST', 'faults', { path: '/api/v1/me/flashcards', method: 'GET', times: 2, status: 500 });
  await open('/learn', { learner: 'midway', preferences: { ...ENGLISH, reviewStyle: 'quick' } });
  await expect(page.getByText(en.learn.all_boxes)).toBeVisible();
  // A count of zero also passes on a page that has drawn nothing, so the boxes have to be visible
  // before this line means anything. A shown 0 would claim that a box is empty while the answer is
  // still missing.
  await expect(page.getByText('0', { exact: true })).toHaveCount(0); // nobody knows yet
  await page.goto('/review');
  await page.getByRole('button', { name: en.errors.boundary.tryAgain }).click();
  await expect(page.getByText(en.learn.cards_missing_title)).toBeVisible();
  await expect(page.getByText(/^20 cards left/)).toBeVisible(); // without another touch
});

journey('who comes to a new phone with one word is not told that it is the last', async ({ page, open, backend }) => {
  await open('/learn', { preferences: ENGLISH });
  await addByHand(page, 'home');
  const today = page.getByText(en.leitnerNok.startOne);
  await expect(today).toBeVisible();
  // Only the text inside an alert counts, not the same words elsewhere on the page.
  const missing = page.getByRole('alert').getByText(en.learn.cards_missing_title);
  // Without times, this fault stays until the DELETE further down. The sign-in that follows
  // therefore leaves the phone with a single known word, the guest's, for a learner who has many
  // more.
  await backend.control('POST', 'faults', { path: '/api/v1/me/flashcards', method: 'GET', status: 500 });
  await page.goto('/auth');
  await page.getByLabel(en.auth.email, { exact: true }).fill(learners.midway.email);
  await page.getByLabel(en.auth.password, { exact: true }).fill(LEARNER_PASSWORD);
  await page.getByRole('button', { name: en.auth.login, exact: true }).click();
  await expect(page).toHaveURL('/');
  await page.getByRole('button', { name: en.navigation.learn, exact: true }).click();
  await expect(missing).toBeVisible();
  // With one known card the phone would say that this is the one to start with. It must not say so
  // while the learner's other cards are missing.
  await expect(today).toBeHidden();
  await page.getByRole('link', { name: en.leitner_words.see_words }).click();
  await expect(page.getByRole('button', { name: /^home, خانه/ })).toBeVisible();

  // The faults have to go before the button is pressed, or the new try would fail like the first.
  await backend.control('DELETE', 'faults');
  await page.getByRole('button', { name: en.errors.boundary.tryAgain }).click();
  await expect(missing).toBeHidden();

  // From now on the phone knows them, also when the backend has gone.
  await backend.control('POST', 'faults', { path: '/api/v1/me/flashcards', method: 'GET', status: 500 });
  // A full page load drops what the app held in memory, and the fetch fails again, so the 61 can
  // come only from what the phone has stored.
  await page.goto('/learn');
  await expect(page.getByText('61', { exact: true })).toBeVisible();
  await expect(missing).toBeHidden();
});

journey('a guest keeps cards, and finds them by word, meaning and level', async ({ page, open }) => {
  await open('/learn', { preferences: ENGLISH });
  await addByHand(page, 'home');
  await addByHand(page, 'run');
  await page.reload();
  await page.getByRole('link', { name: en.leitner_words.see_words }).click();
  // A row's name is the word, a comma and the meaning. 'run' becomes /^run, /, which leaves out
  // longer words that begin the same way. The word goes into the pattern unescaped, so it must
  // hold no special characters.
  const row = (word: string) => page.getByRole('button', { name: new RegExp(`^${word}, `) });
  await expect(row('run')).toBeVisible();
  // The Persian meaning finds 'home', although the guest typed only the English word.
  await page.getByPlaceholder(en.leitner_words.search_placeholder).fill('خانه');
  await expect(row('home')).toBeVisible();
  await expect(row('run')).toBeHidden();
  // The search is cleared first, so that the empty list below is due to the level alone: neither
  // of the two new cards is mastered.
  await page.getByRole('button', { name: en.leitner_words.clear }).click();
  await page.getByRole('button', { name: /^Mastered/ }).click();
  await expect(page.getByText(en.leitner_words.no_results)).toBeVisible();
});

journey('what a learner has written for a card is not lost', async ({ page, open, backend }) => {
  await open('/learn', { learner: 'fresh', preferences: { ...ENGLISH, reviewStyle: 'quick' } });
  await addByHand(page, 'home');
  const meaning = page.getByLabel(modal.meaning_placeholder);

  // The word has a card by now. Two blanks became a full stop.
  await addByHand(page, 'Home. ', 'وطن');
  // The quotation marks and the last blank are dropped from the saved text, while the question
  // mark belongs to the sentence and stays.
  await addByHand(page, '“Who has time for a home?” ', 'کی وقت خونه داره؟');
  await page.getByRole('link', { name: en.leitner_words.see_words }).click();
  await expect(page.getByRole('button', { name: /^home, وطن/ })).toBeVisible();
  await expect(page.getByRole('button', { name: /^Who has time for a home\?, / })).toBeVisible();
  // Three saves give two words, because the second save changed the card of the first.
  await expect(page.getByText('2 words', { exact: true })).toBeVisible();
  await page.goBack();

  // The answer is long in coming, and the learner has begun another card.
  const change = { path: '/api/v1/me/flashcards/:id', method: 'PUT', times: 1 };
  await backend.control('POST', 'faults', { ...change, delayMs: 4000 });
  await writeCard(page, 'home', 'خونه');
  // The listener is set before the click that sends the PUT.
  const answer = page.waitForResponse((response) => response.request().method() === 'PUT');
  await page.getByRole('button', { name: modal.save }).click();
  // Cancel closes the sheet while its PUT is still held back for four seconds.
  await page.getByRole('button', { name: modal.cancel }).click();
  await writeCard(page, 'run', 'بدو');
  // The late answer for 'home' comes in while the draft of 'run' is open. It must neither close
  // that draft nor replace its text, and the two rows checked afterwards show that both meanings
  // were kept.
  await answer;
  await page.getByRole('button', { name: modal.save }).click();
  await page.getByRole('link', { name: en.leitner_words.see_words }).click();
  await expect(page.getByRole('button', { name: /^home, خونه/ })).toBeVisible();
  await expect(page.getByRole('button', { name: /^run, بدو/ })).toBeVisible();

  await page.goto('/review');
  const edit = page.getByRole('button', { name: en.review.actions.edit });
  const update = page.getByRole('button', { name: modal.update });
  await edit.click();
  await meaning.fill('کاشانه');
  await backend.control('POST', 'faults', { ...change, status: 500 });
  await update.click();
  await expect(page.getByText(en.review.errors.update_failed)).toBeVisible();
  await edit.click();
  // The failed update must not cost the learner the text: when the sheet is opened again, it still
  // holds what was typed, and the second try can send it as it is.
  await expect(meaning).toHaveValue('کاشانه');
  await update.click();
  await expect(update).toBeHidden();
  await expect(page.getByText('کاشانه')).toBeVisible();
});
