/*
 * Ends a learner's session on the backend while the app is in use, in the middle of a review,
 * before a lesson is handed in, on a tab and during a long absence. The app finds out through a
 * refused request, tells the learner once, and either sends them to sign in or leaves them on the
 * tab as a guest. Where work was under way, signing in again has to deliver it. The backend's own
 * request log shows whether it arrived.
 */
import { SESSION_DOCUMENT } from '@/core/session/sessionKeys';
import en from '@/shell/i18n/en.json';
import type { Page } from '@playwright/test';
import { LEARNER_PASSWORD, learners } from '../backend/seed/learners';
import type { TestBackend } from '../backend/testing';
import { expect, journey } from './support/journey';

const midway = { learner: 'midway', preferences: { language: 'en', reviewStyle: 'quick' } } as const;
const { email } = learners.midway;

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

/** From another device, for instance: the app hears of it with its next request. */
const endSession = (backend: TestBackend) => backend.control('POST', 'expire-sessions', { email });

/**
 * Expects one notice with the right title and text, closes it and checks that none is left. Two
 * notices at once would fail too, because the locator must match a single element.
 */
async function isTold(page: Page) {
  const notices = page.getByRole('alertdialog');
  await expect(notices).toHaveAccessibleName(en.library.unauthorizedTitle);
  await expect(notices).toContainText(en.library.unauthorizedSubtitle);
  await notices.getByRole('button').click();
  await expect(notices).toHaveCount(0);
}

/**
 * Has to start on the sign-in screen and ends on the home screen, where the tab bar must exist
 * once.
 */
async function signIn(page: Page) {
  await page.getByLabel(en.auth.email, { exact: true }).fill(email);
  await page.getByLabel(en.auth.password, { exact: true }).fill(LEARNER_PASSWORD);
  await page.getByRole('button', { name: en.auth.login, exact: true }).click();
  await expect(page).toHaveURL('/');
  // Once, also among what is covered.
  await expect(page.getByRole('button', { name: en.navigation.library, includeHidden: true })).toHaveCount(1);
}

/** How many such requests the backend has answered with a yes. */
const arrived = async (backend: TestBackend, end: string) =>
  (await backend.control<{ path: string; status: number }[]>('GET', 'requests')).filter(
    ({ path, status }) => path.endsWith(end) && status < 300,
  ).length;

journey('a review ends with its session, and no grade is lost', async ({ page, backend, open }) => {
  const grade = async () => {
    await button(page, en.review.reveal_a11y).click({ position: { x: 20, y: 20 } }); // beside the word
    await button(page, new RegExp(`^${en.review.grades_said_short.good}`)).click();
  };
  await open('/learn', midway);
  await button(page, en.review.style.quick).click();
  await grade();
  // Grades are sent in the background, so the log is polled. The first one has to be in before the
  // fault is set, or it would be delayed as well.
  await expect.poll(() => arrived(backend, '/review')).toBe(1);
  // The next grade is on its way when the session ends.
  await backend.control('POST', 'faults', { path: '/api/v1/me/flashcards/:id/review', delayMs: 3_000 });
  await grade();
  // The second grade is held back for three seconds, so the session is gone before it can be
  // accepted.
  await endSession(backend);
  await isTold(page);
  // Lifts the delay, so that sending the grade again after signing in is not slowed.
  await backend.control('DELETE', 'faults');
  await expect(page).toHaveURL('/auth');
  // Going back and forward between the sign-in screen and the review's starting point must not
  // lose the waiting grade.
  await page.goBack();
  await expect(page).toHaveURL('/learn');
  await page.goForward();
  await signIn(page);
  // Refused attempts are not counted, so 2 stands for the first grade and the second one after it
  // was sent again.
  await expect.poll(() => arrived(backend, '/review'), { timeout: 20_000 }).toBe(2);
  await page.goto('/review');
  await expect(page.getByText(/^18 cards left/)).toBeVisible();
});

journey('a lesson that is handed in when the session ends is counted later', async ({ page, backend, open }) => {
  await open('/path', midway);
  await button(page, 'Continue step 6').click();
  await button(page, en.path.grammar.startExercises).click();
  for (;;) {
    await page.getByRole('radio').first().click();
    // Leaves the loop with the last question answered but nothing handed in, so the session can
    // end exactly between the two.
    if (await button(page, en.path.grammar.seeResult).isVisible()) break;
    await button(page, en.path.grammar.next).click();
  }
  await endSession(backend);
  await button(page, en.path.grammar.seeResult).click();
  await isTold(page);
  await expect(page).toHaveURL('/auth');
  await signIn(page);
  // The lesson finished before signing in is accepted once there is a session again.
  await expect.poll(() => arrived(backend, '/complete'), { timeout: 20_000 }).toBe(1);
});

journey('on a tab a learner stays, is told, and leaves nothing to see', async ({ page, backend, open }) => {
  await open('/learn', midway);
  await expect(button(page, en.review.style.quick)).toBeVisible();
  await endSession(backend);
  // The sign-out request is disturbed too, so clearing the device cannot depend on an ordinary
  // answer to it.
  await backend.control('POST', 'faults', { path: '/api/auth/sign-out', silent: true });
  await button(page, en.navigation.library).click();
  await isTold(page);
  await expect(page.getByText(en.library.guestTitle)).toBeVisible();
  await button(page, /^Learn/).click();
  // The short limit matters: the former learner's cards have to disappear promptly, not whenever a
  // slow request gives up.
  await expect(button(page, en.review.style.quick)).toBeHidden({ timeout: 3_000 });
});

journey('who comes back after weeks is told at the start', async ({ page, backend, open }) => {
  await open('/learn', midway);
  // Waits until the session is written to storage, since the later start has to find it there.
  await expect.poll(() => page.evaluate((key) => localStorage.getItem(key), SESSION_DOCUMENT)).toContain('omid');
  await expect(page.getByText(en.review.style.quick)).toBeVisible();
  await endSession(backend);
  // Moves the page's clock 40 days ahead, which is 3,456,000,000 ms, before the app is loaded
  // again.
  await page.clock.install({ time: Date.now() + 40 * 86_400_000 });
  await page.goto('/review');
  const notice = page.getByRole('alertdialog');
  await expect(notice).toBeVisible();
  // Closing the notice by keyboard has to lead to the sign-in screen just as its button does.
  await page.keyboard.press('Escape');
  await expect(page).toHaveURL('/auth');
  await page.reload();
  // The login button shows that the page has loaded; only then does the absence of a second notice
  // mean anything.
  await expect(button(page, en.auth.login)).toBeVisible();
  await expect(notice).toHaveCount(0);
});
