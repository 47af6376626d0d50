import { Pressable, View } from 'react-native';
import type { KitIcon } from '@/shell/kit/icon';
import type { PlayerChrome } from '@/shell/theme/playerChrome';

interface LineButtonProps {
  icon: KitIcon;
  label: string;
  isOn?: boolean;
  onPress: () => void;
  themeColors: PlayerChrome;
}

/** A small round button on a line of a film. It takes touches well beyond what is seen of it. */
export function LineButton({ icon: Icon, label, isOn, onPress, themeColors }: LineButtonProps) {
  const { primary, onPrimary, controlChipBg, controlChipBorder, iconOnControlsMuted } = themeColors;
  const look = isOn
    ? { backgroundColor: primary, borderColor: primary }
    : { backgroundColor: controlChipBg, borderColor: controlChipBorder };
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{ selected: isOn }}
      onPress={onPress}
      className="items-center justify-center active:opacity-70"
      style={styles.target}
    >
      <View className="rounded-full border p-[5px]" style={look}>
        <Icon size={15} color={isOn ? onPrimary : iconOnControlsMuted} strokeWidth={2} />
      </View>
    </Pressable>
  );
}

const styles = {
  target: {
    width: 44,
    height: 44,
    // Nobody sees it, but on a phone the gestures below would reach through a view without any colour.
    backgroundColor: 'rgba(0, 0, 0, 0.004)',
  },
} as const;
