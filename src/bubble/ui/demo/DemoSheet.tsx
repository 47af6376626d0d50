/*
 * Shows a tapped word with its meaning, its line and a button for saving it, on a panel at the
 * phone's lower edge. The panel stays mounted, and the demo's sheetOffset moves it in and out of
 * sight. The button reports its place in the phone's coordinates, which lets the scripted finger
 * find it. Whether the word is saved decides the button's icon, colour and text, while onAdd alone
 * decides whether it can be pressed.
 */
import Check from 'lucide-react-native/icons/check';
import Plus from 'lucide-react-native/icons/plus';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { isPersianScript } from '@/core/text/script';
import { AppText } from '@/shell/kit/AppText';
import { DEMO_COLORS } from './DemoPhone';
import { demoSizes, type Demo, type Place } from './useDemo';

interface DemoSheetProps {
  demo: Demo;
  width: number;
  /** As it stands in the line. */
  word: string | undefined;
  /**
   * Aligned to the right when it is in Persian script, and cut after two lines.
   */
  meaning: string;
  line: string;
  isSaved: boolean;
  /** None while there is nothing to add. */
  onAdd: (() => void) | null;
  /**
   * Gets the place as it is with the sheet raised: layout ignores the slide, and y has sheetTop
   * added. At a width of 320, a button at y 140 in the sheet is reported at 297.52.
   */
  onAddPlaced: (place: Place) => void;
}

const plain = (word: string) => word.replace(/[^A-Za-z']/g, '').toLowerCase();

/** What the bubble tells of a word. It slides up from the phone's lower edge. */
export function DemoSheet({ demo, width, word, meaning, line, isSaved, onAdd, onAddPlaced }: DemoSheetProps) {
  const { t } = useTranslation();
  const { height, sheet, sheetTop } = demoSizes(width);
  const { sheetOffset } = demo;
  // The offset is 1 when the sheet is down and 0 when it is up. At a width of 320 the sheet is
  // about 200 high and moves down by 214.8, which puts it wholly below the phone's clipped edge.
  const slide = useAnimatedStyle(() => ({ transform: [{ translateY: sheetOffset.get() * height * 0.6 }] }));
  const Icon = isSaved ? Check : Plus;
  const color = isSaved ? DEMO_COLORS.green : DEMO_COLORS.navy;
  return (
    <Animated.View style={[styles.sheet, { height: sheet }, slide]}>
      <View style={styles.handle} />
      <AppText maxFontSizeMultiplier={1} className="text-[22px] font-bold" style={styles.word}>
        {word ? plain(word) : ''}
      </AppText>
      <AppText
        maxFontSizeMultiplier={1}
        numberOfLines={2}
        className={`text-base ${isPersianScript(meaning) ? 'text-right' : ''}`}
        style={styles.meaning}
      >
        {meaning}
      </AppText>
      <AppText maxFontSizeMultiplier={1} numberOfLines={1} className="text-xs font-italic" style={styles.line}>
        {line}
      </AppText>
      <Pressable
        accessibilityRole="button"
        disabled={!onAdd}
        onPress={onAdd}
        onLayout={({ nativeEvent: { layout } }) => onAddPlaced({ ...layout, y: layout.y + sheetTop })}
        style={[styles.add, isSaved && styles.added]}
      >
        <Icon size={18} strokeWidth={2.5} color={color} />
        <AppText maxFontSizeMultiplier={1} className="text-sm font-bold" style={{ color }}>
          {t(isSaved ? 'bubble.demoSaved' : 'bubble.demoAdd')}
        </AppText>
      </Pressable>
    </Animated.View>
  );
}

/**
 * The button is pinned to the sheet's bottom, so a meaning of one line or two leaves it, and the
 * place it reported, where it was.
 */
const styles = StyleSheet.create({
  sheet: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    paddingHorizontal: 16,
    borderTopLeftRadius: 18,
    borderTopRightRadius: 18,
    backgroundColor: '#14233B',
  },
  handle: {
    alignSelf: 'center',
    width: 32,
    height: 4,
    marginTop: 8,
    marginBottom: 6,
    borderRadius: 2,
    backgroundColor: 'rgba(255, 255, 255, 0.22)',
  },
  word: { color: '#FFFFFF' },
  meaning: { color: DEMO_COLORS.champagne, marginTop: 2 },
  line: { color: 'rgba(255, 255, 255, 0.5)', marginTop: 6 },
  add: {
    position: 'absolute',
    left: 16,
    right: 16,
    bottom: 14,
    height: 42,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderRadius: 12,
    backgroundColor: DEMO_COLORS.gold,
  },
  added: { backgroundColor: 'rgba(46, 213, 115, 0.14)' },
});
