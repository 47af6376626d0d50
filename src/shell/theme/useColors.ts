/*
 * Flattens the colour tokens into one small object for each theme and hands out the one for the
 * place where the component is drawn. Both are built once at load, so the result is a stable
 * reference.
 */
import { Colors } from './colors';
import { useIsDark } from './useIsDark';

const { noka } = Colors;

const colorsOf = (theme: 'dark' | 'light') => ({
  text: noka.text.primary[theme],
  textSecondary: noka.text.secondary[theme],
  primary: noka.primary.DEFAULT,
  goldText: noka.text.gold[theme],
  onPrimary: noka.text.onPrimary,
  background: noka.background[theme],
  outline: noka.surface.outlineVariant[theme],
  danger: noka.danger.DEFAULT,
  success: noka.status.success,
  warning: noka.status.warning,
});

const THEMES = { dark: colorsOf('dark'), light: colorsOf('light') };

/** The theme's colours for what takes no style class: icons, spinners, gradients. */
export const useColors = () => THEMES[useIsDark() ? 'dark' : 'light'];
