import Play from 'lucide-react-native/icons/play';
import type { KitIcon } from '@/shell/kit/icon';

/** The solid triangle on everything that plays. It points right in every language, as on any player. */
export const PlayGlyph: KitIcon = ({ size, color }) => <Play aria-hidden size={size} color={color} fill={color} />;
