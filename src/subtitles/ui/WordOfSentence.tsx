/*
 * Draws a word and the punctuation on either side of it as separate texts in one Pressable. A tap
 * on a comma therefore counts as a tap on its word, while only the word is underlined and serves
 * as the label for a screen reader.
 */
import { Pressable, type PressableProps, type StyleProp, type TextStyle } from 'react-native';
import { enContentText } from '@/core/text/textStyles';
import { AppText } from '@/shell/kit/AppText';
import type { SentenceWord } from '../model/sentenceWords';

interface WordOfSentenceProps extends Pick<PressableProps, 'onPress' | 'onLayout' | 'hitSlop'> {
  piece: SentenceWord;
  wordStyle?: StyleProp<TextStyle>;
  punctuationStyle?: StyleProp<TextStyle>;
}

/** An underlined word to press, in one piece with the punctuation around it. */
export function WordOfSentence({ piece, wordStyle, punctuationStyle, ...touch }: WordOfSentenceProps) {
  // Either side may be empty, and then no text is drawn for it.
  const { before, word, after } = piece;
  // The caller's style comes last, so it wins over enContentText where both set the same property.
  const between = [enContentText, punctuationStyle];
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={word}
      className="flex-row active:opacity-60"
      style={{ direction: 'ltr' }}
      {...touch}
    >
      {before !== '' && (
        <AppText language="en" className="text-lg" style={between}>
          {before}
        </AppText>
      )}
      <AppText language="en" className="text-lg underline" style={[enContentText, wordStyle]}>
        {word}
      </AppText>
      {after !== '' && (
        <AppText language="en" className="text-lg" style={between}>
          {after}
        </AppText>
      )}
    </Pressable>
  );
}
