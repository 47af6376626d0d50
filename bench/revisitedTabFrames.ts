/*
 * Counts frames from a tap on the library's tab until its heading is visible again. The library is
 * opened once while the module loads; each round then goes home first and comes back, all in the
 * same page.
 */
import en from '@/shell/i18n/en.json';
import { framesAfterTap } from './support/framesAfterTap';
import { inBrowser } from './support/inBrowser';
import { ownApp } from './support/ownApp';

const { openPage } = await inBrowser(ownApp());
const page = await openPage({ learner: 'midway', preferences: { language: 'en' } });
await page.goto('/library');
await page.getByText(en.library.title).waitFor();
await page.waitForTimeout(1_000);

export const name =
  'frames from a tap on the tab of the library until it shows what it held before, on a slow processor, against two';
export const unit = 'frames';
export const goal = 1;
export const rounds = 9;
export const baseline = () => 2;

const tab = (label: string) => page.getByRole('button', { name: new RegExp(`^${label}`) }).last();

export async function subject(): Promise<number> {
  await tab(en.navigation.home).click();
  await page.waitForTimeout(1_500);
  // The heading must still be in the document while home is shown, as its place is read here. The
  // handle keeps a function in the page that asks whether the heading is the topmost element 5
  // pixels inside its corner: being in the document is not enough, it must not be covered.
  const isThere = await page.evaluateHandle((text) => {
    const found = document.evaluate(`//*[text()="${text}"]`, document, null, XPathResult.FIRST_ORDERED_NODE_TYPE);
    const heading = found.singleNodeValue as Element;
    const { left, top } = heading.getBoundingClientRect();
    return () => document.elementFromPoint(left + 5, top + 5) === heading;
  }, en.library.title);
  return framesAfterTap(page, tab(en.navigation.library), isThere);
}
