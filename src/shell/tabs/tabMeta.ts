/*
 * Maps a route name to the icon and the label key of its tab, with a neutral entry for names that
 * are not listed.
 */
import type Ionicons from '@expo/vector-icons/Ionicons';
import type { LucideIcon } from 'lucide-react-native';
import LibraryIcon from 'lucide-react-native/icons/library';
import RouteIcon from 'lucide-react-native/icons/route';
import type { ComponentProps } from 'react';

type GlyphName = ComponentProps<typeof Ionicons>['name'];

/**
 * `iconKind` tells which icon fields exist, so check it before reading them.
 */
export type TabMeta = { labelKey: `navigation.${'home' | 'path' | 'learn' | 'library'}` | null } & (
  | { iconKind: 'glyph'; glyph: GlyphName; focusedGlyph: GlyphName }
  | { iconKind: 'stroke'; Icon: LucideIcon }
);

/**
 * The keys must equal the route names; `undefined` in the type makes a lookup handle a miss.
 */
const TAB_META: Record<string, TabMeta | undefined> = {
  index: { iconKind: 'glyph', glyph: 'home-outline', focusedGlyph: 'home', labelKey: 'navigation.home' },
  path: { iconKind: 'stroke', Icon: RouteIcon, labelKey: 'navigation.path' },
  learn: { iconKind: 'glyph', glyph: 'school-outline', focusedGlyph: 'school', labelKey: 'navigation.learn' },
  library: { iconKind: 'stroke', Icon: LibraryIcon, labelKey: 'navigation.library' },
};

/**
 * Without a label key the bar shows the route's title, or else its name.
 */
const UNKNOWN_TAB: TabMeta = { iconKind: 'glyph', glyph: 'ellipse', focusedGlyph: 'ellipse', labelKey: null };

export const tabMetaOf = (routeName: string): TabMeta => TAB_META[routeName] ?? UNKNOWN_TAB;
