import type { TextStyle, ViewStyle } from 'react-native';
import { isPersianScript } from './script';

// `direction` stands before `writingDirection`: a browser has one property for both, and the later one counts.

/** Interface labels: the direction only. */
export const faUiText: TextStyle = { writingDirection: 'rtl' };
export const enUiText: TextStyle = { writingDirection: 'ltr' };

/** Paragraphs of learning content. Their box runs left to right, so that "right" is the right edge. */
export const faContentText: TextStyle = { direction: 'ltr', writingDirection: 'rtl', textAlign: 'right' };
export const enContentText: TextStyle = { direction: 'ltr', writingDirection: 'ltr', textAlign: 'left' };

export const faCenterText: TextStyle = { writingDirection: 'rtl', textAlign: 'center' };
export const ltrCenterText: TextStyle = { writingDirection: 'ltr', textAlign: 'center' };

export const scriptUiTextStyle = (text: string | null | undefined) => (isPersianScript(text) ? faUiText : enUiText);
export const scriptContentTextStyle = (text: string | null | undefined) =>
  isPersianScript(text) ? faContentText : enContentText;
export const scriptCenterTextStyle = (text: string | null | undefined) =>
  isPersianScript(text) ? faCenterText : ltrCenterText;

/** A Persian block across the whole width, and the view that holds it. */
export const rtlPersianTextStyle = (overrides?: TextStyle | null): TextStyle => ({
  alignSelf: 'stretch',
  width: '100%',
  ...faContentText,
  ...overrides,
});
export const rtlPersianHostStyle: ViewStyle = { alignSelf: 'stretch', width: '100%', direction: 'ltr' };

/** The description to show, with its style: that of the preferred language if there is one, else the other. */
export function pickGrammarDescription(
  preferPersian: boolean,
  persianText: string | null | undefined,
  englishText: string | null | undefined,
): { text: string; style: TextStyle } | undefined {
  const persian = { text: persianText?.trim() ?? '', style: faContentText };
  const english = { text: englishText?.trim() ?? '', style: enContentText };
  return (preferPersian ? [persian, english] : [english, persian]).find(({ text }) => text !== '');
}
