/*
 * Checks which invisible mark, if any, goes before a text, or before each line of it, so that it
 * reads in the wanted direction.
 */
import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { withReadingMarks } from './readingMarks';

const RTL = '\u200F';
const LTR = '\u200E';

// A line that already begins with a letter of the wanted direction stays as it is. So does "۱۲",
// which has no letter and only one part, while the parts of "۳ / ۵" need a mark.
it.each([
  ['سلام Nok', 'rtl', 'سلام Nok'],
  ['Nok یعنی نوک', 'rtl', `${RTL}Nok یعنی نوک`],
  ['«Nok»، سلام', 'rtl', `${RTL}«Nok»، سلام`],
  ['معنی\nlook after: مراقبت\nنکته', 'rtl', `معنی\n${RTL}look after: مراقبت\nنکته`],
  ['۱۲', 'rtl', '۱۲'],
  ['۳ / ۵', 'rtl', `${RTL}۳ / ۵`],
  ['سلام means hello', 'ltr', `${LTR}سلام means hello`],
  ['Hello سلام', 'ltr', 'Hello سلام'],
  ['3 / 5', 'ltr', '3 / 5'],
  ['Nok یعنی نوک', 'auto', 'Nok یعنی نوک'],
] as const)('%j read %s is %j', (text, direction, expected) => {
  expect(withReadingMarks(text, text, direction)).toBe(expected);
});

// Pieces are not split into lines: one mark, chosen from the plain text in the second argument,
// goes before them all.
it('marks a text that is made of several pieces', () => {
  const pieces = [<Text key="name">Nok</Text>, ' یعنی نوک'];
  render(<Text testID="text">{withReadingMarks(pieces, 'Nok یعنی نوک', 'rtl')}</Text>);
  expect(screen.getByTestId('text')).toHaveTextContent(`${RTL}Nok یعنی نوک`);
});
