/*
 * Counts the frames until the next grammar question shows, once after a right answer and once
 * after a wrong one whose explanation is closed, and gives the larger count. First the learner's
 * quizzes are marked as passed over the API, which fills the review, and their questions are kept
 * by prompt so that `answer` knows which button is right. The page is shared by all rounds: each
 * measurement leaves the next question on screen for the one that follows.
 */
import type { Data } from '@/api/operations';
import type { GrammarQuizItem, GrammarRoadmap } from '@/api/shapes/grammar';
import { learners } from '../backend/seed/learners';
import { framesAfterTap } from './support/framesAfterTap';
import { inBrowser } from './support/inBrowser';
import { ownApp } from './support/ownApp';

const { backend, openPage } = await inBrowser(ownApp());
const token = await backend.signIn(learners.fresh.email);
const read = async <T>(path: string) => (await backend.ask<Data<T>>('GET', path, undefined, token)).body.data;

// Concepts whose quiz was passed elsewhere are due as soon as the learner signs in here.
const questions = new Map<string, GrammarQuizItem>();
for (const act of (await read<GrammarRoadmap>('/api/v1/grammar/roadmap'))?.acts ?? []) {
  for (const { concept_key } of act.concepts ?? []) {
    const concept = `/api/v1/grammar/concepts/${concept_key}`;
    const quiz = await read<{ items: GrammarQuizItem[] }>(`${concept}/quiz`);
    // A concept without questions is not marked as passed either, so the review holds only prompts
    // that `answer` can look up.
    if (!quiz?.items?.length) continue;
    for (const item of quiz.items) questions.set(item.prompt_en, item);
    await backend.ask('POST', `${concept}/progress`, { quiz_passed: true }, token);
  }
}

const page = await openPage({ learner: 'fresh', preferences: { language: 'en' } });
await page.goto('/smart-grammar');
await page.getByRole('button', { name: 'Start review' }).click({ timeout: 60_000 });

export const name =
  'frames to the next grammar question after an answer is left or its explanation has closed, with a processor slowed down four times, against one';
export const unit = 'frames';
export const goal = 1;
export const rounds = 7;
export const baseline = () => 1;
/**
 * The two run one after the other, as they need the same page.
 */
export const subject = async () => Math.max(await afterRightAnswer(), await afterExplanation());

/** Answers the question that shows, and gives a function that tells whether the next one has taken its place. */
async function answer(isRight: boolean) {
  const prompt = (await page.getByText('___').textContent()) ?? '';
  const { answer_en, distractors_en } = questions.get(prompt) ?? { answer_en: prompt, distractors_en: [] };
  await page.getByRole('button', { name: isRight ? answer_en : distractors_en[0], exact: true }).click();
  await page.waitForTimeout(1_000);
  // The handle points to a function that lives in the page, so it can be called in each frame
  // without a trip back to this process.
  return page.evaluateHandle(
    (answered) => () => {
      const text = document.body.textContent;
      // Both conditions are needed: between two questions the page may show no gap at all.
      return text.includes('___') && !text.includes(answered);
    },
    prompt,
  );
}

async function afterRightAnswer(): Promise<number> {
  const hasNext = await answer(true);
  const frames = await framesAfterTap(page, page.getByRole('button', { name: 'Continue', exact: true }), hasNext);
  await page.waitForTimeout(500);
  return frames;
}

/** From the last frame in which the explanation moved. */
async function afterExplanation(): Promise<number> {
  const hasNext = await answer(false);
  const session = await page.context().newCDPSession(page);
  // Slowed only while the explanation closes, and set back below so that the next answer is given
  // at full speed.
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  const title = await page.getByText('Grammar explanation').elementHandle();
  const counted = await page.evaluateHandle(
    ({ hasNext, title }) => {
      let place = title?.getBoundingClientRect().top;
      let frames = 0;
      const done = new Promise<number>((resolve) => {
        const look = () => {
          frames += 1;
          if (hasNext()) return resolve(frames);
          const now = title?.getBoundingClientRect().top;
          // Each movement of the title sets the count back to 0. If it last moved in frame 20 and
          // the question shows in frame 22, the result is 2.
          if (now !== place) frames = 0;
          place = now;
          requestAnimationFrame(look);
        };
        requestAnimationFrame(look);
      });
      // `evaluateHandle` would wait for a bare promise. Inside an object it comes back at once, so
      // that Escape can be pressed while the frames are already being counted.
      return { done };
    },
    { hasNext, title },
  );
  await page.keyboard.press('Escape');
  const frames = await counted.evaluate(({ done }) => done);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  await session.detach();
  await page.waitForTimeout(500);
  return frames;
}
