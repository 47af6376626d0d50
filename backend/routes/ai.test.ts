/*
 * Tests the AI routes over HTTP against one backend that the tests share: explanations, whole and
 * streamed, their daily quota, translations and the judging of answers. Two learners are signed in
 * before the first test, one with a daily limit on explanations and one without. Usage carries
 * over from one test to the next, so the tests compare with an earlier count, and a clock that was
 * moved is put back.
 */
import type { Data } from '@/api/operations';
import type { ActiveWordCheck, AiExplainResult, AiTranslateResponse, AiUsage } from '@/api/shapes/ai';
import { learners } from '../seed/learners';
import { TestBackend } from '../testing';

const backend = new TestBackend();
let omid: string;
let parvin: string;

beforeAll(async () => {
  await backend.start();
  [omid, parvin] = await Promise.all([backend.signIn(learners.midway.email), backend.signIn(learners.veteran.email)]);
});
afterAll(() => backend.dispose());

const LINE = "I'm so sorry, Sam. I always mess things up when I'm nervous.";
const about = (selectedPhrase: string, currentLine = LINE) => ({ selectedPhrase, context: { currentLine } });
const usage = async (token: string) =>
  (await backend.ask<Data<AiUsage>>('GET', '/api/v1/ai/usage', undefined, token)).body.data;

/** Asks as the app does: with a session, or with the installation's id. */
async function ask(path: string, body: unknown, headers: Record<string, string>) {
  const answer = await fetch(`${backend.address}/api/v1/ai/${path}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json', ...headers },
    body: JSON.stringify(body),
  });
  return { status: answer.status, text: await answer.text() };
}

/**
 * Events end with a blank line, so the split leaves an empty last block, which is filtered out. A
 * block of another form than event and data fails the test in JSON.parse.
 */
const readEvents = (text: string) =>
  text
    .split('\n\n')
    .filter(Boolean)
    .map((block) => {
      const [, event, data = ''] = /^event: (.*)\ndata: (.*)$/.exec(block) ?? [];
      return { event, data: JSON.parse(data) as { text: string; data: AiExplainResult } };
    });

test('an explanation arrives in pieces that spell out the final answer, and is counted once', async () => {
  const before = await usage(omid);
  const session = { authorization: `Bearer ${omid}` };
  const { text } = await ask('explain/stream', about('mess things up'), session);
  const events = readEvents(text);
  const deltas = events.slice(0, -1);
  const done = events.at(-1);
  expect(new Set(deltas.map(({ event }) => event))).toEqual(new Set(['delta']));
  expect(done?.event).toBe('done');
  // A single delta is a fragment of JSON, so the pieces are joined before they are parsed.
  expect(JSON.parse(deltas.map(({ data }) => data.text).join(''))).toEqual(done?.data.data);
  expect(done?.data.data).toMatchObject({ type: 'phrasal_verb', translation: 'خراب کردن، گند زدن' });
  expect(await usage(omid)).toEqual({ used: (before?.used ?? 0) + 1, limit: 20 });

  // Without an English word there is nothing to explain, so the stream holds a lone error event
  // and the quota is not touched.
  expect(readEvents((await ask('explain/stream', about('…'), session)).text).map(({ event }) => event)).toEqual([
    'error',
  ]);
  // The fault breaks the stream off before its end, so reading the answer fails.
  await backend.control('POST', 'faults', { path: '/api/v1/ai/explain/stream', times: 1, breakAfter: 2 });
  await expect(ask('explain/stream', about('nervous'), session)).rejects.toThrow();
  // Plus two: the first explanation and the one broken off, which was counted at its start. The
  // refused one is not in it.
  expect((await usage(omid))?.used).toBe((before?.used ?? 0) + 2);
});

test('who has used up the day is refused with the numbers, and may ask again tomorrow', async () => {
  const session = { authorization: `Bearer ${omid}` };
  const explainAll = async (headers: Record<string, string>, most: number) => {
    for (let count = 0; count < most; count += 1) {
      const { status, text } = await ask('explain', about('nervous'), headers);
      if (status !== 200) return { status, data: (JSON.parse(text) as { error: { data: object } }).error.data };
    }
    return null;
  };
  // At the latest the 21st ask is refused, however much the test before has used, and the count
  // stands at 20 either way.
  expect(await explainAll(session, 21)).toMatchObject({
    status: 403,
    data: { errorCode: 'QUOTA_EXCEEDED', used: 20, limit: 20 },
  });
  expect((await ask('explain/stream', about('nervous'), session)).status).toBe(403);
  // Guests have five a day: the sixth ask is refused, while another guest id starts with a count
  // of its own.
  expect(await explainAll({ 'x-guest-id': 'phone-1' }, 6)).toMatchObject({
    status: 403,
    data: { errorCode: 'GUEST_QUOTA_EXCEEDED', used: 5, limit: 5 },
  });
  expect(await explainAll({ 'x-guest-id': 'phone-2' }, 1)).toBeNull();
  expect(await explainAll({}, 1)).toMatchObject({ status: 403, data: { errorCode: 'GUEST_NOT_ALLOWED' } });
  // 25 asks go past the limit of 20 that holds for the other learner; a limit of -1 stands for
  // none.
  expect(await explainAll({ authorization: `Bearer ${parvin}` }, 25)).toBeNull();
  expect((await usage(parvin))?.limit).toBe(-1);

  // A day is 24 × 3,600 × 1,000 ms. The clock is put back afterwards because the later tests use
  // the same backend.
  await backend.control('POST', 'clock', { offsetMs: 86_400_000 });
  expect(await usage(omid)).toEqual({ used: 0, limit: 20 });
  await backend.control('POST', 'clock', { offsetMs: 0 });
});

test.each([
  ['Nora', "Nora, that's the third tray of bread you've dropped this week.", 'Nora'],
  ['dropped', "Nora, that's the third tray of bread you've dropped this week.", 'از دست انداختن'],
  ['keep my fingers crossed', 'Please keep my fingers crossed for me.', 'دعا کردن که کار خوب پیش برود'],
  ['blue moon', 'Just one cup of tea. I only have visitors once in a blue moon.', 'سالی ماهی یک بار، خیلی به‌ندرت'],
  ['went', 'He went home.', 'رفت'],
  ['was an accident', 'It was an accident.', 'یک تصادف بود'],
  ['in the kitchen', 'He is in the kitchen.', 'در آشپزخانه'],
  ['was dropped', 'The tray was dropped.', 'بود + انداختن'],
  ['You mean it is easy', 'x', 'معنی دادن + آسان'],
  ["You mean it's easy?", "You mean it's easy?", 'یعنی آسونه؟'],
])('translates “%s” by its line, the films and the dictionary', async (text, contextSentence, translation) => {
  // Sent without a token: translating is open to guests and takes nothing from a quota.
  const { body } = await backend.ask<AiTranslateResponse>('POST', '/api/v1/ai/translate', { text, contextSentence });
  expect(body.translation).toBe(translation);
});

test.each([
  ['mess up', 'I always mess things up when i cook', { verdict: 'great', corrected_en: null, notes: [] }],
  ['give up', 'I gave up', { verdict: 'great' }],
  ['go', 'It is late, so let him go home, or he misses an hour.', { verdict: 'great' }],
  ['deliver', 'She deliver a old cake.', { verdict: 'almost', corrected_en: 'She delivers an old cake.' }],
  ['go', 'I did not went home.', { verdict: 'good', natural_en: "I didn't go home." }],
  ['agree', "i'm agree with you", { verdict: 'good', corrected_en: 'I agree with you.' }],
  ['weather', 'It depend to the weather', { corrected_en: 'It depends on the weather.' }],
  ['park', 'Yesterday he go to the park', { corrected_en: 'Yesterday he went to the park.' }],
  ['book', 'I have many book', { corrected_en: 'I have many books.' }],
  ['brake', "He said 'brakes' to me.", { verdict: 'great', corrected_en: null }],
  ['dog', 'The dogs’ house is big, and I don’t like it.', { verdict: 'great', corrected_en: null }],
  ['tray', 'The cake fell on the floor.', { verdict: 'retry', used_word: false }],
  ['tray', 'Tray.', { verdict: 'almost', used_word: true }],
  ['tray', 'سینی را آوردم', { verdict: 'retry', used_word: false }],
  ['tray', 'tray qwop zxcvb asdfg is', { verdict: 'almost', corrected_en: null }],
  ['tray', 'Where is your tray?', { verdict: 'almost' }],
  ['tray', 'I carried the tray to her.', { verdict: 'good' }, ['slice']],
])('judges an answer with “%s”: %s', async (word, answer, expected, extra_words: string[] = []) => {
  // The prompt is the same for the whole table, and one case gives it back as its answer, which is
  // 'almost' and not 'great'. The last case asks for an extra word that its answer lacks.
  const request = { word, answer, extra_words, prompt: 'Where is your tray?', task: 'sentence', input: 'text' };
  const { body } = await backend.ask<Data<ActiveWordCheck>>('POST', '/api/v1/ai/active-words/check', request, omid);
  // Compares just the fields a case names, so a case can check the verdict or the correction
  // alone.
  expect(body.data).toMatchObject(expected);
});
