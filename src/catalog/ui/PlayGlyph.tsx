import Ionicons from '@expo/vector-icons/Ionicons';
import type { KitIcon } from '@/shell/kit/icon';

/** The solid triangle on everything that plays. It points right in every language, as on any player. */
export const PlayGlyph: KitIcon = ({ size, color }) => <Ionicons aria-hidden name="play" size={size} color={color} />;
