/*
 * Draws a small glass pill with an icon and a label beside it; the caller picks the icon and its
 * colour, while the label takes the theme's main text colour.
 */
import { StyleSheet } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import type { KitIcon } from '@/shell/kit/icon';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { PathGlass } from './PathGlass';

/** What the path gives the learner, in a few words. It cannot be pressed. */
export function PathValueChip({ icon: Icon, color, label }: { icon: KitIcon; color: string; label: string }) {
  const { textPrimary } = usePathTheme();
  return (
    <PathGlass style={styles.chip}>
      <Icon size={16} color={color} />
      <AppText className="text-[13px] font-bold" style={{ color: textPrimary }}>
        {label}
      </AppText>
    </PathGlass>
  );
}

/**
 * The radius is half the height, 18 of 36, which makes the ends half circles.
 */
const styles = StyleSheet.create({
  chip: { height: 36, flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 13, borderRadius: 18 },
});
