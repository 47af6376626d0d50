import BookmarkCheck from 'lucide-react-native/icons/bookmark-check';
import { StyleSheet, View, type TextStyle } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import type { SubtitleTokenPresentation } from './tokenPresentation';

interface SubtitleWordProps {
  text: string;
  presentation: SubtitleTokenPresentation;
  className: string;
  style?: TextStyle;
  shadowColor: string;
  showsSaved?: boolean;
}

/** A word in the colour of its phrase, or of what the learner saved, which also carries an icon. */
export function SubtitleWord({
  text,
  presentation,
  className,
  style,
  shadowColor,
  showsSaved = true,
}: SubtitleWordProps) {
  const isSaved = showsSaved && presentation.showAddedHighlight;
  const color = isSaved ? presentation.addedHighlightColor : presentation.tokenTextColor;
  return (
    <>
      <AppText
        language="en"
        className={className}
        style={[style, styles.text, { color, textShadowColor: shadowColor }]}
      >
        {text}
      </AppText>
      {isSaved && presentation.showAddedIcon && (
        <View style={styles.savedIcon}>
          <BookmarkCheck size={12} color={presentation.addedIconColor} />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  text: { textShadowOffset: { width: 1, height: 1 }, textShadowRadius: 4 },
  savedIcon: { marginStart: 2 },
});
