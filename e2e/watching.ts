/*
 * Follows learners and a guest from the home tab to the player, through titles, series and signing
 * in, and shows how home copes with a backend that fails, is late or stays silent. Journeys that
 * pass `english` look for texts of en.json, the others for those of fa.json. Faults are put into
 * the backend by path before the request they are meant for, and removed with DELETE where the app
 * should recover. Some journeys compare an element's box before and after, to prove that nothing
 * has moved.
 */
import en from '@/shell/i18n/en.json';
import fa from '@/shell/i18n/fa.json';
import type { Page } from '@playwright/test';
import { LEARNER_PASSWORD, learners } from '../backend/seed/learners';
import { expect, journey } from './support/journey';

/**
 * The title that the fresh learner's play button leads to, also opened directly by its address
 * below. It has to agree with the backend's data.
 */
const CAKE = '1ddd8301-9155-42d6-94cb-abf2abe8bb78';
const english = { preferences: { language: 'en' } } as const;
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

/** Turns the mouse wheel over the page until something can be seen. */
async function scrollTo(page: Page, what: ReturnType<Page['getByText']>) {
  // The wheel turns whatever lies under the mouse, so the mouse must be over the page first.
  await page.mouse.move(195, 500);
  // Each round scrolls 300 pixels down and gives the target 300 ms to be nine tenths in view; a
  // failed round leads to another. It only goes down, so a target above the starting point is not
  // found.
  await expect(async () => {
    await page.mouse.wheel(0, 300);
    await expect(what).toBeInViewport({ ratio: 0.9, timeout: 300 });
  }).toPass();
}

journey('a new learner is watching after one tap', async ({ page, open }) => {
  await open('/', { learner: 'fresh' });
  await expect(page.getByText(fa.daily_scene.badge)).toBeVisible();
  await button(page, fa.home.playNow).click();
  await expect(page).toHaveURL(new RegExp(`/media/player/${CAKE}\\?source=home`));
});

journey('a guest sees what there is to watch, and signs in to watch it', async ({ page, open, backend }) => {
  await open('/');
  await expect(page.getByText(fa.home.discoveryCollectionTitle)).toBeVisible();
  // This label belongs to a learner's own home. Its absence counts because the collection above
  // has already been drawn.
  await expect(page.getByText(fa.homeNok.label)).toBeHidden();
  await button(page, fa.home.playNow).click();
  await expect(page).toHaveURL('/auth');

  // Their own home does not answer: there is something to watch all the same.
  await backend.control('POST', 'faults', { path: '/api/v1/home/feed', silent: true });
  await page.getByLabel(fa.auth.email, { exact: true }).fill(learners.midway.email);
  await page.getByLabel(fa.auth.password, { exact: true }).fill(LEARNER_PASSWORD);
  await button(page, fa.auth.login).last().click();
  await expect(page).toHaveURL('/');
  await expect(button(page, fa.home.playNow)).toBeVisible();
});

journey('beside Nok the home tab can be touched while he speaks', async ({ page, open }) => {
  await page.setViewportSize({ width: 800, height: 844 });
  await open('/', { learner: 'fresh', ...english });
  const place = await button(page, 'To the café').boundingBox();
  // Takes the height of Nok's button but a place far to its right, so the wheel turns beside him.
  // The badge leaves the view only if the page beneath gets the wheel.
  await page.mouse.move(700, place?.y ?? 0);
  await page.mouse.wheel(0, 600);
  await expect(page.getByText(en.daily_scene.badge)).not.toBeInViewport();
});

journey('a title opens from its rail and plays, and the way back leads to the same place', async ({ page, open }) => {
  await open('/', { learner: 'midway', ...english });
  const card = button(page, /^A Coffee to Go/).first();
  await scrollTo(page, card);
  await card.hover();
  // Measured after `hover`, which scrolls the card into reach if need be; measured earlier, the
  // box could differ from the one that is clicked.
  const place = await card.boundingBox();
  await card.click();
  await expect(page.getByText(en.details.learning.section_title)).toBeVisible();
  await expect(page).toHaveURL(/\/media\/movie\//);
  await button(page, en.details.actions.play).last().click();
  await expect(page).toHaveURL(/\/media\/player\/.*source=other/);

  // Two ways back are tried: the browser's from the player, then the app's own button from the
  // details.
  await page.goBack();
  await button(page, en.details.accessibility.back).click();
  await expect(page).toHaveURL('/');
  // The box holds position and size, so both the page and the rail must stand where they were
  // left.
  expect(await card.boundingBox()).toEqual(place);
});

journey('a series shows its seasons, and starts with its latest episode', async ({ page, open }) => {
  await open('/', { learner: 'fresh', ...english });
  await scrollTo(page, button(page, /^The Crooked Spoon/).first());
  await button(page, /^The Crooked Spoon/)
    .first()
    .click();
  await button(page, 'Season 2').click();
  await expect(page.getByText('The Crooked Spoon — Season 2')).toBeVisible();
  await button(page, 'Episode 1').click();
  await expect(page.getByText('Season 2 · Episode 1')).toBeVisible();
  await page.goBack();
  await button(page, en.details.actions.play_latest).last().click();
  await expect(page).toHaveURL(/\/media\/player\/.*source=series/);
});

journey(
  'a title whose details hold no film says so, and is there after another try',
  async ({ page, open, backend }) => {
    // `:id` stands for any video. The status says success but the data is empty, so the app has to
    // look at the content to notice.
    const details = { path: '/api/v1/videos/:id/details', status: 200, body: { data: {} } };
    await backend.control('POST', 'faults', details);
    await open(`/media/movie/${CAKE}`, { learner: 'midway', ...english });
    await expect(page.getByText(en.details.load_error)).toBeVisible();
    await backend.control('DELETE', 'faults');
    await button(page, en.details.retry).click();
    await expect(page.getByText(en.details.learning.section_title)).toBeVisible();
  },
);

journey(
  'the home tab does without what fails, and catches up when the learner returns',
  async ({ page, open, backend }) => {
    await backend.control('POST', 'faults', { path: '/api/v1/me/daily-scene', status: 500 });
    // The first two requests fail and the third gets through. The poll below waits for both
    // failures, so that only the return to the tab can bring the feed. The scene's fault has no
    // `times` and lasts to the end.
    await backend.control('POST', 'faults', { path: '/api/v1/home/feed', status: 500, times: 2 });
    await open('/', { learner: 'midway' });
    await expect
      .poll(
        async () =>
          (await backend.control<{ path: string }[]>('GET', 'requests')).filter(
            ({ path }) => path === '/api/v1/home/feed',
          ).length,
      )
      .toBe(2);
    await button(page, fa.navigation.learn).click();
    await page.getByText(fa.navigation.home, { exact: true }).click();
    await expect(page.getByText(fa.homeNok.label)).toBeVisible();
    await expect(page.getByText(fa.daily_scene.badge)).toBeHidden();
  },
);

journey(
  'home opens with the scene of the day in its place, and without it when it is long in coming',
  async ({ page, open, backend }) => {
    const playNow = button(page, en.home.playNow);
    await backend.control('POST', 'faults', { path: '/api/v1/me/daily-scene', delayMs: 1_000 });
    await open('/', { learner: 'midway', ...english });
    // Attached is enough: the button's place must be taken within the second before the scene
    // arrives, to compare it with the place afterwards.
    await expect(playNow).toBeAttached();
    const place = await playNow.boundingBox();
    await expect(page.getByText(en.daily_scene.badge)).toBeVisible();
    expect(await playNow.boundingBox()).toEqual(place);

    await backend.control('DELETE', 'faults');
    // A silent backend gives neither an answer nor an error, so the app must stop waiting by
    // itself.
    await backend.control('POST', 'faults', { path: '/api/v1/me/daily-scene', silent: true });
    await page.reload();
    await expect(playNow).toBeVisible();
  },
);
