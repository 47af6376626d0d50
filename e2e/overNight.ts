/*
 * Settles a learner's state through the backend, opens the app once, and then lets time pass over
 * the open page. comeBackAfter takes the hours that go by; the later journeys move the backend's
 * clock by the same time as well, so that both sides agree on the day, while the first one leaves
 * the backend out of reach. What Nok says is read from his aria-label and compared with the lines
 * that would be wrong for the new day.
 */
import type { Page } from '@playwright/test';
import type { Data } from '@/api/operations';
import type { DailySceneReply } from '@/api/shapes/scenes';
import { NOK_LINES } from '@/mascot/model/nokLines';
import en from '@/shell/i18n/en.json';
import { learners } from '../backend/seed/learners';
import { comeBackAfter } from './support/comeBack';
import { expect, journey } from './support/journey';
import { goOffline } from './support/offline';

// Nobody closes an app: the learner puts the phone away, and takes it up on another day.

const { email } = learners.midway;
const device = { learner: 'midway', preferences: { language: 'en' } } as const;
/**
 * A tab's name may go on after a comma, so "Library" and "Library, …" both match, but a longer
 * word that merely begins with the name does not.
 */
const tab = (page: Page, name: string) => page.getByRole('button', { name: new RegExp(`^${name}(,|$)`) });

journey('the next morning today is open again, also without a network', async ({ page, open, backend }) => {
  // A day asks for two, as "0 of 2 done today" shows further down, so four finished ones make up
  // "Step 2 done!" and leave step 3 for tomorrow.
  await backend.control('PUT', 'path', { email, challenge: 'crooked-spoon-10', steps: 4 });
  await open('/', { ...device, stored: { 'noka-nok-memory': JSON.stringify({ metNok: true }) } });
  await expect(page.getByText(en.homeNok.challengeDone)).toBeVisible();
  await tab(page, 'Library').click();
  await expect(page.getByText(en.library.streakSafe)).toBeVisible();
  await tab(page, 'Path').click();
  await expect(page.getByText('Step 2 done!')).toBeVisible();
  const nok = page.locator('[aria-live=polite]');
  await expect(nok).toBeVisible(); // he is glad about the step
  // Yesterday's bubble has to be gone first, or the check after the return could be met by the old
  // words.
  await expect(nok).toBeHidden();

  await goOffline(page);
  const failed: string[] = [];
  // Listening begins once the network is gone, so the list holds the paths that failed from then
  // on.
  page.on('requestfailed', (request) => failed.push(new URL(request.url()).pathname));
  await comeBackAfter(page, 24);
  await expect(page.getByText('Step 3 · Today')).toBeVisible();
  await expect(nok).toBeVisible();
  const said = await nok.getAttribute('aria-label');
  // The lines carry a {name} placeholder, which is filled in before they are compared with what
  // was really said.
  expect(NOK_LINES.dayDone.map(({ text }) => text.replace('{name}', 'Omid'))).not.toContain(said);

  await tab(page, 'Library').click();
  // Two failed requests for the library show that the app did ask and got nothing, so the text
  // below comes without an answer.
  await expect.poll(() => failed.filter((path) => path === '/api/v1/feed/library').length).toBeGreaterThanOrEqual(2);
  await expect(page.getByText(en.library.streakKeep)).toBeVisible();
  await tab(page, 'Home').click();
  await expect(page.getByText('0 of 2 done today')).toBeVisible();
});

for (const [kind, challenge] of [
  ['steps', 'cake-delivery-10'],
  ['missions', 'manners-in-the-rain'],
] as const) {
  journey(`a path whose ${kind} are all done asks for none on the next day`, async ({ page, open, backend }) => {
    await backend.control('PUT', 'path', { email, challenge, steps: 99 });
    await open('/path', { ...device, stored: { 'noka-nok-memory': JSON.stringify({ metNok: true }) } });
    const nextPath = page.getByRole('button', { name: en.path.day.pickNext });
    await expect(nextPath).toBeVisible();
    const nok = page.locator('[aria-live=polite]');
    await expect(nok).toBeVisible(); // he is glad that all is done
    await expect(nok).toBeHidden();

    // 86,400,000 milliseconds are 24 hours, the same step that the page takes on the next line.
    await backend.control('POST', 'clock', { offsetMs: 86_400_000 });
    await comeBackAfter(page, 24);
    await expect(nok).toBeVisible();
    const said = await nok.getAttribute('aria-label');
    const ofToday = [...NOK_LINES.dayDone, ...NOK_LINES.notStartedToday];
    // On a path with nothing left to do, both praise for today and a reminder to start would be
    // wrong.
    expect(ofToday.map(({ text }) => text.replace('{name}', 'Omid'))).not.toContain(said);
    await nextPath.click();
    await expect(page.getByText(en.path.catalog.trackFinished, { exact: true })).toHaveCount(kind === 'steps' ? 1 : 0);
    await expect(page.getByRole('button', { name: en.path.catalog.trackSoon, exact: true })).toBeDisabled();
  });
}

journey('after days away the day is the one that the backend has', async ({ page, open, backend }) => {
  const token = await backend.signIn(email);
  const scene = async () =>
    (await backend.ask<Data<DailySceneReply>>('GET', '/api/v1/me/daily-scene', undefined, token)).body.data?.scene;
  // Asks anew after each completion, because another scene may follow; a reply without a scene
  // ends the loop.
  for (let next = await scene(); next; next = await scene()) {
    await backend.ask('POST', `/api/v1/me/scenes/${next.id}/complete`, undefined, token);
  }
  await open('/', device);
  await expect(page.getByRole('button', { name: en.home.playNow })).toBeVisible();
  await expect(page.getByText(en.daily_scene.badge)).toBeHidden();
  // Looked up inside the profile button, so that a 13 elsewhere on the page does not count.
  const daysInARow = page.getByRole('button', { name: en.navigation.profile }).getByText('13', { exact: true });
  await expect(daysInARow).toBeVisible();

  // Five days are 432,000,000 milliseconds here and 120 hours for the page.
  await backend.control('POST', 'clock', { offsetMs: 5 * 86_400_000 });
  await comeBackAfter(page, 5 * 24);
  await expect(page.getByText(en.daily_scene.badge)).toBeVisible();
  await expect(daysInARow).toBeHidden();
});
