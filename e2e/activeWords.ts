/*
 * Drives one full practice round in the browser: five words are recalled from their meanings, then
 * used in five sentences. The cards are read from the backend first, and the same list later tells
 * the test which word a shown meaning belongs to. The words typed in the recall round are kept in
 * order, and the sentence round is walked in that order. Along the way one check fails on the
 * server, and one sentence may be spoken into a fake microphone.
 */
import type { Page } from '@playwright/test';
import { join } from 'node:path';
import { shortMeaning, splitMeaning } from '@/active-words/model/meanings';
import en from '@/shell/i18n/en.json';
import { canListen } from '../backend/learning/listen';
import { learners } from '../backend/seed/learners';
import { chromiumOptions } from '../scripts/project/findChromium.mjs';
import { expect, journey } from './support/journey';

const texts = en.active_words;
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });

const SPOKEN = 'We should be polite to the people in the bus';
/**
 * How long the microphone stays open before it is stopped. The audio file is played once, without
 * looping, so stopping sooner could cut the sentence short.
 */
const SPOKEN_MS = 4_300;
/**
 * The arguments are taken out so that the launch options below can add to them; a plain spread
 * followed by a new args list would drop them.
 */
const { args = [], ...chromium } = chromiumOptions();
journey.use({
  launchOptions: {
    ...chromium,
    args: [
      ...args,
      '--use-fake-device-for-media-stream',
      '--use-fake-ui-for-media-stream',
      `--use-file-for-fake-audio-capture=${join(__dirname, 'support', 'polite.wav')}%noloop`,
    ],
  },
});

interface Card {
  id: string;
  boxNumber: number;
  vocabulary: { word: string; aiBaseTranslation: string };
}

journey('a learner uses five words of their own in five sentences', async ({ page, open, backend }) => {
  journey.slow();
  const token = await backend.signIn(learners.midway.email);
  const { body } = await backend.ask<{ data: Card[] }>('GET', '/api/v1/me/flashcards', undefined, token);
  const cards = body.data;
  // Everything has been learned by now.
  for (const { id, boxNumber } of cards) {
    // Sends one top-grade review per missing box: a card in box 2 gets four, a card already in box
    // 6 gets none.
    for (let box = boxNumber; box < 6; box += 1) {
      await backend.ask('POST', `/api/v1/me/flashcards/${id}/review`, { quality: 5 }, token);
    }
  }
  await open('/learn', { learner: 'midway', preferences: { language: 'en' } });
  await button(page, texts.title).click();
  await button(page, texts.start_cta.replace('{{n}}', '5')).click();

  const used: string[] = [];
  for (let count = 0; count < 5; count += 1) {
    await expect(page.getByText(texts.recall_question)).toBeVisible();
    // Split into lines so that a meaning has to fill a whole line; a short meaning inside a longer
    // sentence does not count.
    const shown = (await page.locator('body').innerText()).split('\n');
    const asked = cards.find(({ vocabulary }) => {
      const meaning = splitMeaning(shortMeaning(vocabulary.aiBaseTranslation)).main;
      // Two cards can share a meaning, so a word that was already given is passed over.
      return shown.includes(meaning) && !used.includes(vocabulary.word);
    });
    // With no matching card this text is typed as the answer, and the test stops at the missing
    // praise below instead of at an undefined value.
    const word = asked?.vocabulary.word ?? 'No such card';
    await page.getByRole('textbox').fill(word);
    await button(page, texts.check_cta).click();
    await expect(page.getByText(texts.recall_right)).toBeVisible();
    await button(page, texts.next_cta).click();
    // The old result has to be gone before the next pass reads the page, or it would look for a
    // meaning on the previous screen.
    await expect(page.getByText(texts.recall_right)).toBeHidden();
    used.push(word);
  }

  for (const [index, word] of used.entries()) {
    await expect(page.getByText(texts.task_sentence, { exact: true })).toBeVisible();
    await expect(page.getByText(word, { exact: true })).toBeVisible();
    if (word === 'polite' && (await canListen())) {
      await button(page, texts.mic_start).click();
      await expect(page.getByText(texts.mic_server_only)).toBeVisible();
      await page.waitForTimeout(SPOKEN_MS);
      await button(page, texts.mic_listening).click();
      await expect(page.getByText(SPOKEN, { exact: false })).toBeVisible();
    } else {
      await button(page, texts.type_instead).click();
      // The service is away for a while: the sentence stays, and counts by its word.
      if (index === 1)
        await backend.control('POST', 'faults', { path: '/api/v1/ai/active-words/check', status: 500, times: 9 });
      await page.getByRole('textbox').fill(`I am agree that ${word} is a good word.`);
    }
    await button(page, texts.send_cta).click();
    await expect(button(page, texts.next_cta)).toBeVisible();
    if (index === 1) {
      await expect(page.getByText(texts.check_offline)).toBeVisible();
      // The fault allows nine failures, more than one sentence needs, so it is lifted here for the
      // words that follow.
      await backend.control('DELETE', 'faults');
    } else if (index > 1) await expect(page.getByText(`I agree that ${word} is a good word.`)).toBeVisible();
    await button(page, texts.next_cta).click();
  }
  await expect(page.getByText('Today you used 5 of 5 words yourself')).toBeVisible();
  await button(page, texts.finish_cta).click();
  await expect(button(page, texts.title)).toBeVisible();
});
