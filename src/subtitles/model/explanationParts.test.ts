/*
 * Pins how a Persian explanation is cut: the whole-line heading goes first, so an other-meanings
 * heading that comes after it stays inside the sentence, and a part left blank gives an empty list
 * or null.
 */
import { splitExplanationParts } from './explanationParts';

it.each([
  [' یعنی خیلی آسان. ', { meaning: 'یعنی خیلی آسان.', otherMeanings: [], sentence: null }],
  [
    'خیلی آسان. معانی دیگر: راحت، ، ساده, بی‌دردسر. کل جمله: «مثل آب خوردن بود».',
    { meaning: 'خیلی آسان.', otherMeanings: ['راحت', 'ساده', 'بی‌دردسر'], sentence: 'مثل آب خوردن بود' },
  ],
  ['کل جمله: بیا. معانی دیگر: برو', { meaning: '', otherMeanings: [], sentence: 'بیا. معانی دیگر: برو' }],
  ['معنی کل جمله:  ', { meaning: 'معنی', otherMeanings: [], sentence: null }],
])('takes "%s" apart', (explanation, parts) => {
  expect(splitExplanationParts(explanation)).toEqual(parts);
});
