/*
 * Times the app's script test on generated words against a plain loop, which accepts a word at its
 * first code unit from U+0600 to U+06FF.
 */
import { isPersianScript } from '@/core/text/script';
import { subtitleWords } from './support/subtitleWords';

const words = subtitleWords(100_000);

export const name = 'isPersianScript on 100,000 subtitle words, against a loop over their characters';
export const subject = () => words.filter(isPersianScript);
export const baseline = () =>
  words.filter((word) => {
    for (let index = 0; index < word.length; index++) {
      const code = word.charCodeAt(index);
      if (code >= 0x600 && code <= 0x6ff) return true;
    }
    return false;
  });
