import type { StyleProp, TextStyle } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { findPhrase } from '../model/highlight';

interface HighlightedEnglishTextProps {
  snippet: string;
  /** The words to mark; the line stays plain when it does not have them. */
  highlight: string;
  textStyle?: StyleProp<TextStyle>;
  /** Added to the marked words. */
  highlightStyle?: StyleProp<TextStyle>;
}

/** A film line with the words that carry the grammar point. */
export function HighlightedEnglishText({ snippet, highlight, textStyle, highlightStyle }: HighlightedEnglishTextProps) {
  const found = findPhrase(snippet, highlight);
  if (!found) return <AppText style={textStyle}>{snippet}</AppText>;
  return (
    <AppText className="font-extrabold" style={textStyle}>
      {snippet.slice(0, found.start)}
      <AppText className="font-extrabold" style={[textStyle, highlightStyle]}>
        {snippet.slice(found.start, found.end)}
      </AppText>
      {snippet.slice(found.end)}
    </AppText>
  );
}
