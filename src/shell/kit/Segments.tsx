/*
 * Draws options of equal width as a radio group and leaves the choice to the caller. A press only
 * reports the option's value; the highlight moves when the caller passes that value back in.
 */
import { Pressable, View } from 'react-native';
import { useColors } from '../theme/useColors';
import { AppText } from './AppText';
import type { KitIcon } from './icon';

interface SegmentsProps<Value extends string> {
  /**
   * Each `value` is also the React key, so no two options may share one.
   */
  options: readonly { value: Value; label: string; icon?: KitIcon }[];
  value: Value;
  /**
   * Also called for a press on the option that is already chosen, so the caller must cope with a
   * repeated value.
   */
  onChange: (value: Value) => void;
}

/** Two or three views or settings side by side, one of which is chosen. */
export function Segments<Value extends string>({ options, value, onChange }: SegmentsProps<Value>) {
  const { textSecondary } = useColors();
  return (
    <View
      accessibilityRole="radiogroup"
      className="flex-row rounded-2xl border border-noka-surface-outlineVariant/50 bg-noka-surface-containerHigh p-1 dark:bg-noka-surface-containerLow"
    >
      {options.map(({ value: own, label, icon: Icon }) => {
        // When no option equals `value`, none is highlighted.
        const isChosen = own === value;
        return (
          <Pressable
            key={own}
            accessibilityRole="radio"
            aria-checked={isChosen}
            onPress={() => onChange(own)}
            className={`min-h-11 flex-1 flex-row items-center justify-center gap-2 rounded-xl px-2 active:opacity-80 ${
              isChosen ? 'bg-noka-primary' : ''
            }`}
          >
            {Icon && <Icon size={16} color={isChosen ? '#0a1628' : textSecondary} />}
            <AppText
              className={`shrink text-center text-sm font-semibold ${isChosen ? 'text-[#0a1628]' : 'text-noka-text-secondary'}`}
            >
              {label}
            </AppText>
          </Pressable>
        );
      })}
    </View>
  );
}
