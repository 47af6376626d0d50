import { openLinesPage } from './support/linesPage';

const page = await openLinesPage();
let spoken = 1000;

/** How many rows change in the page while the next line becomes the spoken one. */
const changedRows = () =>
  page.evaluate(async (index) => {
    const changed = new Set<string>();
    const observer = new MutationObserver((records) => {
      for (const { target } of records) {
        const row = /Line \d+/.exec((target instanceof Element ? target : target.parentElement)?.textContent ?? '');
        if (row) changed.add(row[0]);
      }
    });
    observer.observe(document.body, { childList: true, characterData: true, subtree: true });
    speakLine(index);
    await new Promise((resolve) => setTimeout(resolve, 600));
    observer.disconnect();
    return changed.size;
  }, ++spoken);

export const name = 'rows drawn again when a line of 2,000 becomes the spoken one, against those that look different';
export const unit = 'rows';
export const goal = 1;
export const rounds = 10;
/** The two lines themselves, those next to them, and the two that come near or go. */
export const baseline = () => 6;
export const subject = changedRows;
