/*
 * Taps twice in quick succession where the first tap changes the screen, and checks that the
 * second does nothing to what has just opened. Each journey leads to one such place, taps, and
 * then looks for the state after a single tap: a question still open, a page turned once, a card
 * not yet graded. Where slowness matters, tapTwice slows the browser down or hastily surrounds
 * touches made by hand. The last journey is the opposite case, in which quick taps are meant to
 * count together.
 */
import type { Locator, Page } from '@playwright/test';
import type { GrammarQuizItem } from '@/api/shapes/grammar';
import { NOK_LINES } from '@/mascot/model/nokLines';
import en from '@/shell/i18n/en.json';
import { hastily } from './support/fingers';
import { expect, journey } from './support/journey';

const { auth, grammar_item: grammarItem, path, profile, review } = en;
/**
 * A plain text may be just a part of the label here, and a pattern can be given where the label
 * goes on, as for "Forgot".
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const cardsLeft = (page: Page) => page.getByText(/cards left/);
const learner = 'midway';

// Small enough for what opens to come up under the finger.
journey.use({ viewport: { width: 360, height: 640 } });

/** A quick finger, on a slow phone. */
async function tapTwice(place: Locator, options: { position?: { x: number; y: number } } = {}) {
  // The slowdown goes through the DevTools protocol, which ties this to Chromium. Rate 4 makes the
  // processor four times slower, and 1 restores it before the checks.
  const phone = await place.page().context().newCDPSession(place.page());
  await phone.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  // The delay is the time between pressing and letting go, so each of the two taps lasts a tenth
  // of a second.
  await place.dblclick({ delay: 100, ...options });
  await phone.send('Emulation.setCPUThrottlingRate', { rate: 1 });
}

for (const reviewLayout of ['a', 'd'] as const)
  journey(`two quick taps on "Delete" only ask whether to, in layout ${reviewLayout}`, async ({ page, open }) => {
    await open('/learn', { learner, preferences: { language: 'en', reviewStyle: 'quick', reviewLayout } });
    await button(page, review.style.quick).click();
    // The word on the card is remembered, to prove after "Cancel" that the same card is still
    // there and was not deleted.
    const word = (await page.getByRole('heading').first().textContent())!;
    await tapTwice(button(page, review.actions.delete));
    await expect(page.getByText(review.delete_confirm_title)).toBeInViewport();
    await button(page, review.delete_confirm_cancel).click();
    await expect(page.getByRole('heading', { name: word, exact: true })).toBeVisible();
  });

journey('two quick taps on "Log Out" only ask whether to', async ({ page, open }) => {
  await open('/profile-manager', { learner, preferences: { language: 'en' } });
  await tapTwice(button(page, profile.actions.logout));
  await expect(page.getByText(profile.actions.logout_confirm_title)).toBeInViewport();
  await button(page, profile.actions.logout_cancel).click();
  // Still being on this page shows that neither tap confirmed the question.
  await expect(page).toHaveURL('/profile-manager');
});

journey('two quick taps change between signing up and signing in once', async ({ page, open }) => {
  await page.setViewportSize({ width: 390, height: 844 }); // there one comes up over the other
  await open('/auth', { preferences: { language: 'en' } });
  const toSignUp = button(page, `${auth.dont_have_account} ${auth.switch_to_register}`);
  await toSignUp.click();
  // The point near the upper edge is where the opposite button comes up after the first tap. If
  // the second one counted too, the page would be back at signing up and the check below would
  // fail.
  await button(page, `${auth.already_have_account} ${auth.switch_to_login}`).dblclick({
    delay: 150,
    position: { x: 150, y: 3 },
  });
  await expect(toSignUp).toBeVisible();
});

journey('two quick taps turn one page of the introduction to the path', async ({ page, open }) => {
  await open('/path-onboarding', { learner, preferences: { language: 'en' } });
  await button(page, path.noka.letsGo).dblclick();
  // The "next" button belongs to the page after the first; a second turn would have used it up.
  await expect(button(page, path.noka.next)).toBeVisible();
});

journey('two quick taps on "See result" leave the result of a lesson to be read', async ({ page, open }) => {
  await open('/path', { learner, preferences: { language: 'en' } });
  await button(page, 'Continue step 6').click();
  await button(page, path.grammar.startExercises).click();
  const result = button(page, path.grammar.seeResult);
  // Takes the first answer to each question, right or wrong, until "See result" shows up in place
  // of "Next". The number of questions need not be known.
  for (;;) {
    await page.getByRole('radio').first().click();
    // Waits for whichever of the two buttons comes, so that the test after it does not look too
    // early.
    await expect(result.or(button(page, path.grammar.next))).toBeEnabled();
    if (await result.isVisible()) break;
    await button(page, path.grammar.next).click();
  }
  // The second click falls on the result that has just opened, and must not press what leads away
  // from it.
  await result.dblclick({ delay: 150 });
  await expect(page.getByText(path.grammar.resultTitle)).toBeVisible();
  await expect(page).toHaveURL(/path-grammar/);
});

journey(
  'two quick taps that add a grammar topic to the review lead to no other topic',
  async ({ page, open, backend }) => {
    // The right answer depends on which question is shown, so the quiz is fetched and searched for
    // the prompt on the screen.
    const { body: quiz } = await backend.ask<{ data: { items: GrammarQuizItem[] } }>(
      'GET',
      '/api/v1/grammar/concepts/past-simple/quiz',
    );
    await open('/grammar-concept/past-simple', { learner: 'fresh', preferences: { language: 'en' } });
    await button(page, en.grammar_roadmap.start_learning).click();
    await button(page, grammarItem.continue).click();
    await button(page, grammarItem.continue_to_quiz).click();
    // The gap in the sentence is what tells the prompt from the other texts.
    const prompt = await page.getByText('___').textContent();
    const asked = quiz.data.items.find(({ prompt_en }) => prompt_en === prompt)!;
    await page.getByRole('button', { name: asked.answer_en, exact: true }).click();
    await button(page, grammarItem.complete).click();
    await button(page, grammarItem.add_to_smart_system).dblclick({ delay: 150 });
    await expect(page.getByText(grammarItem.added_title)).toBeVisible();
    // Another topic would have another address, so this fails if the second tap went through to a
    // link.
    await expect(page).toHaveURL(/grammar-item/);
  },
);

// In a window 640 pixels high these points lie 50 and 100 pixels above the bottom, at the foot of
// the card in the given layout.
for (const [reviewLayout, place] of [
  ['f', { x: 50, y: 590 }],
  ['d', { x: 50, y: 540 }],
] as const)
  journey(`two quick taps at the foot of a card only turn it, in layout ${reviewLayout}`, async ({ page, open }) => {
    await open('/learn', { learner, preferences: { language: 'en', reviewStyle: 'quick', reviewLayout } });
    await button(page, review.style.quick).click();
    await expect(button(page, review.reveal_a11y)).toBeVisible();
    // Aimed at the body and not at a button, so that each tap meets whatever lies at that point by
    // then.
    await tapTwice(page.locator('body'), { position: place });
    await expect(button(page, /^Forgot/)).toBeVisible();
    // The count stays at 20 as long as no card has been graded, which is what a second tap on
    // "Forgot" would do.
    await expect(cardsLeft(page)).toHaveText(/20/);
  });

journey(
  'a busy browser, which tells of both touches before the first click, only turns the card',
  async ({ page, open }) => {
    await open('/learn', { learner, preferences: { language: 'en', reviewStyle: 'quick', reviewLayout: 'f' } });
    await button(page, review.style.quick).click();
    await expect(button(page, review.reveal_a11y)).toBeVisible();
    await hastily(() =>
      page.evaluate(async () => {
        // The element is looked up for each event, so the late click reaches the turned card and
        // not the one that was touched.
        const touch = (type: string, pointerId: number) => {
          const place = { clientX: 50, clientY: 590 };
          const event = new PointerEvent(type, {
            ...place,
            pointerId,
            isPrimary: true,
            bubbles: true,
            cancelable: true,
          });
          document.elementFromPoint(place.clientX, place.clientY)?.dispatchEvent(event);
        };
        // Both touches are over before any click is told: down and up for 7, down and up for 8,
        // then click 7, and click 8 a second later.
        for (const finger of [7, 8]) for (const type of ['pointerdown', 'pointerup']) touch(type, finger);
        touch('click', 7);
        // Gives the card time to turn, so that the second click meets the buttons that have come
        // up.
        await new Promise((turned) => setTimeout(turned, 1000));
        touch('click', 8);
      }),
    );
    await expect(button(page, /^Forgot/)).toBeVisible();
    await expect(cardsLeft(page)).toHaveText(/20/);
  },
);

journey('Nok is tickled by four quick taps', async ({ page, open }) => {
  await open('/learn', { learner, preferences: { language: 'en' } });
  await page.getByRole('img', { name: en.path.nok.a11y }).click({ clickCount: 4, delay: 60 });
  const laughs = NOK_LINES.tickled.map(({ text }) => page.getByText(text, { exact: true }));
  // Any one of the lines will do, so the locators are joined into one that matches whichever is
  // said.
  await expect(laughs.reduce((one, other) => one.or(other))).toBeVisible();
});
