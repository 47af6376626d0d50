import { Pressable, View, type StyleProp, type TextStyle } from 'react-native';
import { enContentText } from '@/core/text/textStyles';
import { AppText } from '@/shell/kit/AppText';
import { APP_FONT_LATIN } from '@/shell/theme/appFonts';
import { isWordToken, stripWordEdges, tokenizeSentenceLine } from '../model/sentenceWords';

interface ClickableSentenceProps {
  sentence: string;
  /** Gets the word without what clings to it. */
  onWordPress: (word: string) => void;
  wordStyle?: StyleProp<TextStyle>;
  punctuationStyle?: StyleProp<TextStyle>;
  /** One style for each word, in the order of `sentenceWords`. */
  wordStyles?: readonly StyleProp<TextStyle>[];
}

/** Else the interface's own font draws what stands between the words. */
const LATIN = { fontFamily: APP_FONT_LATIN };

/** An English text whose words can be pressed. It runs from left to right in every interface. */
export function ClickableSentence({
  sentence,
  onWordPress,
  wordStyle = { color: 'rgba(255, 255, 255, 0.95)' },
  punctuationStyle = { color: 'rgba(255, 255, 255, 0.6)' },
  wordStyles = [],
}: ClickableSentenceProps) {
  if (!sentence.trim()) return null;
  let wordNumber = 0;
  return (
    <View>
      {sentence.split('\n').map((line, row) => (
        <View key={row} className="flex-row flex-wrap" style={{ direction: 'ltr' }}>
          {tokenizeSentenceLine(line).map((piece, place) =>
            isWordToken(piece) ? (
              <Pressable
                key={place}
                accessibilityRole="button"
                onPress={() => onWordPress(stripWordEdges(piece))}
                className="active:opacity-60"
              >
                <AppText className="text-lg underline" style={[enContentText, wordStyle, wordStyles[wordNumber++]]}>
                  {piece}
                </AppText>
              </Pressable>
            ) : (
              <AppText key={place} className="text-lg" style={[enContentText, LATIN, punctuationStyle]}>
                {piece}
              </AppText>
            ),
          )}
        </View>
      ))}
    </View>
  );
}
