import type { Data } from '@/api/operations';
import type { GrammarQuizItem, GrammarRoadmap } from '@/api/shapes/grammar';
import { COOKIE_DOCUMENT } from '@/core/session/sessionKeys';
import { learners } from '../backend/seed/learners';
import { framesAfterTap, NAMING } from './support/framesAfterTap';
import { inBrowser } from './support/inBrowser';
import { ownApp } from './support/ownApp';

const { backend, openPage } = await inBrowser(ownApp());
const token = await backend.signIn(learners.fresh.email);
const read = async <T>(path: string) => (await backend.ask<Data<T>>('GET', path, undefined, token)).body.data;

// Concepts whose quiz was passed elsewhere are due as soon as the learner signs in here.
const answers = new Map<string, string>();
for (const act of (await read<GrammarRoadmap>('/api/v1/grammar/roadmap'))?.acts ?? []) {
  for (const { concept_key } of act.concepts ?? []) {
    const concept = `/api/v1/grammar/concepts/${concept_key}`;
    const quiz = await read<{ items: GrammarQuizItem[] }>(`${concept}/quiz`);
    if (!quiz?.items?.length) continue;
    for (const { prompt_en, answer_en } of quiz.items) answers.set(prompt_en, answer_en);
    await backend.ask('POST', `${concept}/progress`, { quiz_passed: true }, token);
  }
}

const page = await openPage();
const stored = {
  [COOKIE_DOCUMENT]: JSON.stringify({ 'better-auth.session_token': { value: token, expires: null } }),
  'app-preferences': JSON.stringify({ language: 'en' }),
};
await page.addInitScript((records) => {
  for (const [key, record] of Object.entries(records)) localStorage.setItem(key, record);
}, stored);
await page.addInitScript(NAMING);
await page.goto('/smart-grammar');
await page.getByRole('button', { name: 'Start review' }).click({ timeout: 60_000 });

export const name =
  'frames from leaving an answered grammar question to the next one, with a processor slowed down four times, against one';
export const unit = 'frames';
export const goal = 1;
export const rounds = 9;
export const baseline = () => 1;

export async function subject(): Promise<number> {
  const question = page.getByText('___');
  const prompt = (await question.textContent()) ?? '';
  await page.getByRole('button', { name: answers.get(prompt), exact: true }).click();
  await page.waitForTimeout(1_000);
  const hasNext = await page.evaluateHandle(
    (answered) => () => {
      const text = document.body.textContent;
      return text.includes('___') && !text.includes(answered);
    },
    prompt,
  );
  return framesAfterTap(page, page.getByRole('button', { name: 'Continue', exact: true }), hasNext);
}
