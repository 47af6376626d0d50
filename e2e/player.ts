/*
 * Plays films in the browser and judges the player by the video element itself, whose second,
 * pause and speed film() reads. A journey usually opens a film, often at a startAt second, waits
 * with isReady, and then works the controls through press, which fetches them back after they have
 * faded. Playing and seeking take time, so positions are mostly polled with PATIENCE and compared
 * with a lower bound. Journeys in fullscreen set the wide viewport themselves, and places for raw
 * mouse moves are measured after the controls have been brought up.
 */
import type { Page } from '@playwright/test';
import en from '@/shell/i18n/en.json';
import { videoNamed } from '../backend/content/catalog';
import { learners } from '../backend/seed/learners';
import { coverEdges } from './support/coverEdges';
import { drag, tapSlowly, tapUnsteadily } from './support/fingers';
import { expect, journey } from './support/journey';
import { goOffline } from './support/offline';

// Single waits may take 30 seconds, and a journey has several of them in a row.
journey.describe.configure({ timeout: 180_000 });

const FILM = videoNamed('a-cake-for-number-nine');
const ENGLISH = { language: 'en' } as const;
const { accessibility, playback } = en.player;

/**
 * The name has to match as a whole, so that a button whose label merely contains it is not
 * pressed.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/** Presses one of the player's controls; a tap on the picture brings them back when they have faded out. */
async function press(page: Page, name: string) {
  // The whole try is repeated until a click gets through, and the control is looked up afresh each
  // time.
  await expect(async () => {
    const control = button(page, name).first();
    // First a try without a press: one that a busy computer carries out late would be followed by a second.
    const isInReach = control.click({ timeout: 2000, trial: true }).then(
      () => true,
      () => false,
    );
    if (await isInReach) return control.click({ timeout: 10_000 });
    // A tap on the picture turns the controls on, and the error then makes toPass begin again, now
    // with something to press.
    await button(page, accessibility.toggle_portrait_chrome).click();
    throw new Error('The controls were out of sight');
  }).toPass({ intervals: [100] }); // they stay for three seconds only
}

/** By a touch beside it. */
const closeSheet = (page: Page) =>
  button(page, en.path.close)
    .last()
    .click({ position: { x: 195, y: 60 } });

/**
 * Without a video element the answer is second -1 and paused, so a poll for a later second goes on
 * waiting instead of breaking off.
 */
const film = (page: Page) =>
  page.evaluate(() => {
    const video = document.querySelector('video');
    return { second: video?.currentTime ?? -1, isPaused: video?.paused ?? true, rate: video?.playbackRate };
  });
const secondOf = async (page: Page) => (await film(page)).second;
/** A busy computer takes its time with pictures. */
const PATIENCE = { timeout: 30_000 };
/**
 * A readyState of 4 means that the browser expects to play on without stopping for data. With no
 * video the value is undefined, and the poll continues.
 */
const isReady = (page: Page) =>
  expect.poll(() => page.evaluate(() => document.querySelector('video')?.readyState), PATIENCE).toBe(4);

journey('a learner watches, jumps, leaves, and comes back to the same second', async ({ page, open, backend }) => {
  await open(`/media/player/${FILM.id}`, { learner: 'fresh', preferences: ENGLISH });
  await isReady(page);
  // Opening a film must not start it: the first press of the play button below has to be the one
  // that does.
  expect(await film(page)).toMatchObject({ second: 0, isPaused: true });

  await press(page, accessibility.play_pause);
  await expect.poll(() => secondOf(page), PATIENCE).toBeGreaterThan(1);
  await press(page, accessibility.forward_10);
  // The film was past second 1 before the jump, so ten more bring it past 11.
  await expect.poll(() => secondOf(page), PATIENCE).toBeGreaterThan(11);

  // Holding the slider pauses the film, and letting it go plays on from there.
  await press(page, accessibility.rewind_10);
  // Measured right after a press, while the controls are up. The box is in page coordinates, as
  // the mouse needs them.
  const slider = (await page.getByLabel(accessibility.seek).boundingBox())!;
  const middle = slider.y + slider.height / 2;
  await page.mouse.move(slider.x + 20, middle);
  await page.mouse.down();
  // The way is split into eight moves, so the slider gets a drag and not one leap.
  await page.mouse.move(slider.x + slider.width / 2, middle, { steps: 8 });
  expect((await film(page)).isPaused).toBe(true);
  // Matches 04:30 to 04:39, the time at the middle of the slider, although the mouse button is
  // still down.
  await expect(page.getByText('04:3', { exact: false }).first()).toBeVisible();
  await page.mouse.up();
  await expect.poll(() => film(page), PATIENCE).toMatchObject({ isPaused: false });
  const left = await secondOf(page);
  // The middle lies at about 270 seconds, so 260 leaves some room and still rules out a return to
  // the place before the drag.
  expect(left).toBeGreaterThan(260);
  // Four more seconds show that the film really runs, and that the new place was not just set.
  await expect.poll(() => secondOf(page), PATIENCE).toBeGreaterThan(left + 4);

  const second = await secondOf(page);
  await button(page, accessibility.back).first().click();
  await expect(page.locator('video')).toHaveCount(0);
  // The page is loaded anew below, so the request that ends the watching has to reach the backend
  // first. Exactly one is expected: a second would mean that leaving was reported twice.
  await expect
    .poll(async () => {
      const log = await backend.control<{ path: string }[]>('GET', 'requests');
      return log.filter(({ path }) => path.endsWith('/end')).length;
    })
    .toBe(1);
  await page.goto(`/media/player/${FILM.id}`);
  await isReady(page);
  // The film ran on between the reading and the press on "back", hence the allowance of 1.5
  // seconds in either direction.
  expect(Math.abs((await secondOf(page)) - second)).toBeLessThan(1.5);
  expect((await film(page)).isPaused).toBe(true);
});

journey('a film that is opened again at once goes on where it was left', async ({ page, open, backend }) => {
  await open('/', { learner: 'midway', preferences: ENGLISH });
  const resume = button(page, en.home.resume);
  await resume.click();
  await isReady(page);
  await press(page, accessibility.play_pause);
  const before = await secondOf(page);
  await press(page, accessibility.forward_10);
  // The jump gives ten seconds and playing gives the eleventh, so this proves both.
  await expect.poll(() => secondOf(page), PATIENCE).toBeGreaterThan(before + 11);
  const left = await secondOf(page);
  // With answers about progress held back for five seconds, the film is opened again before the
  // backend has confirmed where it was left. The place must not depend on that answer.
  await backend.control('POST', 'faults', { path: '/api/v1/watch/progress', delayMs: 5000 });
  await button(page, accessibility.back).first().click();
  await resume.click();
  await isReady(page);
  // One second of leeway; falling back to where the film stood before the jump would be more than
  // ten seconds too early.
  await expect.poll(() => secondOf(page), PATIENCE).toBeGreaterThan(left - 1);
});

journey(
  'a word is explained while the film waits, and kept; a dragged phrase is explained, too',
  async ({ page, open }) => {
    await open(`/media/player/${FILM.id}?startAt=27`, { learner: 'midway', preferences: ENGLISH });
    await isReady(page);
    await press(page, accessibility.play_pause);
    // A tenth of a second past the start is enough to know that the film is running, while the
    // line with the word is still on.
    await expect.poll(() => secondOf(page), PATIENCE).toBeGreaterThan(27.1);

    const word = page.getByText('piece', { exact: true }).first();
    await word.click();
    await expect(page.getByText('مثل آب خوردن، خیلی آسان').first()).toBeVisible();
    // The film was playing when the word was tapped, so the pause comes from the explanation.
    expect((await film(page)).isPaused).toBe(true);
    await button(page, en.player.modal.add_to_leitner).click();
    await button(page, en.player.flashcards.modal.save).click();
    await expect(button(page, en.player.word_sheet.open_full_details)).toBeHidden();
    // Nobody presses play here: once the card is saved and the sheet is gone, the film has to go
    // on by itself.
    await expect.poll(() => film(page), PATIENCE).toMatchObject({ isPaused: false });

    await page.reload(); // back to the line, which waits
    await isReady(page);
    await expect(word).toBeInViewport();
    // Both words are measured after the reload, since the line may lie elsewhere than before.
    const start = (await word.boundingBox())!;
    const end = (await page.getByText('cake.', { exact: true }).first().boundingBox())!;
    await page.mouse.move(start.x + 4, start.y + start.height / 2);
    await page.mouse.down();
    // The drag runs from the left edge of "piece" to the middle of "cake.", so the words between
    // them belong to the phrase.
    await page.mouse.move(end.x + end.width / 2, end.y + end.height / 2, { steps: 8 });
    await page.mouse.up();
    await expect(page.getByText(en.player.ai_scholar.nok_says)).toBeVisible(PATIENCE);
  },
);

journey('an unsteady finger gets what it taps, and a slow swipe the next line', async ({ page, open }) => {
  await open(`/media/player/${FILM.id}?startAt=27`, { learner: 'midway', preferences: ENGLISH });
  await isReady(page);
  await press(page, accessibility.rewind_10); // also brings the slider up
  const slider = (await page.getByLabel(accessibility.seek).boundingBox())!;
  // Starts one pixel inside the slider and ends three pixels outside its left edge. That must give
  // second 0 exactly, not a negative or ignored position.
  await drag(page, { x: slider.x + 1, y: slider.y + slider.height / 2 }, { x: -4, y: 0 });
  await expect.poll(() => secondOf(page), PATIENCE).toBe(0);
  // Only 56 pixels in one and a half seconds: too slow to be known by its speed, so the distance
  // has to do. From second 0 it leads to a line beyond 13.
  await drag(page, { x: 300, y: 150 }, { x: -56, y: 0 }, 1500);
  await expect.poll(() => secondOf(page), PATIENCE).toBeGreaterThan(13);

  const save = button(page, en.player.modal.add_to_leitner);
  // How far the finger slides between touching and lifting: about 16 pixels in the first case and
  // 18 in the second. Both must still count as a tap on the word.
  for (const slip of [
    { x: 15, y: 5 },
    { x: -5, y: -17 }, // before the list scrolls
  ]) {
    await tapUnsteadily(page.getByText('tray', { exact: true }).first(), slip);
    await expect(save).toBeVisible();
    await closeSheet(page);
    await expect(save).toBeHidden();
  }
  // A tap on a line away from its single words takes the film there, here past second 19, even
  // when the finger slips.
  await tapUnsteadily(page.getByText("I'm so sorry, Sam.", { exact: false }), { x: -15, y: -5 });
  await expect.poll(() => secondOf(page), PATIENCE).toBeGreaterThan(19);

  await press(page, accessibility.fullscreen);
  // Fullscreen does not turn a browser window, so the journey itself swaps to the measures of a
  // phone held sideways.
  await page.setViewportSize({ width: 844, height: 390 });
  // The film has to be running, for a pause after the tap would otherwise say nothing about the
  // word.
  await press(page, accessibility.play_pause);
  const word = page.getByText('mess', { exact: true });
  await tapUnsteadily(word, { x: -12, y: 12 });
  await expect(save).toBeVisible();
  expect((await film(page)).isPaused).toBe(true);
  await page.keyboard.press('Escape');
  await expect(save).toBeHidden();

  // A swipe up over words asks nothing about them, also one that ends just above the line.
  for (const [text, length] of [
    ['mess', 150],
    ['nervous.', 80],
  ] as const) {
    // Measured in each round, because the film runs on and the words stand in different lines.
    const { x, y } = (await page.getByText(text, { exact: true }).boundingBox())!;
    await drag(page, { x: x + 5, y: y + 10 }, { x: 3, y: -length });
    // A film that still plays shows that the swipe was not taken for a question about a word,
    // which would have paused it.
    await expect.poll(() => film(page), PATIENCE).toMatchObject({ isPaused: false });
    await expect(page.getByText(en.player.ai_scholar.nok_says)).toBeHidden();
  }
});

journey(
  'a word opens although its line ends under the finger, and the film goes on from there',
  async ({ page, open }) => {
    await open(`/media/player/${FILM.id}?startAt=32`, { learner: 'midway', preferences: ENGLISH });
    await isReady(page);
    const save = button(page, en.player.modal.add_to_leitner);
    // Handed to tapSlowly as what happens during the touch. At 33.2 the film has left the line of
    // the tapped word, so the word may no longer be where the finger is.
    const playIntoNextLine = async () => {
      await page.evaluate(() => document.querySelector('video')?.play());
      await expect.poll(() => secondOf(page), PATIENCE).toBeGreaterThan(33.2);
    };
    // The second round stays on the same page and repeats the touch in fullscreen, where the line
    // is laid out differently.
    for (const isFullscreen of [false, true]) {
      if (isFullscreen) {
        await press(page, accessibility.fullscreen);
        await page.setViewportSize({ width: 844, height: 390 });
      }
      const word = page.getByText('cake.', { exact: true }).first();
      // On a slow machine the film would be in the next line before the finger.
      await expect(async () => {
        // Each try puts the film back to second 32 and holds it there, and the trial click makes
        // sure that the word can be reached without opening it.
        await page.evaluate(() => {
          const video = document.querySelector('video')!;
          video.pause();
          video.currentTime = 32;
        });
        await word.click({ trial: true, timeout: 3_000 });
      }).toPass(PATIENCE);
      await tapSlowly(word, playIntoNextLine);
      await expect(save).toBeVisible();
      expect(await film(page)).toMatchObject({ isPaused: true });
      await page.keyboard.press('Escape');
      // Closing the sheet lets the film play on from where the touch left it; a return to the
      // tapped word would put it near 32 again.
      await expect.poll(() => secondOf(page), PATIENCE).toBeGreaterThan(33.2);
    }
  },
);

journey('in fullscreen a long line in both languages leaves the round buttons their room', async ({ page, open }) => {
  // Both settings are stored before the app starts, so the line is drawn large and in two
  // languages from the beginning.
  const stored = { 'player-settings': JSON.stringify({ dualSubtitles: true, subtitleSize: 'large' }) };
  await open(`/media/player/${FILM.id}?startAt=139`, { learner: 'fresh', preferences: ENGLISH, stored });
  await isReady(page);
  await press(page, accessibility.fullscreen);
  await page.setViewportSize({ width: 640, height: 360 });
  // Turning the window moves buttons and words at different moments, so both boxes are taken again
  // in each try until they fit.
  await expect(async () => {
    const play = (await page.getByLabel(accessibility.play_pause).boundingBox())!;
    const firstWord = (await button(page, 'Four,').boundingBox())!;
    expect(play.y).toBeGreaterThan(0);
    // The lower edge of the play button has to end above the top of the first word; equal heights
    // would count as touching.
    expect(play.y + play.height).toBeLessThan(firstWord.y);
  }).toPass(PATIENCE);
});

journey(
  'in fullscreen a learner jumps ahead by presses in one place, also from before the first line',
  async ({ page, open }) => {
    await open(`/media/player/${FILM.id}`, { learner: 'fresh', preferences: ENGLISH });
    await isReady(page);
    await press(page, accessibility.fullscreen);
    await page.setViewportSize({ width: 800, height: 360 });
    await press(page, accessibility.forward_10);
    const { x, y, width, height } = (await button(page, accessibility.forward_10).boundingBox())!;
    // Three raw clicks at one measured point, with no search for the button. Together with the
    // press before they make four jumps, 4 × 10 = 40 seconds. A button that moved or faded in
    // between would be missed and leave the film short of that.
    for (let times = 0; times < 3; times++) await page.mouse.click(x + width / 2, y + height / 2);
    await expect.poll(() => secondOf(page), PATIENCE).toBeGreaterThanOrEqual(40);
  },
);

journey('a word of the film becomes a card, and is marked in its line', async ({ page, open }) => {
  await open(`/media/player/${FILM.id}?startAt=35`, { learner: 'fresh', preferences: ENGLISH });
  await isReady(page);
  const word = page.getByText('deliver', { exact: true }).first();
  // Without a shadow the computed value is "none", so a length in pixels shows that the word has
  // one.
  await expect(word).toHaveCSS('text-shadow', /px/);
  await word.click();
  await button(page, en.player.modal.add_to_leitner).first().click();
  await button(page, en.player.flashcards.modal.save).click();
  await expect(button(page, en.player.flashcards.modal.save)).toBeHidden(PATIENCE);
  const colour = () => word.evaluate((element) => getComputedStyle(element).color);
  // "mean" serves as the measure for a word without a card. Comparing the two colours keeps the
  // check free of any fixed colour value.
  const plain = await page
    .getByText('mean', { exact: true })
    .first()
    .evaluate((element) => getComputedStyle(element).color);
  await expect.poll(colour, PATIENCE).not.toBe(plain);
});

journey('a film fills the screen and comes back, and plays on all the while', async ({ page, open }) => {
  await open(`/media/player/${FILM.id}?startAt=35`, { learner: 'fresh', preferences: ENGLISH });
  await isReady(page);
  await press(page, accessibility.play_pause);
  await press(page, accessibility.fullscreen);
  await expect.poll(() => page.evaluate(() => document.fullscreenElement !== null)).toBe(true);
  await page.setViewportSize({ width: 844, height: 390 });
  // Read after the change to fullscreen: not below 35 means that the film did not start over, and
  // one second more that it did not stop.
  const full = await secondOf(page);
  expect(full).toBeGreaterThanOrEqual(35);
  await expect.poll(() => secondOf(page), PATIENCE).toBeGreaterThan(full + 1);

  // A tap beside the controls hides them, another brings them back, and they answer as before.
  const play = button(page, accessibility.play_pause);
  // A point near the upper left corner, clicked by coordinates, so that it works whether the
  // controls are shown or hidden.
  const tapPicture = () => page.mouse.click(60, 60);
  await press(page, accessibility.play_pause);
  expect((await film(page)).isPaused).toBe(true);
  await tapPicture();
  await expect(play).toBeHidden();
  await tapPicture();
  await expect(play).toBeVisible();
  await press(page, accessibility.play_pause);
  // One press must be enough to play again. A control that came back without answering, or that
  // answered twice, would leave the film paused.
  expect((await film(page)).isPaused).toBe(false);

  await press(page, accessibility.fullscreen);
  await expect.poll(() => page.evaluate(() => document.fullscreenElement !== null)).toBe(false);
  await page.setViewportSize({ width: 390, height: 844 });
  const back = await secondOf(page);
  // The way out of fullscreen must not lose the place either, so the second is compared with the
  // one from the way in.
  expect(back).toBeGreaterThan(full);
  await expect.poll(() => secondOf(page), PATIENCE).toBeGreaterThan(back + 1);
});

journey('the last setting lies clear of the phone’s own buttons', async ({ page, open }) => {
  await open(`/media/player/${FILM.id}`, { learner: 'fresh', preferences: ENGLISH });
  await isReady(page);
  // Called before the settings open; the function it returns is then used on the last switch once
  // that is in place.
  const seeClear = await coverEdges(page, { bottom: 48 });
  await press(page, accessibility.settings);
  const last = page.getByRole('switch').last();
  // The wheel scrolls what lies under the mouse, so the mouse has to be over the settings first.
  await last.hover();
  await page.mouse.wheel(0, 2000);
  await seeClear(last);
});

journey('in fullscreen everything to press lies clear of the phone and of what is under it', async ({ page, open }) => {
  await open(`/media/player/${FILM.id}?startAt=35`, { learner: 'fresh', preferences: ENGLISH });
  await isReady(page);
  await press(page, accessibility.fullscreen);
  await page.setViewportSize({ width: 844, height: 390 });
  const seeClear = await coverEdges(page, { left: 30, right: 48 }); // a notch, and the three buttons
  // The last button of each name is taken, as a name may occur more than once.
  for (const name of [accessibility.settings, accessibility.fullscreen]) await seeClear(button(page, name).last());

  await press(page, accessibility.settings);
  const persian = page.getByRole('switch', { name: en.player.settings.subtitle_dual_subtitles });
  await persian.scrollIntoViewIfNeeded();
  await seeClear(persian);
  await persian.click();
  // Choosing to keep learning turns the offer down, so the switch must stay off although it was
  // pressed.
  await page.getByText(en.player.dual_subtitle_enable_dialog.keep_learning).click();
  await expect(persian).not.toBeChecked();
});

journey('an app that is killed has lost no more than a few seconds', async ({ page, open, backend }) => {
  await open(`/media/player/${FILM.id}`, { learner: 'fresh', preferences: ENGLISH });
  await isReady(page);
  await press(page, accessibility.play_pause);
  // Stops somewhere between second 10 and 15, at another point on each run, so that the result
  // does not hang on a lucky moment just after a save.
  await expect.poll(() => secondOf(page), PATIENCE).toBeGreaterThan(10 + 5 * Math.random());
  const reached = await secondOf(page);
  // Closes the page without running its beforeunload handlers, and the progress is then read
  // straight from the backend.
  await page.close({ runBeforeUnload: false });
  const token = await backend.signIn(learners.fresh.email);
  const { body } = await backend.ask<{ data: { lastWatchedSecond: number }[] }>(
    'GET',
    '/api/v1/me/video-progress',
    undefined,
    token,
  );
  // No entry counts as second 0. That fails below, since the film got past 10 and at least 5 is
  // asked for.
  const stored = body.data[0]?.lastWatchedSecond ?? 0;
  // Reaching 13.7, for example, gives 13 - 5 = 8 as the earliest second that may be stored.
  expect(stored).toBeGreaterThanOrEqual(Math.floor(reached) - 5);
});

journey('the learner sets speed, Persian line and repetition', async ({ page, open }) => {
  await open(`/media/player/${FILM.id}?startAt=30`, { learner: 'midway', preferences: ENGLISH });
  await isReady(page);
  await press(page, accessibility.settings);
  const speed = page.getByLabel(en.player.settings.playback_speed);
  const track = (await speed.boundingBox())!;
  // Two pixels before the right end of the track, which stands for the highest speed, 1.50x.
  await speed.click({ position: { x: track.width - 2, y: track.height / 2 } });
  await expect(page.getByText('1.50x')).toBeVisible();
  expect((await film(page)).rate).toBe(1.5);

  const persian = page.getByRole('switch', { name: en.player.settings.subtitle_dual_subtitles });
  const keepLearning = page.getByText(en.player.dual_subtitle_enable_dialog.keep_learning);
  await persian.click();
  // Picked by its content, since the settings behind it may be a dialog as well.
  await expect(page.getByRole('dialog').filter({ has: keepLearning })).toBeVisible();
  await page.keyboard.press('Escape'); // closes the question alone
  await expect(keepLearning).toBeHidden();
  await persian.click();
  await keepLearning.click();
  // The question is answered in three ways in turn: closed, declined and accepted. Only the last
  // may turn the switch on.
  await expect(persian).not.toBeChecked();
  await persian.click();
  await page.getByText(en.player.dual_subtitle_enable_dialog.enable_translation, { exact: true }).last().click();
  await expect(persian).toBeChecked();
  const repeat = button(page, en.player.subtitles.line_repeat_a11y).first();
  // The button must be missing before the setting is on, or finding it later would prove nothing.
  await expect(repeat).toBeHidden();
  await page.getByRole('switch', { name: en.player.settings.subtitle_line_repeat }).click();
  await closeSheet(page);
  await expect(repeat).toBeVisible();
  await expect(page.getByText('به قول معروف', { exact: false }).first()).toBeVisible();

  // A reload makes a new video element, so speed and Persian line can only come from what was
  // kept.
  await page.reload();
  await isReady(page);
  expect((await film(page)).rate).toBe(1.5);
  await expect(page.getByText('به قول معروف', { exact: false }).first()).toBeVisible();
});

journey('a film goes on by itself after the connection was lost', async ({ page, context, open, backend }) => {
  await open(`/media/player/${FILM.id}?startAt=60`, { learner: 'fresh', preferences: ENGLISH });
  await isReady(page);
  await press(page, accessibility.play_pause);
  await expect.poll(() => secondOf(page), PATIENCE).toBeGreaterThan(61);
  await goOffline(page);
  // Three jumps lead about thirty seconds ahead, past what has been loaded, so the film runs dry
  // and the message appears.
  for (let jump = 0; jump < 3; jump++) await press(page, accessibility.forward_10);
  await expect(page.getByText(playback.connection_lost)).toBeVisible(PATIENCE);
  const second = await secondOf(page);
  await context.setOffline(false);
  await expect(page.getByText(playback.connection_lost)).toBeHidden();
  // Nothing is pressed after the network is back, so any progress beyond this second is the
  // player's own doing.
  await expect.poll(() => secondOf(page), PATIENCE).toBeGreaterThan(second + 1);

  // What happened meanwhile arrives, each event once.
  await button(page, accessibility.back).first().click();
  // Gathers the events of all playback requests as texts made of type and position, so that one
  // event sent twice gives two equal texts.
  const arrived = async () => {
    const log = await backend.control<
      { path: string; body: { events?: { eventType: string; positionMs: number }[] } }[]
    >('GET', 'requests');
    return log
      .filter(({ path }) => path.endsWith('/playback'))
      .flatMap(({ body }) => body.events ?? [])
      .map(({ eventType, positionMs }) => `${eventType} ${positionMs}`);
  };
  // The event for leaving the player comes last, so its arrival means that the earlier ones can be
  // counted.
  await expect.poll(arrived, PATIENCE).toContainEqual(expect.stringContaining('unmount'));
  const events = await arrived();
  expect(events.filter((event) => event.startsWith('seek')).length).toBeGreaterThanOrEqual(3);
  // A set drops duplicates: if it is smaller than the list, some event was delivered more than
  // once.
  expect(new Set(events).size).toBe(events.length);
});

journey('a learner is told why a film does not play', async ({ page, open }) => {
  // One film is in the catalogue but cannot be played yet, the other does not exist. The learner
  // must get a different reason for each.
  await open(`/media/player/${videoNamed('the-lighthouse-that-snored').id}`, {
    learner: 'fresh',
    preferences: ENGLISH,
  });
  await expect(page.getByText(playback.not_ready)).toBeVisible();
  await page.goto('/media/player/no-such-film');
  await expect(page.getByText(playback.not_found)).toBeVisible();
  await expect(button(page, en.details.retry)).toBeVisible();
});

journey('a guest signs in first', async ({ page, open }) => {
  // No learner is given, so the app starts without anyone signed in.
  await open(`/media/player/${FILM.id}`, { preferences: ENGLISH });
  await expect(page).toHaveURL(/\/auth/);
});

journey('a word that is too long for its line makes no other title small', async ({ page, open }) => {
  // Has to stand before the film is opened, or the subtitles would already have been fetched
  // unchanged.
  await page.route('**/subtitles.json', async (route) => {
    const response = await route.fetch();
    // Passing the real response on keeps its status and headers; only the text is exchanged.
    await route.fulfill({ response, body: (await response.text()).replaceAll('deliver', 'deinstitutionalizations') });
  });
  await open(`/media/player/${FILM.id}?startAt=35`, { learner: 'fresh', preferences: ENGLISH });
  const sizes: number[] = [];
  // The order matters: an ordinary word before the long one gives the normal size, and one after
  // it shows whether the small size has stuck.
  for (const word of ['have', 'deinstitutionalizations', 'before']) {
    await page.getByText(word, { exact: true }).first().click();
    const title = page.getByRole('heading', { name: word, exact: true });
    await expect(title).toBeVisible();
    sizes.push(await title.evaluate((text) => Number.parseFloat(getComputedStyle(text).fontSize)));
    await closeSheet(page);
    await expect(title).toBeHidden();
  }
  const [own, small, later] = sizes as [number, number, number];
  expect(small).toBeLessThan(own);
  expect(later).toBe(own);
});
