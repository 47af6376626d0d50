import { Switch } from 'react-native';
import { useColors } from '@/shell/theme/useColors';

/** Only browsers know it, and would make the thumb green. */
const IN_BROWSERS = { activeThumbColor: '#ffffff' };

interface ToggleProps {
  /** What it switches, for screen readers. */
  label: string;
  value: boolean;
  onChange: (value: boolean) => void;
  disabled?: boolean;
}

/** The app's switch. */
export function Toggle({ label, value, onChange, disabled = false }: ToggleProps) {
  const { primary, textSecondary } = useColors();
  return (
    <Switch
      {...IN_BROWSERS}
      accessibilityLabel={label}
      value={value}
      onValueChange={onChange}
      disabled={disabled}
      trackColor={{ true: primary, false: `${textSecondary}66` }}
      thumbColor="#ffffff"
    />
  );
}
