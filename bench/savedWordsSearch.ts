/*
 * Types queries into the search field of one page and counts frames until the number of words
 * shown there changes. The queries take turns over the rounds, and the seventh call starts again
 * with the first.
 */
import { openSavedWords } from './support/savedWordsPage';

const page = await openSavedWords();
/**
 * A result is noticed only by its different count, so neighbours here, the last and the first
 * included, must not find equally many; otherwise the call ends at the limit of 60 frames.
 */
const QUERIES = ['a', 'ab', 'th', 's', 'out', 'e'];
let turn = 0;

/** Frames from a typed letter until the list shows what it found. */
const framesUntilFound = (query: string) =>
  page.evaluate(async (text) => {
    const field = document.querySelector('input');
    const before = /\d+ words/.exec(document.body.innerText)?.[0];
    // React overrides the value property of the input itself and ignores an event whose value it
    // has already seen; the setter of the prototype goes past that.
    Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')?.set?.call(field, text);
    field?.dispatchEvent(new Event('input', { bubbles: true }));
    let frames = 0;
    do {
      await new Promise(requestAnimationFrame);
      frames += 1;
    } while (/\d+ words/.exec(document.body.innerText)?.[0] === before && frames < 60);
    return frames;
  }, query);

export const name = 'frames until a search in 5,000 cards shows its result, against the next one';
export const unit = 'frames';
export const goal = 1;
export const rounds = 12;
export const baseline = () => 1;
export const subject = () => framesUntilFound(QUERIES[turn++ % QUERIES.length] ?? '');
