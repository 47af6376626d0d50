/*
 * Looks words up in the dictionary after the network is gone, so results have to come from what
 * the device already loaded. It covers typing, the keyboard, the way to a word and back, and the
 * scroll position of a new search.
 */
import fa from '@/shell/i18n/fa.json';
import { expect, journey } from './support/journey';
import { goOffline } from './support/offline';

journey('a learner looks words up on a first start, with the network gone', async ({ page, open }) => {
  await open('/dictionary');
  const field = page.getByPlaceholder(fa.dictionary.searchPlaceholder);
  await expect(field).toBeVisible();
  // The loading notice has to be gone before the network is, since the searches below depend on
  // the loaded data.
  await expect(page.getByText(fa.player.word_sheet.dictionary_loading)).toBeHidden();
  await goOffline(page);

  // The cases are a prefix that finds a longer word, an irregular past, an irregular plural and a
  // phrase with a space.
  for (const [typed, word, meaning] of [
    ['runn', 'runner', 'دونده'],
    ['gave', 'gave', 'داد'],
    ['children', 'children', 'بچه‌ها'],
    ['give up', 'give up', 'تسلیم شدن'],
  ] as const) {
    await field.fill(typed);
    // The exact match keeps out rows that merely contain the word as part of another.
    const row = page.getByRole('button').filter({ has: page.getByText(word, { exact: true }) });
    await expect(row).toContainText(meaning);
  }

  // By keyboard alone: the first row comes after the button that empties the field.
  await field.press('Tab');
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(/\/word\/give%20up/);
  await expect(page.getByRole('heading', { name: 'give up' })).toBeVisible();
  await expect(page.getByText('/ɡɪv ʌp/')).toBeVisible();
  await page.getByRole('button', { name: fa.common.back }).click();
  // Going back keeps the search that led to the word.
  await expect(field).toHaveValue('give up');
});

journey('a new search shows its best match, however far the last answer was scrolled', async ({ page, open }) => {
  await open('/dictionary');
  const field = page.getByPlaceholder(fa.dictionary.searchPlaceholder);
  await field.fill('s');
  // The wheel scrolls whatever lies under the pointer, so the pointer is first placed on the list.
  await page.getByText('set', { exact: true }).hover();
  await page.mouse.wheel(0, 900);
  // Proves that the list really moved; without that the last check would say nothing.
  await expect(page.getByText('set', { exact: true })).not.toBeInViewport();
  await field.fill('take');
  await expect(page.getByText('take', { exact: true })).toBeInViewport();
});
