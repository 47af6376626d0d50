import type { ReactNode } from 'react';
import type { TextStyle } from 'react-native';

const RIGHT_TO_LEFT_MARK = '\u200F';
const LEFT_TO_RIGHT_MARK = '\u200E';
const LATIN = 'A-Za-z\u00C0-\u024F';
const PERSIAN = '\u061B-\u064A\u0671-\u06D5\u0750-\u077F\u08A0-\u08FF';
// A mark in the text decides like a letter.
const FIRST_LETTER = new RegExp(`[${LATIN}${LEFT_TO_RIGHT_MARK}]|[${PERSIAN}]`);
const IS_LATIN = new RegExp(`[${LATIN}${LEFT_TO_RIGHT_MARK}]`);
const HAS_PARTS = /\S\s+\S/;

/**
 * Makes a text read in `direction`. Android ignores the style for that and lets the first letter of each line decide,
 * which puts the words of a Persian line that begins with an English one in the wrong order. Invisible marks decide first.
 */
export function withReadingMarks(
  children: ReactNode,
  text: string,
  direction: TextStyle['writingDirection'],
): ReactNode {
  if (typeof children === 'string') {
    const lines = children.split('\n');
    return lines.map((line) => markFor(line, direction) + line).join('\n');
  }
  const mark = markFor(text, direction);
  if (!mark) return children;
  return (
    <>
      {mark}
      {children}
    </>
  );
}

function markFor(line: string, direction: TextStyle['writingDirection']): string {
  const letter = FIRST_LETTER.exec(line)?.[0];
  if (direction === 'ltr') return letter && !IS_LATIN.test(letter) ? LEFT_TO_RIGHT_MARK : '';
  if (direction !== 'rtl') return '';
  // Without letters only the order of several parts depends on it: "۳ از", "۳ / ۵".
  return (letter ? IS_LATIN.test(letter) : HAS_PARTS.test(line)) ? RIGHT_TO_LEFT_MARK : '';
}
