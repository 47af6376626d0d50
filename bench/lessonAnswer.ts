/*
 * Starts the exercises of a grammar lesson and counts the frames from a tap on the first option to
 * the verdict. Each round ends by removing what the lesson stored, so that the next begins anew.
 */
import { framesAfterTap } from './support/framesAfterTap';
import { openPathPage } from './support/pathPages';

const { page, lesson } = await openPathPage();

export const name =
  'frames from an answer of a grammar lesson to its verdict, with a processor slowed down four times, against one';
export const unit = 'frames';
export const goal = 1;
export const rounds = 7;
export const baseline = () => 1;

export async function subject(): Promise<number> {
  await page.goto(lesson);
  await page.getByRole('button', { name: 'Start the exercises' }).click();
  const answer = page.getByRole('radio').first();
  await answer.waitFor();
  await page.waitForTimeout(1_000);
  // Right or wrong makes no difference, since the verdict's live region is all that is looked for.
  const hasVerdict = await page.evaluateHandle(() => () => document.querySelector('[aria-live=polite]') !== null);
  const frames = await framesAfterTap(page, answer, hasVerdict);
  await page.evaluate(() => {
    for (const key of Object.keys(localStorage)) if (key.startsWith('noka-path-grammar')) localStorage.removeItem(key);
  });
  return frames;
}
