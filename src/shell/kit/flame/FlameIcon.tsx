import { Image, StyleSheet, View, type ImageSourcePropType, type StyleProp, type ViewStyle } from 'react-native';
import { isFlameAnimated, StreakFlame, type FlameState } from './StreakFlame';

interface FlameIconProps {
  size?: number;
  state?: FlameState;
  /** Shows the state's pose without movement: a picture, since a figure takes a phone far more memory. */
  still?: boolean;
  style?: StyleProp<ViewStyle>;
}

const PICTURES: Record<FlameState, ImageSourcePropType> = {
  off: require('@assets/widget/fire/off.png'),
  lit: require('@assets/widget/fire/lit.png'),
  bright: require('@assets/widget/fire/bright.png'),
  frozen: require('@assets/widget/fire/frozen.png'),
};

/** The streak flame in the size of an icon: it takes `size` x `size` and lets its glow reach beyond. */
export function FlameIcon({ size = 18, state = 'lit', still = false, style }: FlameIconProps) {
  // The flame fills 60 % of its picture and 70 % of the animation's box.
  const picture = Math.round(size / 0.6);
  const box = Math.round(size / 0.7);
  const overhang = -(box - size) / 2;
  const raised = 0.07 * box;
  const inset = (box - picture) / 2;

  return (
    <View
      style={[styles.slot, { width: size, height: size }, style]}
      accessibilityElementsHidden
      aria-hidden
      importantForAccessibility="no-hide-descendants"
    >
      {isFlameAnimated() && !still ? (
        <StreakFlame
          size={box}
          state={state}
          style={{ marginHorizontal: overhang, marginTop: overhang - raised, marginBottom: overhang + raised }}
          placeholder={
            <PngFire size={picture} state={state} style={{ position: 'absolute', left: inset, top: inset + raised }} />
          }
        />
      ) : (
        <PngFire size={picture} state={state} style={{ margin: -(picture - size) / 2 }} />
      )}
    </View>
  );
}

function PngFire({ size, state, style }: { size: number; state: FlameState; style: ViewStyle }) {
  return (
    <View style={[{ width: size, height: size }, style]}>
      <Image source={PICTURES[state]} style={{ width: size, height: size }} fadeDuration={0} />
    </View>
  );
}

const styles = StyleSheet.create({ slot: { pointerEvents: 'none' } });
