/*
 * Draws a row of equally wide chips, one per option, and reports the value of the one pressed. The
 * choice lives with the parent: a press only calls onChange, and the highlight moves once the new
 * value comes back as a prop.
 */
import { StyleSheet, View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { SpringButton } from '@/shell/kit/SpringButton';
import { usePathTheme } from '@/shell/theme/pathTheme';

/**
 * Value is inferred from the options, so onChange hands back the same union of strings and not a
 * plain string.
 */
interface PathSegmentedProps<Value extends string> {
  /**
   * Each value is also the React key, so no two options may share one.
   */
  options: readonly { value: Value; label: string }[];
  value: Value;
  onChange: (value: Value) => void;
}

/** A few filters side by side, one of which applies. */
export function PathSegmented<Value extends string>({ options, value, onChange }: PathSegmentedProps<Value>) {
  const { segmentTrack } = usePathTheme();
  return (
    <View style={[styles.tray, { backgroundColor: segmentTrack }]}>
      {options.map((option) => (
        <FilterChip
          key={option.value}
          label={option.label}
          isSelected={option.value === value}
          onPress={() => onChange(option.value)}
        />
      ))}
    </View>
  );
}

/**
 * A selected chip gets a filled face and the primary text colour. Pressing it again still calls
 * onPress, so onChange can receive the value already set.
 */
function FilterChip({ label, isSelected, onPress }: { label: string; isSelected: boolean; onPress: () => void }) {
  const { segmentOn, textPrimary, textSecondary } = usePathTheme();
  return (
    <SpringButton
      label={label}
      onPress={onPress}
      scaleTo={0.95}
      haptic="select"
      isOn={isSelected}
      style={styles.place}
      faceStyle={[styles.segment, isSelected && { backgroundColor: segmentOn }]}
    >
      <AppText className="text-[14px] font-bold" style={{ color: isSelected ? textPrimary : textSecondary }}>
        {label}
      </AppText>
    </SpringButton>
  );
}

/**
 * The flex on place shares the tray evenly, whatever the length of the labels.
 */
const styles = StyleSheet.create({
  tray: { flexDirection: 'row', gap: 4, padding: 4, borderRadius: 16 },
  place: { flex: 1 },
  segment: { height: 36, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
});
