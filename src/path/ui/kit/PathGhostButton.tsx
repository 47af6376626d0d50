/*
 * Draws an outlined button whose border and label share one theme colour, and leaves the press and
 * its springy shrinking to the shared button.
 */
import { StyleSheet } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { SpringButton } from '@/shell/kit/SpringButton';
import { usePathTheme } from '@/shell/theme/pathTheme';

interface PathGhostButtonProps {
  /**
   * Goes to the shared button as well as into the visible text. It is held to one line because the
   * face has a fixed height of 46, so a long label is cut short and does not wrap.
   */
  label: string;
  onPress: () => void;
  disabled?: boolean;
}

/** What the learner may do instead: an outline beside the primary button. */
export function PathGhostButton({ label, onPress, disabled = false }: PathGhostButtonProps) {
  const { nodeCurrent } = usePathTheme();
  return (
    <SpringButton
      label={label}
      onPress={onPress}
      disabled={disabled}
      scaleTo={0.98}
      faceStyle={[styles.face, { borderColor: nodeCurrent }, disabled && styles.disabled]}
    >
      <AppText numberOfLines={1} className="text-center text-[14px] font-bold" style={{ color: nodeCurrent }}>
        {label}
      </AppText>
    </SpringButton>
  );
}

const styles = StyleSheet.create({
  face: {
    height: 46,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 14,
    borderWidth: 1.5,
  },
  disabled: { opacity: 0.45 },
});
