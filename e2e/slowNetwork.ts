/*
 * Holds back single answers of the backend, moves the learner elsewhere meanwhile, and checks that
 * the late answer does not pull them back. `keepBack` takes part of an address and gives a
 * function that lets the answer through, so it is called before the action that sends the request.
 * The steps share one page and build on each other: the first signs in the learner whom the later
 * ones need.
 */
import type { Page } from '@playwright/test';
import en from '@/shell/i18n/en.json';
import { videoNamed } from '../backend/content/catalog';
import { LEARNER_PASSWORD, learners } from '../backend/seed/learners';
import { expect, journey } from './support/journey';
import { slowDown } from './support/slowNetwork';

const FILM = videoNamed('a-cake-for-number-nine');
const { auth, details, home, homeNok, library, navigation, path } = en;

/**
 * A string has to match the whole name, a pattern any part of it. Where several buttons fit, the
 * first is taken.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: typeof name === 'string' }).first();

journey('what is answered late takes nobody away from where they have gone', async ({ page, open, backend }) => {
  const { email } = learners.fresh;
  const keepBack = await slowDown(page);

  await journey.step('who goes elsewhere while signing in is signed in there', async () => {
    await open('/auth', { preferences: { language: 'en' } });
    await page.getByLabel(auth.email, { exact: true }).fill(email);
    await page.getByLabel(auth.password, { exact: true }).fill(LEARNER_PASSWORD);
    const letIn = keepBack('/sign-in/email');
    await button(page, auth.login).click();
    await button(page, auth.back_to_home).click();
    await expect(button(page, home.playNow)).toBeVisible();
    await button(page, navigation.library).click();
    await expect(button(page, library.signInCta)).toBeVisible();
    // Both are held before the sign-in is let through, since that may set off these requests at
    // once.
    const tellFeed = keepBack('/home/feed');
    const tellStep = keepBack('/paths/home');
    await letIn();
    await expect(button(page, library.signInCta)).toBeHidden();
    await expect(page).toHaveURL('/library');

    // Their home opens with today's step in its place, too.
    await button(page, navigation.home).click();
    await tellFeed();
    // The feed alone must not show the step's label; it appears once the second answer is in.
    await expect(page.getByText(homeNok.label)).toBeHidden();
    await tellStep();
    await expect(page.getByText(homeNok.label)).toBeVisible();
  });

  await journey.step('home opens when the scene of the day has its place, not before', async () => {
    const tellScene = keepBack('/me/daily-scene');
    const tellFeed = keepBack('/home/feed');
    await page.goto('/');
    await tellFeed();
    // The feed has arrived and the scene has not, so home must still be waiting. Otherwise the
    // scene would push its way in later.
    await expect(button(page, home.playNow)).toBeHidden();
    await tellScene();
    await expect(button(page, home.playNow)).toBeVisible();
  });

  await journey.step('a series does not start over another tab', async () => {
    // Goes up from the title's button to its parent, so that the play button is looked for in this
    // card only.
    const card = button(page, /^The Crooked Spoon/).locator('..');
    const tellEpisodes = keepBack('/details');
    await card.getByRole('button', { name: details.actions.play }).click();
    await button(page, navigation.library).click();
    await tellEpisodes();
    await expect(page).toHaveURL('/library');
  });

  await journey.step('a path does not open over another tab, but has begun', async () => {
    await page.goto('/path');
    await button(page, path.close).click();
    const enrol = keepBack('/paths/enroll');
    await button(page, /Crooked Spoon/).click();
    await button(page, navigation.library).click();
    await enrol();
    // The late enrolment may not change the tab, yet it counts: the path tab offers its first step
    // afterwards.
    await expect(page).toHaveURL('/library');
    await button(page, navigation.path).click();
    await expect(button(page, 'Start step 1')).toBeVisible();
  });

  await journey.step(
    'a film stays at the line that was tapped before the learner’s place in it was known',
    async () => {
      const leftOff = { videoId: FILM.id, lastWatchedSecond: 218, isCompleted: false };
      // Stores the place at the backend directly, with a sign-in of its own, so the page has not
      // heard of second 218.
      await backend.ask('PUT', '/api/v1/me/video-progress', leftOff, await backend.signIn(email));
      const tellPlace = keepBack('/me/video-progress');
      await page.goto(`/media/player/${FILM.id}`);
      await button(page, /it's a piece of cake/).click();
      const second = () => page.evaluate(() => document.querySelector('video')?.currentTime);
      // Waits until the jump to the tapped line has happened; before that the film may still stand
      // near its start.
      await expect.poll(second).toBeGreaterThan(20);
      const line = await second();
      await tellPlace();
      // Equal only if the film has neither jumped to 218 nor played on between the two readings,
      // so it has to stand still at the line.
      expect(await second()).toBe(line);
    },
  );
});
