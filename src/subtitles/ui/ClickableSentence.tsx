import { View, type StyleProp, type TextStyle } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { sentenceWords, splitIntoWords, stripWordEdges } from '../model/sentenceWords';
import { WordOfSentence } from './WordOfSentence';

interface ClickableSentenceProps {
  sentence: string;
  /** Gets the word without what clings to it. */
  onWordPress: (word: string) => void;
  wordStyle?: StyleProp<TextStyle>;
  punctuationStyle?: StyleProp<TextStyle>;
  /** One style for each word, in the order of `sentenceWords`. */
  wordStyles?: readonly StyleProp<TextStyle>[];
}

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
          {!sentenceWords(line).length && <AppText style={punctuationStyle}>{line}</AppText>}
          {splitIntoWords(line).map((piece, place) => (
            <WordOfSentence
              key={place}
              piece={piece}
              onPress={() => onWordPress(stripWordEdges(piece.word))}
              wordStyle={[wordStyle, wordStyles[wordNumber++]]}
              punctuationStyle={punctuationStyle}
            />
          ))}
        </View>
      ))}
    </View>
  );
}
