/*
 * Plays through what happens to an account on a device: signing out and in, changing choices and
 * profile, and what is left behind for the next learner. The journeys steer the backend with
 * faults that refuse or hold up its answers, then compare what the page shows with what the
 * backend received. Small helpers go through the forms for signing out and in, and find buttons
 * and fields by the app's own translations, so a reworded text needs no change there.
 */
import en from '@/shell/i18n/en.json';
import fa from '@/shell/i18n/fa.json';
import type { Page } from '@playwright/test';
import { LEARNER_PASSWORD, learners } from '../backend/seed/learners';
import type { TestBackend } from '../backend/testing';
import { expect, journey } from './support/journey';
import { goOffline } from './support/offline';

const inEnglish = { preferences: { language: 'en' } } as const;
/**
 * The journeys about cards save this word and open it again later: its button then tells whether
 * the learner of that moment has the card.
 */
const WORD = '/word/umbrella?translationFa=چتر';
const texts = en.word_detail;

/**
 * A plain text has to match the button's whole name. For a regular expression `exact` plays no
 * part, so `/^Learn/` also finds a name that goes on after that word.
 */
const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).click();

/**
 * Loads the profile page first, so it needs the network. Where that is gone, `confirmSignOut` is
 * called alone, on a page that is already open.
 */
async function signOut(page: Page) {
  await page.goto('/profile-manager');
  await confirmSignOut(page);
}

async function confirmSignOut(page: Page) {
  await press(page, en.profile.actions.logout);
  await expect(page.getByText(en.profile.actions.logout_confirm_message)).toBeVisible();
  // The button that opened the question has the same name, so the last one is pressed, which is
  // the one in the question.
  await page.getByRole('button', { name: en.profile.actions.logout, exact: true }).last().click();
}

/**
 * Does not open the form itself: the caller has to be on the way to `/auth` already. It returns
 * once the home tab is reached, so the next step can count on a learner who is signed in.
 */
async function signIn(page: Page, { email }: { email: string }) {
  await expect(page).toHaveURL('/auth');
  await page.getByLabel(en.auth.email, { exact: true }).fill(email);
  await page.getByLabel(en.auth.password, { exact: true }).fill(LEARNER_PASSWORD);
  await press(page, en.auth.login);
  await expect(page).toHaveURL('/');
}

/** By the names that the phone gave them: one whose answer was lost with its page is sent again, and stays one card. */
async function arrivedCards(backend: TestBackend) {
  interface Sent {
    path: string;
    method: string;
    status: number;
    body: { clientCardId: string };
  }
  const requests = await backend.control<Sent[]>('GET', 'requests');
  // Refused sends don't count. One answered with 503 and two accepted with the same `clientCardId`
  // give a list of one.
  const arrived = requests.filter(
    ({ method, path, status }) => method === 'POST' && path === '/api/v1/me/flashcards' && status < 300,
  );
  return [...new Set(arrived.map(({ body }) => body.clientCardId))];
}

journey(
  'a card that waits is sent at sign-out, and the next learner sees none of it',
  async ({ page, backend, open }) => {
    // Refused by the backend, the card has to wait on the phone, though the page already shows it
    // as saved.
    await backend.control('POST', 'faults', { path: '/api/v1/me/flashcards', method: 'POST', status: 503 });
    await open(WORD, { ...inEnglish, learner: 'fresh' });
    await press(page, texts.add_to_leitner);
    await expect(page.getByText(texts.in_leitner)).toBeVisible();
    await backend.control('DELETE', 'faults');

    // The card gets through this time, but slowly, so that the sign-out lasts long enough for its
    // disabled button to be seen.
    await backend.control('POST', 'faults', { path: '/api/v1/me/flashcards', method: 'POST', delayMs: 2_000 });
    await signOut(page);
    await expect(page.getByRole('button', { name: en.profile.manager.loggingOut }).first()).toBeDisabled();
    await signIn(page, learners.veteran);
    expect(await arrivedCards(backend)).toHaveLength(1);

    await page.goto('/profile-manager');
    await expect(page.getByText(learners.veteran.email)).toBeVisible();
    await page.goto(WORD);
    await expect(page.getByRole('button', { name: texts.add_to_leitner })).toBeVisible();
  },
);

journey(
  'what a sign-out without network could not send waits for its learner, while another uses the phone',
  async ({ page, context, backend, open }) => {
    await backend.control('POST', 'faults', { path: '/api/v1/me/flashcards', method: 'POST', status: 503 });
    await open(WORD, { ...inEnglish, learner: 'fresh' });
    await press(page, texts.add_to_leitner);
    await expect(page.getByText(texts.in_leitner)).toBeVisible();
    // The sign-in lies above the tabs. A phone has the font of their icons, a browser fetches it with them.
    await page.goto('/');
    await expect(page.getByRole('button', { name: /^Learn/ })).toBeVisible();
    await page.goto('/profile-manager');
    await expect(page.getByText(learners.fresh.email)).toBeVisible();

    // The page is loaded before this, as it could not be fetched afterwards. The card can't be
    // sent during this sign-out and has to outlast it.
    await goOffline(page);
    await confirmSignOut(page);
    await expect(page).toHaveURL('/auth');
    await context.setOffline(false);
    // With the network back and the fault gone, nothing but the absence of its own learner holds
    // the card back from here on.
    await backend.control('DELETE', 'faults');
    await page.goto(WORD);
    await expect(page.getByRole('button', { name: texts.add_to_leitner })).toBeVisible();

    await page.goto('/auth');
    await signIn(page, learners.veteran);
    await page.goto(WORD);
    await expect(page.getByRole('button', { name: texts.add_to_leitner })).toBeVisible();
    // A sign-out sends the cards that wait, as the journey before this one shows. This one belongs
    // to another learner and must not take the card along.
    await signOut(page);
    await expect(page).toHaveURL('/auth');
    expect(await arrivedCards(backend)).toHaveLength(0);

    await signIn(page, learners.fresh);
    await page.goto(WORD);
    await expect(page.getByText(texts.in_leitner)).toBeVisible();
    // The page can show the card from what the phone holds before the backend has it, so the count
    // is polled and not read once.
    await expect.poll(() => arrivedCards(backend)).toHaveLength(1);
  },
);

journey(
  'who signs out hands over an empty phone at once, and nobody is thrown out by what the backend says to it',
  async ({ page, backend, open }) => {
    await open('/profile-manager', { ...inEnglish, learner: 'midway' });
    await expect(page.getByText(learners.midway.email)).toBeVisible();
    await backend.control('POST', 'faults', { path: '/api/auth/sign-out', silent: true });
    const refusal = { path: '/api/v1/me/fcm-token', method: 'DELETE', status: 401, delayMs: 8_000 };
    await backend.control('POST', 'faults', refusal);
    // Set up before the sign-out, because only responses that come after this call are noticed.
    const refused = page.waitForResponse((response) => response.request().method() === 'DELETE');
    await confirmSignOut(page);
    // Three seconds are fewer than the eight that the refusal takes, so a sign-out that waited for
    // it would fail here.
    await expect(page).toHaveURL('/auth', { timeout: 3_000 });

    await page.getByRole('button', { name: en.auth.back_to_home }).click();
    await press(page, /^Learn/);
    await expect(page.getByText(en.leitnerNok.emptyCta)).toBeVisible({ timeout: 3_000 });
    await press(page, en.navigation.library);
    await press(page, en.library.signInCta);
    await signIn(page, learners.midway);
    // Waits until the late 401 has come in completely, so that the profile is looked at after it.
    // Checked earlier, it would prove nothing about the refusal.
    await (await refused).finished();
    await page.goto('/profile-manager');
    await expect(page.getByText(learners.midway.email)).toBeVisible();
  },
);

journey('an app closed in the middle of a sign-out opens signed out and empty', async ({ page, backend, open }) => {
  await open(WORD, { ...inEnglish, learner: 'fresh' });
  await press(page, texts.add_to_leitner);
  await expect(page.getByText(texts.in_leitner)).toBeVisible();

  await backend.control('POST', 'faults', { path: '/api/v1/me/fcm-token', silent: true });
  const leaving = page.waitForRequest(/fcm-token/);
  await signOut(page);
  await leaving;
  // Loading another address as soon as the request has gone out stands for closing the app: the
  // page's scripts stop in the middle of the sign-out, and the next start has only what was
  // stored.
  await page.goto(WORD);
  await expect(page.getByRole('button', { name: texts.add_to_leitner })).toBeVisible();
  await page.goto('/profile-manager');
  await expect(page.getByText(en.profile.manager.noEmail)).toBeVisible();
});

journey('language and theme change at once, also on the screens behind', async ({ page, open }) => {
  // No language is given here, and the app starts in Persian. That is why the texts come from `fa`
  // up to the change and from `en` after it.
  await open('/', { learner: 'midway' });
  await page.getByText(learners.midway.name).first().click();
  await expect(page).toHaveURL('/profile-manager');
  await press(page, fa.profile.theme.light);
  await expect(page.locator('html')).toHaveClass('light');
  await page.getByRole('button', { name: fa.profile.settings.language }).click();
  await press(page, fa.profile.language.en);
  await expect(page.getByRole('button', { name: en.profile.actions.logout })).toBeVisible();
  // Going back loads nothing anew, so this looks at the screen that lay behind during the change.
  // The reload after it shows that both choices were stored.
  await page.getByRole('button', { name: en.details.accessibility.back }).click();
  await expect(page.getByRole('button', { name: en.navigation.library })).toBeVisible();
  await page.reload();
  await expect(page.getByRole('button', { name: en.navigation.library })).toBeVisible();
  await expect(page.locator('html')).toHaveClass('light');
});

journey('a learner changes name and picture, and a broken picture changes nothing', async ({ page, open }) => {
  await open('/profile-manager', { ...inEnglish, learner: 'midway' });
  await press(page, en.profile.manager.editProfile);
  const choose = async (name: string, buffer: Buffer) => {
    await press(page, en.auth.image_pick_cta);
    // Awaited only after the press that opens the chooser, but set up before it, else the event
    // could be missed.
    const chooser = page.waitForEvent('filechooser');
    await press(page, en.auth.pick_from_gallery);
    await (await chooser).setFiles({ name, mimeType: 'image/png', buffer });
  };
  // Text under the name and type of a PNG: neither of them may be enough for it to be taken as a
  // picture.
  await choose('notes.png', Buffer.from('no picture'));
  await expect(page.getByRole('alert')).toHaveText(en.auth.request_failed);
  await choose('huge.png', Buffer.alloc(20_000_000));
  await expect(page.getByRole('alert')).toHaveText(en.auth.request_failed);
  const uploaded = page.waitForResponse(/uploads$/);
  // A screenshot is a real PNG, so no picture has to be kept for this. That the alert then goes
  // away shows that an earlier failure does not stick.
  await choose('me.png', await page.screenshot());
  await uploaded;
  await expect(page.getByRole('alert')).toBeHidden();
  await page.getByLabel(en.auth.fullname).fill('Omid Karimi');
  await press(page, en.profile.edit.save);
  await expect(page).toHaveURL('/profile-manager');
  await expect(page.getByText('Omid Karimi')).toBeVisible();
  await expect(page.locator('img[src*="uploads/"]').first()).toBeVisible();
});

/** What the phone keeps whoever uses it: choices, what Nok has said, how the app is installed. */
const OF_THE_PHONE = [
  'app-preferences',
  'onboarding-state',
  'player-settings',
  'vuzozez_guest_id',
  'noka-leitner-milestones',
  'noka-nok-level',
  'noka-nok-memory',
  'noka-path-prefs',
  'noka-widget-prompt',
  'noka.bubblePrompt',
  'noka.clock',
  'noka.databaseFiles',
  'noka_analytics_session_state_v1',
  'noka:link-attribution-clipboard-checked',
  'noka.widget.leitner.v1', // shown only beside its own learner's streak
];

journey('a name that arrives only with the next start is on the profile then', async ({ page, open }) => {
  // A change that was noted on the phone but never sent, as if the page had closed too early. It
  // is stored before the app opens, so only the start itself can bring it to the profile.
  const cutShort = { fullName: 'Omid of Shiraz', avatarUrl: null, changedAt: new Date().toISOString() };
  const stored = { 'noka-profile-changes': JSON.stringify([cutShort]) };
  await open('/profile-manager', { learner: 'midway', preferences: { language: 'en' }, stored });
  await expect(page.getByText(cutShort.fullName).first()).toBeVisible();
});

/**
 * Matches an empty text, `{}` and `[]`, so a record that was cleared but kept its key passes.
 * `[0]` or `null` does not.
 */
const EMPTY = /^({}|\[\])?$/;

journey('a sign-out leaves nothing on the phone but what belongs to the phone', async ({ page, backend, open }) => {
  const { email } = learners.midway;
  const { path, review } = en;
  const firstAnswer = page.getByRole('radio').first();
  // Reads the storage anew at each call, which the poll at the end relies on, and gives pairs of
  // key and text.
  const records = async () => Object.entries(await page.evaluate<Record<string, string>>('({ ...localStorage })'));

  // A bit of everything, none of it finished.
  await open('/path', { preferences: { language: 'en', reviewStyle: 'quick' }, learner: 'midway' });
  await press(page, 'Continue step 6');
  await press(page, path.grammar.startExercises);
  await firstAnswer.click();
  // Sets the path to no steps done, so that step 1 can be started while the exercise of step 6 is
  // left half way.
  await backend.control('PUT', 'path', { email, challenge: 'crooked-spoon-20', steps: 0 });
  await page.goto('/path');
  await press(page, 'Start step 1');
  await press(page, en.details.actions.play);
  await press(page, path.startQuestions);
  await firstAnswer.click();
  await page.goto('/smart-grammar-review');
  await page.getByText('___').waitFor();
  await page.getByRole('button').nth(1).click();
  // Two cards are asked for and one is graded, so the review is still open at the sign-out.
  await page.goto('/review?limit=2');
  await page.getByRole('button', { name: review.reveal_a11y }).click({ position: { x: 20, y: 20 } });
  await press(page, new RegExp(`^${review.grades_said_short.good}`));
  await signOut(page);
  await expect(page).toHaveURL('/auth');
  // Until the backend has ended the session, its token waits for that.
  await expect
    .poll(async () => (await records()).filter(([key, text]) => !OF_THE_PHONE.includes(key) && !EMPTY.test(text)))
    .toEqual([]);
  // Else Nok would congratulate the next learner on a level that they have had for long.
  const { 'noka-nok-level': nokLevel = '' } = Object.fromEntries(await records());
  // Only this field is compared, so the record may hold others. If the record is gone altogether,
  // parsing the empty text throws and the journey fails too.
  expect(JSON.parse(nokLevel)).toMatchObject({ celebratedLevel: null });
});
