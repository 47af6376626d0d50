/*
 * Draws a settings row that is one large press target, with a label and a track whose thumb slides
 * and changes colour. It keeps no on/off state of its own: a press only calls onToggle, and the
 * thumb moves once the parent passes a different isOn.
 */
import { Pressable, View } from 'react-native';
import Animated, { interpolateColor, useAnimatedStyle, useDerivedValue, withTiming } from 'react-native-reanimated';
import { useTreeRtl } from '@/shell/direction/DirectionView';
import { AppText } from '@/shell/kit/AppText';
import type { PlayerChrome } from '@/shell/theme/playerChrome';

/**
 * The track's width less its padding and the thumb: 46 - 2 * 3 - 22 = 18. Change it together with
 * those sizes, or the thumb stops short or runs over the edge.
 */
const THUMB_WAY = 18;

interface SettingsSwitchProps {
  label: string;
  isOn: boolean;
  onToggle: () => void;
  themeColors: PlayerChrome;
}

/** A setting that is on or off. It stands where the setting does, also when a press did not change it. */
export function SettingsSwitch({ label, isOn, onToggle, themeColors }: SettingsSwitchProps) {
  const { switchTrackOff, switchTrackOn, switchThumbInactive, primary, glassBorder, textPrimary } = themeColors;
  // translateX does not mirror with the layout, so the way is negated in a right-to-left tree.
  const direction = useTreeRtl() ? -1 : 1;
  // Both animated styles read this one value between 0 and 1, which keeps colour and place in
  // step.
  const position = useDerivedValue(() => withTiming(isOn ? 1 : 0, { duration: 160 }), [isOn]);
  const track = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(position.value, [0, 1], [switchTrackOff, switchTrackOn]),
  }));
  const thumb = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(position.value, [0, 1], [switchThumbInactive, primary]),
    transform: [{ translateX: position.value * THUMB_WAY * direction }],
  }));
  return (
    <Pressable
      accessibilityRole="switch"
      accessibilityLabel={label}
      aria-checked={isOn}
      onPress={onToggle}
      className="min-h-13 flex-row items-center gap-3 rounded-xl border px-4 py-2 active:opacity-80"
      style={{ borderColor: glassBorder }}
    >
      <View className="flex-1">
        <AppText className="text-sm" style={{ color: textPrimary }}>
          {label}
        </AppText>
      </View>
      <Animated.View style={track} className="h-7 w-[46px] justify-center rounded-full px-[3px]">
        <Animated.View style={thumb} className="size-[22px] rounded-full" />
      </Animated.View>
    </Pressable>
  );
}
