import type { ViewStyle } from 'react-native';

const SHELL_BORDER = {
  dark: 'border border-white/10',
  light: 'border border-white shadow-sm shadow-black/10',
};

/** The look of a floating glass shell: the caller's own look and the shell's border. */
export const floatingGlassShellClassName = (isDark: boolean, baseClassName: string): string =>
  `${baseClassName} ${isDark ? SHELL_BORDER.dark : SHELL_BORDER.light}`;

/** The solid look of the shells where the platform cannot blur what lies behind them. */
export const floatingGlassAndroidStyle = (isDark: boolean): ViewStyle =>
  isDark
    ? {
        backgroundColor: 'rgba(17, 24, 39, 0.96)',
        elevation: 12,
        borderWidth: 1,
        borderColor: 'rgba(255, 255, 255, 0.05)',
      }
    : {
        backgroundColor: 'rgba(255, 255, 255, 0.92)',
        elevation: 10,
        borderWidth: 1,
        borderColor: 'rgba(255, 255, 255, 1)',
      };
