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
      <AppText language="en" className={className} style={[style, { ...SHADOW, color, textShadowColor: shadowColor }]}>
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

/** A browser draws no shadow whose colour stands in another style. */
const SHADOW: TextStyle = { textShadowOffset: { width: 1, height: 1 }, textShadowRadius: 4 };

const styles = StyleSheet.create({
  savedIcon: { marginStart: 2 },
});
