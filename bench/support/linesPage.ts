import { inBrowser } from './inBrowser';
import { measuringApp } from './ownApp';

declare global {
  var speakLine: (index: number) => void;
}

/** A page with the 2,000 lines of a long film, of which one in the middle is spoken. */
export async function openLinesPage() {
  const { openPage } = await inBrowser(measuringApp());
  const page = await openPage();
  await page.goto('/lines');
  await page.waitForFunction(() => 'speakLine' in globalThis);
  await page.evaluate(() => speakLine(1000));
  await page.waitForTimeout(1000);
  return page;
}
