import { Pressable, type PressableProps, type StyleProp, type TextStyle } from 'react-native';
import { enContentText } from '@/core/text/textStyles';
import { AppText } from '@/shell/kit/AppText';
import { APP_FONT_LATIN } from '@/shell/theme/appFonts';
import type { SentenceWord } from '../model/sentenceWords';

/** Else the interface's own font draws what stands between the words. */
const LATIN = { fontFamily: APP_FONT_LATIN };

interface WordOfSentenceProps extends Pick<PressableProps, 'onPress' | 'onLayout' | 'hitSlop'> {
  piece: SentenceWord;
  wordStyle?: StyleProp<TextStyle>;
  punctuationStyle?: StyleProp<TextStyle>;
}

/** An underlined word to press, in one piece with the punctuation around it. */
export function WordOfSentence({ piece, wordStyle, punctuationStyle, ...touch }: WordOfSentenceProps) {
  const { before, word, after } = piece;
  const between = [enContentText, LATIN, punctuationStyle];
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={word}
      className="flex-row active:opacity-60"
      style={{ direction: 'ltr' }}
      {...touch}
    >
      {before !== '' && (
        <AppText className="text-lg" style={between}>
          {before}
        </AppText>
      )}
      <AppText className="text-lg underline" style={[enContentText, wordStyle]}>
        {word}
      </AppText>
      {after !== '' && (
        <AppText className="text-lg" style={between}>
          {after}
        </AppText>
      )}
    </Pressable>
  );
}
