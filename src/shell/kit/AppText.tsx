import type { ReactNode, Ref } from 'react';
import { StyleSheet, Text, type TextProps } from 'react-native';
import { isPersianScript } from '@/core/text/script';
import { withReadingMarks } from '@/platform/readingMarks';
import { shrinkToFit } from '@/platform/shrinkToFit';
import { useTreeRtl } from '../direction/DirectionView';
import { isRtlLanguage } from '../direction/languageDirection';
import { useAppStore } from '../preferences/appStore';
import { resolveFontClassName } from './fontClasses';
import { placeText } from './textPlacement';
import type { TextPlacement } from './textPlacement';

/** How far letters follow the type size that the phone is set to. */
export const MAX_FONT_SCALE = 1.2;
/** For a word or phrase in large letters: a word that is too long for its line gets smaller, and is not torn. */
export const wordTitle = (title: string, linesOfPhrase?: number) => ({
  adjustsFontSizeToFit: true,
  numberOfLines: /\s/.test(title.trim()) ? linesOfPhrase : 1,
});

// A `text-` class that sets neither size, alignment nor wrapping sets the colour.
const COLOR_CLASS =
  /(^|\s)text-(?!(?:xs|sm|base|lg|\d?xl|left|right|center|justify|start|end|wrap|nowrap|balance|pretty|ellipsis|clip|\[\d[^\]]*\])(?:\/\S+)?(?:\s|$))/;
const ALIGNMENT_CLASS = /(?:^|\s)text-(left|right|center|justify|start|end)(?=\s|$)/g;

interface AppTextProps extends TextProps {
  ref?: Ref<Text>;
  /** Of the line that it is, or is part of, also where that holds words or signs of another. */
  language?: string;
  /** For clocks, counts and codes. The Persian font draws Latin digits as Persian ones. */
  keepsLatinDigits?: boolean;
}

/**
 * The app's text element: the script of the text picks the font family, the class list the weight. Space and place by
 * side (`ps-`, `me-`, `start-`) belong on a view around it: a browser takes them from the text's own direction.
 */
export function AppText({
  className,
  children,
  style,
  maxFontSizeMultiplier,
  language: around,
  keepsLatinDigits = false,
  ...rest
}: AppTextProps) {
  const interfaceLanguage = useAppStore((state) => state.language);
  const text = extractText(children);
  const language = languageOf(text, around ?? interfaceLanguage);
  const fontLanguage = keepsLatinDigits ? languageOf(text, 'en') : language;
  const fontClassName = resolveFontClassName(className, fontLanguage);
  const given = StyleSheet.flatten(style);
  const hasColor = given?.color !== undefined || COLOR_CLASS.test(className ?? '');
  const isTreeRtl = useTreeRtl();
  const writingDirection = given?.writingDirection ?? (isRtlLanguage(around ?? language) ? 'rtl' : 'ltr');
  const isPersianLine = language === 'fa' && writingDirection === 'rtl';
  const line = typeof children === 'string' ? inOnePiece(isPersianLine ? inReadingOrder(children) : children) : null;
  // Each text reads in its own direction, yet stands at the start side of the layout around it.
  const placement = placeText({
    writingDirection,
    align: given?.textAlign ?? alignmentOfClasses(className),
    isLayoutRtl: given?.direction ? given.direction === 'rtl' : isTreeRtl,
  });
  return (
    <Text
      {...placement.props}
      {...(rest.adjustsFontSizeToFit && shrinkToFit(rest.minimumFontScale))}
      {...rest}
      className={hasColor ? fontClassName : `${fontClassName} text-noka-text-primary`}
      style={[style, placement.style]}
      maxFontSizeMultiplier={maxFontSizeMultiplier ?? MAX_FONT_SCALE}
    >
      {withReadingMarks(
        line === null
          ? children
          : withLatinCodes(line, fontLanguage, fontClassName, keepsLatinDigits ? WITH_DIGITS : LEVEL_CODE),
        line ?? text,
        writingDirection,
      )}
    </Text>
  );
}

/** Keeps "-ed" from being torn apart at the end of a line, by an invisible mark. */
const inOnePiece = (text: string) => text.replace(HYPHEN_OF_ENDING, '$&\u2060');
const HYPHEN_OF_ENDING = /(?<![^\s("“«\u200E])-(?=[A-Za-z])/g;

/**
 * Invisible marks for a Persian line. The signs of a number stay at its sides ("+۲۵٪") whatever is before it; English
 * after a number or a Persian comma follows on its left ("+۱۰ XP", "will، to"), and changes places with nothing.
 */
const inReadingOrder = (text: string) =>
  text.replace(NUMBER_WITH_SIGNS, '\u200E$&').replace(BEFORE_MORE_ENGLISH, '$&\u200F');
const NUMBER_WITH_SIGNS = /(?<![^\s(«])(?:[+−-][۰-۹]|[\d۰-۹][\d۰-۹٬٫]*٪)/g;
// The comma comes first: to look for one after each letter would take long in a long English sentence.
const BEFORE_MORE_ENGLISH = /(?:\u200E[+−-][۰-۹٬٫]+|،(?<=[A-Za-z][^\u0620-\u06D3،]*،))(?=[^\u0620-\u06D3]*[A-Za-z])/g;

/** The Persian font has no Latin digits: it would make "A2" of a level an "A۲". */
function withLatinCodes(text: string, language: string, className: string, codes: RegExp): ReactNode {
  const pieces = language === 'fa' ? text.split(codes) : [];
  if (pieces.length < 2) return text;
  const latinFont = className.replace(/\bfont-vazir-(?:thin|light)\b/, 'font-inter-regular').replace('vazir', 'inter');
  return pieces.map((piece, place) =>
    place % 2 === 0 ? (
      piece
    ) : (
      <Text key={place} className={latinFont.split(' ')[0]}>
        {piece}
      </Text>
    ),
  );
}
const LEVEL_CODE = /(?<![A-Za-z])([ABC][12])(?![A-Za-z\d])/;
/** "2", "1080p", "4K", "0:12", "1.5". */
const WITH_DIGITS = /([A-Za-z]*\d(?:[.:]?[A-Za-z\d])*)/;

const alignmentOfClasses = (className = '') =>
  [...className.matchAll(ALIGNMENT_CLASS)].at(-1)?.[1] as TextPlacement['align'];

function languageOf(text: string, languageAround: string): string {
  // The percent sign stands in both languages. Its script's font would turn the digits before it into Persian ones.
  if (isPersianScript(text.replaceAll('٪', ''))) return 'fa';
  return /[A-Za-z]/.test(text) ? 'en' : languageAround;
}

function extractText(children: ReactNode): string {
  if (typeof children === 'string' || typeof children === 'number') return String(children);
  if (Array.isArray(children)) return children.map(extractText).join(' ');
  if (typeof children === 'object' && children !== null && 'props' in children) {
    return extractText((children.props as { children?: ReactNode }).children);
  }
  return '';
}
