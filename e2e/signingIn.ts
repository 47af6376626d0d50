/*
 * Takes learners through registration, sign-in, password reset, expiry and sign-out, and through
 * starts where the backend or the device's storage fails. Most journeys end in `isSignedIn`, which
 * tells the state by whether a protected address opens or leads to `/auth`. Faults are switched on
 * at the backend for a chosen path, and some are lifted again midway. Journeys that store no
 * language look for Persian texts, the others for English ones.
 */
import { COOKIE_DOCUMENT, SESSION_DOCUMENT } from '@/core/session/sessionKeys';
import en from '@/shell/i18n/en.json';
import fa from '@/shell/i18n/fa.json';
import type { Page } from '@playwright/test';
import { LEARNER_PASSWORD, learners } from '../backend/seed/learners';
import { expect, journey } from './support/journey';

const inEnglish = { preferences: { language: 'en', theme: 'light' } } as const;
/** Opens for learners only; others are sent to the sign-in screen, which leads to the tabs. */
const LEARNERS_ONLY = '/media/player/a-cake';

/**
 * Labels are matched exactly, so that one contained in another does not fit both. Fields that are
 * not named keep what they hold.
 */
const fill = async (page: Page, values: Record<string, string>) => {
  for (const [label, value] of Object.entries(values)) await page.getByLabel(label, { exact: true }).fill(value);
};
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

/**
 * This loads a page afresh, so anything held only in the page's memory is gone by the time of the
 * check. It also leaves the browser on that address or on `/auth`, where the next step goes on.
 */
async function isSignedIn(page: Page, expected: boolean) {
  await page.goto(LEARNERS_ONLY);
  await expect(page).toHaveURL(expected ? LEARNERS_ONLY : '/auth');
}

journey('a learner makes an account and is still signed in after a reload', async ({ page, open }) => {
  await open('/auth');
  // The button's name is made of both texts with a space between them, and `press` matches the
  // whole name.
  await press(page, `${fa.auth.dont_have_account} ${fa.auth.switch_to_register}`);
  await fill(page, {
    [fa.auth.fullname]: 'آنا رضایی',
    [fa.auth.email]: 'ana@noka.example',
    [fa.auth.password]: 'a long one',
  });
  await press(page, fa.auth.register);
  await expect(page).not.toHaveURL('/auth');
  await page.reload();
  await isSignedIn(page, true);
});

journey('a learner mistypes the password, corrects it, and signs in with Enter', async ({ page, open }) => {
  await open(LEARNERS_ONLY, inEnglish);
  await expect(page).toHaveURL('/auth');
  await fill(page, { [en.auth.email]: learners.midway.email, [en.auth.password]: 'noka-learns-2' });
  await press(page, en.auth.login);
  await expect(page.getByRole('alert')).toHaveText(en.auth.invalid_credentials);
  // Only the password is typed again; the sign-in works only if the form has kept the email.
  await fill(page, { [en.auth.password]: LEARNER_PASSWORD });
  await page.getByLabel(en.auth.password, { exact: true }).press('Enter');
  await expect(page).toHaveURL('/');
  await isSignedIn(page, true);
});

journey('a learner comes in with Google', async ({ page, open }) => {
  await open('/auth');
  await press(page, fa.auth.continue_with_google);
  await expect(page).not.toHaveURL('/auth');
  await isSignedIn(page, true);
});

journey('a learner asks for a new password', async ({ page, backend, open }) => {
  await open('/auth');
  await fill(page, { [fa.auth.email]: learners.midway.email });
  await press(page, fa.auth.forgot_password);
  await press(page, fa.auth.send_reset_link);
  await expect(page.getByText(fa.auth.reset_link_sent_title)).toBeVisible();
  const [mail] = await backend.control<{ token: string }[]>('GET', 'password-resets');

  // Takes the token from the backend's log and sets the password there directly, in place of
  // following the link in the mail. The open page knows nothing of it and goes on from its own
  // button.
  await backend.ask('POST', '/api/auth/reset-password', { token: mail?.token, newPassword: 'another one' });
  await page.getByRole('button', { name: fa.auth.back_to_login, exact: true }).last().click();
  await fill(page, { [fa.auth.password]: 'another one' });
  await press(page, fa.auth.login);
  await expect(page).toHaveURL('/');
});

journey('an expired session ends, and the learner can sign in again', async ({ page, backend, open }) => {
  await open('/', { learner: 'midway' });
  // Waits until the session has been written to the device. Going on earlier would test a learner
  // whom the app does not know yet.
  await expect.poll(() => page.evaluate((key) => localStorage.getItem(key), SESSION_DOCUMENT)).toContain('omid');
  await isSignedIn(page, true);
  // The device keeps its records while the backend drops the session, so the app finds out only
  // when it asks after the reload.
  await backend.control('POST', 'expire-sessions', { email: learners.midway.email });
  await page.reload();
  await page.getByRole('alertdialog').getByRole('button').click();
  await expect(page).toHaveURL('/auth');
  await fill(page, { [fa.auth.email]: learners.midway.email, [fa.auth.password]: LEARNER_PASSWORD });
  await press(page, fa.auth.login);
  await expect(page).toHaveURL('/');
  await isSignedIn(page, true);
});

journey('who was on the way out when the app was closed is out at the next start', async ({ page, backend, open }) => {
  await open('/', { learner: 'midway' });
  await expect.poll(() => page.evaluate((key) => localStorage.getItem(key), SESSION_DOCUMENT)).toContain('omid');
  // With the session check silenced, being signed out cannot rest on its answer. It has to follow
  // from the stored mark.
  await backend.control('POST', 'faults', { path: '/api/auth/get-session', silent: true });
  await page.evaluate(() => localStorage.setItem('noka.signOut', 'all'));
  // Waits from before the navigation, since the request may go out while the page is still
  // loading.
  const leaving = page.waitForRequest(/sign-out/);
  await page.goto(LEARNERS_ONLY);
  await expect(page).toHaveURL('/auth');
  // Signing out at the backend needs the stored credentials, so they must still be readable when
  // the request is made. The device's own record is emptied to `{}` as well.
  expect((await leaving).headers()).toHaveProperty('authorization');
  await expect.poll(() => page.evaluate((key) => localStorage.getItem(key), COOKIE_DOCUMENT)).toBe('{}');
});

journey('an empty answer of the service signs nobody out', async ({ page, backend, open }) => {
  await open('/', { learner: 'midway' });
  await isSignedIn(page, true);
  // Both an empty body with 200 and a 204 without content must leave the stored session alone.
  for (const status of [200, 204]) {
    await backend.control('POST', 'faults', { path: '/api/auth/get-session', status, body: '' });
    const asked = page.waitForResponse(/get-session/);
    await page.reload();
    await asked;
    // Lifted before the check, which asks again. A session wiped by the empty answer would still
    // show, since there would be nothing left to ask with.
    await backend.control('DELETE', 'faults');
    await isSignedIn(page, true);
  }
});

journey('who cannot be remembered on the device signs in again, and again', async ({ page, open }) => {
  // Runs before the page's own scripts at each load, so the app's writes fail from the start while
  // reading still works.
  await page.addInitScript(() => {
    Storage.prototype.setItem = () => {
      throw new DOMException('The quota has been exceeded.', 'QuotaExceededError');
    };
  });
  // A browser refuses these letters in a header value, so requests cannot carry this token as it
  // stands. The failing writes also keep it from being replaced on the device.
  const unusable = JSON.stringify({ 'better-auth.session_token': { value: 'نشست', expires: null } });
  await open('/auth', { ...inEnglish, stored: { [COOKIE_DOCUMENT]: unusable } });
  for (let time = 1; time <= 2; time += 1) {
    await fill(page, { [en.auth.email]: learners.midway.email, [en.auth.password]: LEARNER_PASSWORD });
    await press(page, en.auth.login);
    await expect(page).toHaveURL('/');
    // The sign-in lived in memory only, and the fresh load loses it. Closing the dialog leaves the
    // form ready for the second pass, which must go just like the first.
    await isSignedIn(page, false);
    await page.getByRole('alertdialog', { name: en.library.unauthorizedTitle }).getByRole('button').click();
  }
});

journey('without the backend a known learner gets in at once', async ({ page, backend, open }) => {
  await open('/', { learner: 'midway' });
  await expect.poll(() => page.evaluate((key) => localStorage.getItem(key), SESSION_DOCUMENT)).toContain('omid');
  // Silenced only after the session is stored: the app then has to let the learner in from its own
  // record.
  await backend.control('POST', 'faults', { path: '/api/auth/get-session', silent: true });
  await isSignedIn(page, true);
});

for (const [language, texts] of [
  ['fa', fa],
  ['en', en],
] as const) {
  journey(
    `without the backend an unconfirmed learner is asked to try again (${language})`,
    async ({ page, backend, open }) => {
      // Set before the first start. The device then holds a token but no session record, unlike in
      // the journey above, so the app has nothing to go by until the backend answers.
      await backend.control('POST', 'faults', { path: '/api/auth/get-session', status: 503 });
      await open(LEARNERS_ONLY, { learner: 'midway', preferences: { language } });
      await expect(page.getByText(texts.auth.bootstrap_failed)).toBeVisible();
      await backend.control('DELETE', 'faults');
      await press(page, texts.auth.bootstrap_retry);
      await expect(page.getByText(texts.auth.bootstrap_failed)).toBeHidden();
      // The retry leads to the address first asked for, not to the home tab.
      await expect(page).toHaveURL(LEARNERS_ONLY);
    },
  );
}
