/*
 * Holds a dark and a light palette with the same keys and picks one by the theme name in the app
 * store. The hook subscribes a component to that name, so a change of theme renders it again with
 * the other palette. Style sheets are built from the palette by a caller's factory and kept
 * between renders.
 */
import { useMemo } from 'react';
import { useAppStore } from '../preferences/appStore';

/**
 * Spread last into both palettes, so a key added here overrides the same key written in either of
 * them.
 */
const common = {
  gold: '#c9a962',
  goldDim: '#b7954e',
  goldGradient: ['#d4a84b', '#c9a962', '#b7954e'],
  success: '#2ED573',
  danger: '#FF4757',
  highlight: '#c9a962',
  onGold: '#0a1628',
  onGoldMuted: 'rgba(10,22,40,0.65)',
  playIconOverlay: 'rgba(0,0,0,0.2)',
  ctaShadow: {
    shadowColor: 'rgba(201,149,42,0.35)',
    shadowOffset: {
      width: 0,
      height: 6,
    },
    shadowOpacity: 1,
    shadowRadius: 18,
    elevation: 10,
  },
};

export const grammarItemThemeDark = {
  background: '#0a1628',
  surface: '#142a4d',
  surfaceElevated: '#1a345d',
  border: 'rgba(255,255,255,0.1)',
  borderMuted: 'rgba(255,255,255,0.06)',
  goldBorder: 'rgba(212,175,106,0.22)',
  goldBorderStrong: 'rgba(212,175,106,0.25)',
  goldTint: 'rgba(201,169,98,0.08)',
  goldTintBorder: 'rgba(201,169,98,0.35)',
  goldGlow: 'rgba(201,169,98,0.22)',
  trackMuted: 'rgba(255,255,255,0.08)',
  trackFaint: 'rgba(255,255,255,0.06)',
  textPrimary: '#FFFFFF',
  textSecondary: '#b9c4d6',
  textMuted: '#9fb0c8',
  successGlass: 'rgba(46,213,115,0.16)',
  dangerGlass: 'rgba(255,71,87,0.16)',
  secondarySurface: 'rgba(255,255,255,0.04)',
  progressDotInactive: 'rgba(255,255,255,0.12)',
  stageColors: {
    new: 'rgba(212,175,106,0.35)',
    learning: 'rgba(212,175,106,0.55)',
    review: 'rgba(212,175,106,0.75)',
    mastered: '#c9a962',
  },
  ...common,
};

/**
 * Taken from the dark palette, so a key added there has to be added to the light one before the
 * code compiles.
 */
export type GrammarItemTheme = typeof grammarItemThemeDark;

export const grammarItemThemeLight: GrammarItemTheme = {
  background: '#F7F5F0',
  surface: '#FFFFFF',
  surfaceElevated: '#F1ECE1',
  border: 'rgba(10, 22, 40, 0.1)',
  borderMuted: 'rgba(10, 22, 40, 0.08)',
  goldBorder: 'rgba(201, 169, 98, 0.35)',
  goldBorderStrong: 'rgba(201, 169, 98, 0.45)',
  goldTint: 'rgba(201, 169, 98, 0.12)',
  goldTintBorder: 'rgba(201, 169, 98, 0.4)',
  goldGlow: 'rgba(201, 169, 98, 0.18)',
  trackMuted: 'rgba(10, 22, 40, 0.08)',
  trackFaint: 'rgba(10, 22, 40, 0.06)',
  textPrimary: '#0a1628',
  textSecondary: '#4a5870',
  textMuted: 'rgba(74, 88, 112, 0.72)',
  successGlass: 'rgba(46,213,115,0.12)',
  dangerGlass: 'rgba(255,71,87,0.12)',
  secondarySurface: 'rgba(10, 22, 40, 0.04)',
  progressDotInactive: 'rgba(10, 22, 40, 0.12)',
  stageColors: {
    new: 'rgba(201, 169, 98, 0.28)',
    learning: 'rgba(201, 169, 98, 0.45)',
    review: 'rgba(201, 169, 98, 0.65)',
    mastered: '#c9a962',
  },
  ...common,
};

/**
 * Fixed to the dark palette: code that reads this constant does not follow the theme.
 */
export const grammarItemTheme = grammarItemThemeDark;

/**
 * Any name other than 'dark' gives the light palette.
 */
export const getGrammarItemTheme = (theme: string): GrammarItemTheme =>
  theme === 'dark' ? grammarItemThemeDark : grammarItemThemeLight;

export const useGrammarItemTheme = (): GrammarItemTheme => getGrammarItemTheme(useAppStore((state) => state.theme));

/** The style sheet that `factory` builds from the current theme; the same one until the factory or the theme changes. */
export function useThemedGrammarStyles<T>(factory: (theme: GrammarItemTheme) => T): T {
  const theme = useGrammarItemTheme();
  // Both palettes are module constants, so the memo holds between renders. The factory must be a
  // stable reference too: one written inline in a component is new at each render and would
  // rebuild the styles every time.
  return useMemo(() => factory(theme), [factory, theme]);
}
