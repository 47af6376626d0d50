/*
 * Draws a titled, bulleted card and a section heading, both coloured from the path theme. They
 * keep no state and show the strings they are given as they are, without translation.
 */
import { StyleSheet, View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { usePathTheme } from '@/shell/theme/pathTheme';

/** A list of what to look at. */
export function CheckCard({ title, items }: { title: string; items: readonly string[] }) {
  // An item's text is also its React key, so the items of one card must differ. An empty list
  // leaves the title alone.
  const { glassBorder, glassFill, gold, textPrimary, textSecondary } = usePathTheme();
  return (
    <View style={[styles.card, { borderColor: glassBorder, backgroundColor: glassFill }]}>
      <AppText className="text-[14px] font-bold" style={{ color: textPrimary }}>
        {title}
      </AppText>
      {items.map((item) => (
        <View key={item} style={styles.item}>
          <AppText style={{ color: gold }}>•</AppText>
          <View style={styles.text}>
            <AppText className="text-[13px] leading-5" style={{ color: textSecondary }}>
              {item}
            </AppText>
          </View>
        </View>
      ))}
    </View>
  );
}

export function Heading({ text }: { text: string }) {
  const { textPrimary } = usePathTheme();
  return (
    <AppText accessibilityRole="header" className="pt-3 text-[17px] font-extrabold" style={{ color: textPrimary }}>
      {text}
    </AppText>
  );
}

/**
 * The text box takes the rest of the row, so wrapped lines stay beside the bullet and do not run
 * under it.
 */
const styles = StyleSheet.create({
  card: { gap: 6, padding: 14, borderWidth: 1, borderRadius: 18 },
  item: { flexDirection: 'row', gap: 8 },
  text: { flex: 1 },
});
