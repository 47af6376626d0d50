/*
 * Checks the learning items on a film's page: one is watched and saved from its scene, and the
 * vocabulary still has its meanings after a sign-out and a new sign-in. The second journey empties
 * the meanings in the subtitles before the app starts, so that the page has to get them from the
 * dictionary. turnWheelTo scrolls like a hand on a wheel, and serves for the home tab as well as
 * for the long word list.
 */
import en from '@/shell/i18n/en.json';
import type { Locator, Page } from '@playwright/test';
import { LEARNER_PASSWORD, learners } from '../backend/seed/learners';
import { expect, journey } from './support/journey';

const CAKE = '1ddd8301-9155-42d6-94cb-abf2abe8bb78';
const english = { preferences: { language: 'en' } } as const;
/**
 * A name given as a string also matches a part of a longer name. Where that would catch too much,
 * the journeys ask for the exact name or look inside the dialog.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

journey('a learner hears, watches and saves what a film teaches, and finds it on its page', async ({ page, open }) => {
  const { learning, my_words } = en.details;
  await open(`/media/movie/${CAKE}`, { learner: 'fresh', ...english });
  await button(page, /^Phrasal verbs, \d+ items/).click();
  await button(page, learning.watch_scene).first().click();
  await expect(page.getByText(learning.scene_playing)).toBeVisible();
  await expect(button(page, en.common.pause)).toBeVisible();

  await button(page, learning.add_to_leitner).first().click();
  await page.getByRole('dialog').getByRole('button', { name: 'Save' }).click();
  await expect(button(page, learning.remove_from_leitner)).toBeVisible();
  const besideSheet = page.getByRole('button', { name: en.path.close, exact: true });
  // The click lands near the upper edge of the closing area, where the sheet does not cover it.
  await besideSheet.last().click({ position: { x: 195, y: 20 } });
  await expect(button(page, learning.remove_from_leitner)).toBeHidden();
  await expect(page.getByText(my_words.title_movie)).toBeVisible();
  await expect(page.getByText('1 word in Leitner')).toBeVisible();
});

journey('a film explains its words also after a sign-out, down to the last one', async ({ page, open }) => {
  const { logout } = en.profile.actions;
  // Nobody has explained these words: their meanings come from the dictionary, which the sign-out closes.
  await page.route(/subtitles\.json/, async (route) => {
    const response = await route.fetch();
    const lines = await response.text();
    // "meaningFa": "منو" becomes "meaningFa": "". The key stays, as $1 puts it back, and only the
    // value goes.
    await route.fulfill({ response, body: lines.replace(/"(meaning|meaningFa)": *"[^"]*"/g, '"$1": ""') });
  });
  await open('/profile-manager', { learner: 'fresh', ...english });
  await button(page, logout).click();
  // The sheet that asks for confirmation has a button of the same name, so it takes a second click
  // to sign out.
  await button(page, logout).last().click();
  await page.getByLabel(en.auth.email, { exact: true }).fill(learners.fresh.email);
  await page.getByLabel(en.auth.password, { exact: true }).fill(LEARNER_PASSWORD);
  await page.getByRole('button', { name: en.auth.login, exact: true }).click();
  const film = button(page, /^A Coffee to Go/).first();
  await turnWheelTo(page, film);
  await film.click();
  await button(page, /^Target vocab, \d+ items/).click();
  // A Persian meaning is set to the right even while the interface is English.
  await expect(page.getByText(/^منو/)).toHaveCSS('text-align', 'right');
  await turnWheelTo(page, page.getByText('interesting', { exact: true }));
  await turnWheelTo(page, button(page, en.details.learning.watch_scene).last());
});

async function turnWheelTo(page: Page, what: Locator) {
  await page.mouse.move(195, 500);
  // Each round turns the wheel by 300 pixels and then looks for 300 ms, which leaves time for rows
  // that appear during scrolling. It only goes down and turns before the first look, so the target
  // must lie well below. toPass has no limit of its own here; the test's timeout ends a vain
  // search.
  await expect(async () => {
    await page.mouse.wheel(0, 300);
    await expect(what).toBeInViewport({ ratio: 0.9, timeout: 300 });
  }).toPass();
}
