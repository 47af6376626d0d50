/*
 * Draws a tab's icon from either of two icon sets, chosen by `iconKind`, and lays a count or a dot
 * over its corner. Focus shows in the colour and also in the shape: another glyph, or a thicker
 * stroke.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { View } from 'react-native';
import { Colors } from '../theme/colors';
import type { TabMeta } from './tabMeta';
import { TabNotificationBadge } from './TabNotificationBadge';

/**
 * Equals the `size-5` box around the icon, from whose edges the badges are placed; change both
 * together.
 */
const ICON_SIZE = 20;

export interface TabIconsProps {
  meta: TabMeta;
  isFocused: boolean;
  isDark: boolean;
  badgeLabel?: string;
  showDot: boolean;
}

/** One tab's icon with its signal; a count wins over the dot. */
export function TabIcons({ meta, isFocused, isDark, badgeLabel, showDot }: TabIconsProps) {
  const { primary, text } = Colors.noka;
  // The theme matters only for an unfocused icon; the focused one has the primary colour in both.
  const color = isFocused ? primary.DEFAULT : isDark ? text.secondary.dark : text.secondary.light;
  return (
    <View className="size-5 items-center justify-center">
      {meta.iconKind === 'glyph' ? (
        <Ionicons name={isFocused ? meta.focusedGlyph : meta.glyph} size={ICON_SIZE} color={color} />
      ) : (
        <meta.Icon size={ICON_SIZE} color={color} strokeWidth={isFocused ? 2.25 : 2} />
      )}
      {badgeLabel ? <TabNotificationBadge label={badgeLabel} /> : showDot && <TabDotBadge />}
    </View>
  );
}

function TabDotBadge() {
  return (
    <View
      testID="dot-badge"
      className="pointer-events-none absolute -end-1 -top-0.5 size-2.5 rounded-full bg-red-500"
    />
  );
}
