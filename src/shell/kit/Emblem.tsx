/*
 * Draws a decorative icon on a round tinted background, hidden from screen readers. The tone picks
 * both colours from one table: the disc's as a class, the icon's as a key into the current theme
 * colours.
 */
import { View } from 'react-native';
import { useColors } from '../theme/useColors';
import type { KitIcon } from './icon';

const TONES = {
  neutral: { fill: 'bg-noka-text-secondary/10', color: 'textSecondary' },
  primary: { fill: 'bg-noka-primary/15', color: 'primary' },
  success: { fill: 'bg-noka-status-successGlass', color: 'success' },
  danger: { fill: 'bg-noka-danger-glass', color: 'danger' },
} as const;

interface EmblemProps {
  icon: KitIcon;
  tone?: keyof typeof TONES;
}

/** A large icon on a tinted disc, above the words of a notice or a dialog. */
export function Emblem({ icon: Icon, tone = 'primary' }: EmblemProps) {
  const colors = useColors();
  // `color` is still a key here, such as "textSecondary"; `colors` turns it into the value for the
  // icon.
  const { fill, color } = TONES[tone];
  return (
    <View aria-hidden className={`size-16 items-center justify-center rounded-full ${fill}`}>
      <Icon size={28} strokeWidth={1.5} color={colors[color]} />
    </View>
  );
}
