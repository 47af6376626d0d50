/*
 * Renders `AppText` and checks what reaches the native text element: its class list, its flattened
 * style and its characters, invisible marks included. The interface language lives in the app
 * store and decides for texts without letters, so each test starts from Persian and switches to
 * English where it needs to. The browser's placement of text is called directly, because `AppText`
 * itself is tested here with the phone's.
 */
import { render, screen } from '@testing-library/react-native';
import { StyleSheet, type TextProps } from 'react-native';
import { faCenterText, faContentText } from '@/core/text/textStyles';
import * as marks from '@/platform/readingMarks';
import { DirectionView } from '../direction/DirectionView';
import { useAppStore } from '../preferences/appStore';
import { AppText } from './AppText';
import { placeText as placeInBrowser } from './textPlacement.web';

/**
 * `AppText` passes its style as an array with the placement last; flattening gives the values that
 * win.
 */
const shown = (text: string) => {
  const props: TextProps = screen.getByText(text).props;
  return { ...props, style: StyleSheet.flatten(props.style) };
};

// The store outlives a test: without this, an "en" set by one would reach the next, and "12 %"
// would lose its Persian font.
beforeEach(() => useAppStore.getState().setLanguage('fa'));

// The last weight wins, a font family given by the caller gives way to the script's, and
// "font-thin" becomes regular in Latin. The comparison is exact, so the order counts too: font,
// other classes, default colour.
it.each([
  ['Hello', undefined, 'font-inter-regular'],
  ['سلام', 'text-lg font-semibold', 'font-vazir-bold text-lg'],
  ['Hello سلام', 'font-bold font-medium', 'font-vazir-medium'],
  ['Hello', 'font-vazir-bold text-base', 'font-inter-regular text-base'],
  ['Hello', 'font-thin', 'font-inter-regular'],
  ['سلام', 'font-thin', 'font-vazir-thin'],
  ['12 %', 'font-bold', 'font-vazir-bold'],
])('%s with the classes "%s" is set in "%s"', (text, className, expected) => {
  render(<AppText className={className}>{text}</AppText>);
  expect(shown(text).className).toBe(`${expected} text-noka-text-primary`);
});

it('takes the script from nested texts as well, and from the interface where there is none', () => {
  useAppStore.getState().setLanguage('en');
  // The joined text holds "5" and "روز", so the outer element is Persian although the interface is
  // English.
  render(
    <AppText testID="outer">
      5 <AppText>روز</AppText>
    </AppText>,
  );
  expect(screen.getByTestId('outer').props.className).toContain('font-vazir-regular');
  render(<AppText>5</AppText>);
  expect(shown('5').className).toContain('font-inter-regular');
});

// A bracket that begins with a digit is a size, as in `text-[13px]`, and leaves the default colour
// in place; `text-[#0a1628]` replaces it.
it.each([
  ['text-white', 'font-inter-regular text-white'],
  ['text-[#0a1628]', 'font-inter-regular text-[#0a1628]'],
  ['text-[13px] text-center', 'font-inter-regular text-[13px] text-center text-noka-text-primary'],
  ['text-base/6', 'font-inter-regular text-base/6 text-noka-text-primary'],
  ['text-base/6 text-black/50', 'font-inter-regular text-base/6 text-black/50'],
])('the classes "%s" give "%s": a colour of the caller wins', (className, expected) => {
  render(<AppText className={className}>Hello</AppText>);
  expect(shown('Hello').className).toBe(expected);
});

it('takes the colour and the font-scale cap of the caller', () => {
  render(
    <AppText style={[{ color: 'red' }]} maxFontSizeMultiplier={1}>
      Hello
    </AppText>,
  );
  expect(shown('Hello')).toMatchObject({ className: 'font-inter-regular', maxFontSizeMultiplier: 1 });
});

it('keeps together what is read together, and the codes of levels Latin', () => {
  // A hyphen gets the joiner after a space or a left-to-right mark, but not after a letter, as in
  // "well-known". The plus in "۵ + ۳" stays bare because no digit follows it directly.
  for (const [text, drawn] of [
    ['+۲۰ امتیاز', '\u200E+۲۰ امتیاز'],
    ['۵ + ۳', '۵ + ۳'],
    ['verbs with -ed', 'verbs with -\u2060ed'],
    ['فعل‌ها \u200E-ed می‌گیرند', 'فعل‌ها \u200E-\u2060ed می‌گیرند'],
    ['well-known', 'well-known'],
  ] as const) {
    render(<AppText testID={text}>{text}</AppText>);
    expect(screen.getByTestId(text).props.children).toContain(drawn);
  }
  // The split gives "متوسط (", "B1" and ")". The middle piece keeps the weight but just the first
  // class, hence no colour class here.
  render(<AppText className="font-semibold">متوسط (B1)</AppText>);
  expect(screen.getByText('B1').props.className).toBe('font-inter-bold');
  render(<AppText keepsLatinDigits>کیفیت: 1080p، 0.4 ثانیه از 1:05</AppText>);
  for (const number of ['1080p', '0.4', '1:05']) {
    expect(screen.getByText(number).props.className).toBe('font-inter-regular');
  }
});

it.each([
  ['بعد از will، to نمی‌آید', 'بعد از will،‏ to نمی‌آید'],
  ['«am»، «is»، «are»', '«am»،‏ «is»،‏ «are»'],
  ['سلام، Nok، خوبی؟', 'سلام، Nok، خوبی؟'],
  ['+۱۰ XP', '‎+۱۰‏ XP'],
  ['+۲۵٪', '‎+۲۵٪'],
  ['ادامه · ۳۸٪', 'ادامه · ‎۳۸٪'],
  ['از 40٪ به 70٪ رسیدی', 'از ‎40٪ به ‎70٪ رسیدی'],
])('in the Persian %j, words and signs stand in the order in which they are read', (text, drawn) => {
  // A leading right-to-left mark is set aside, as this table is about the marks inside the line.
  render(<AppText testID="text">{text}</AppText>);
  expect(screen.getByTestId('text').props.children.replace(/^‏/, '')).toBe(drawn);
});

it('reads a Persian line from the right, also when it begins with a mark and is made of several pieces', () => {
  const { withReadingMarks }: typeof marks = jest.requireActual('../../platform/readingMarks');
  // Applies to one render only. The first mark comes from `withReadingMarks`, the second from the
  // percentage; "B1" splits the line into pieces.
  jest.spyOn(marks, 'withReadingMarks').mockImplementationOnce(withReadingMarks);
  render(<AppText testID="text">۳۸٪ از راه تا B1</AppText>);
  expect(screen.getByTestId('text')).toHaveTextContent('\u200F\u200E۳۸٪ از راه تا B1');
});

// "+25٪" has no letters and its percent sign is ignored when the script is looked for, so the
// interface's English decides.
it('changes no English text, whatever signs it has', () => {
  useAppStore.getState().setLanguage('en');
  for (const text of ['+10 XP', '+25٪', 'am, is', 'From 40% to 70%']) {
    render(
      <AppText testID={text} style={faCenterText}>
        {text}
      </AppText>,
    );
    expect(screen.getByTestId(text).props.children.replace(/^\u200F/, '')).toBe(text);
  }
});

it('reads a line in its own direction and font, whatever stands in it', () => {
  render(
    <AppText language="en" testID="line">
      He said سلام
    </AppText>,
  );
  expect(StyleSheet.flatten(screen.getByTestId('line').props.style).writingDirection).toBe('ltr');
  // Without letters, "25!" follows the `language` prop rather than the Persian interface.
  render(<AppText language="en">25!</AppText>);
  expect(shown('25!').className).toContain('font-inter-regular');
});

describe('where a text stands', () => {
  // A phone takes "left" for the start side of the layout and "right" for its end side.
  it.each([
    ['', undefined],
    ['text-start', 'auto'],
    ['text-end', 'right'],
    ['text-right', 'left'],
    ['text-center', 'center'],
  ])('in a layout from right to left, the classes "%s" align it to %s', (className, textAlign) => {
    render(
      <DirectionView rtl>
        <AppText className={className}>Hello</AppText>
        <AppText style={faContentText}>سلام</AppText>
      </DirectionView>,
    );
    expect(shown('Hello').style).toMatchObject({ writingDirection: 'ltr' });
    expect(shown('Hello').style.textAlign).toBe(textAlign);
    expect(shown('سلام').style.textAlign).toBe('right');
  });

  // Browser sides are physical: "right" stays right, while "end" is left in a right-to-left
  // layout. With no alignment the layout decides, though the text itself runs left to right.
  it.each([
    [undefined, true, 'right'],
    [undefined, false, 'left'],
    ['end', true, 'left'],
    ['right', true, 'right'],
  ] as const)('in a browser, %s in a layout with right to left %s is %s', (align, isLayoutRtl, side) => {
    expect(placeInBrowser({ writingDirection: 'ltr', align, isLayoutRtl }).style.textAlign).toBe(side);
  });
});
