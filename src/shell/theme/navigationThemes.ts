/*
 * Derives the navigator's light and dark themes, and a few screen colours looked up by theme name,
 * from the shared palette. What is not overridden here comes from the router's default themes.
 */
import { DarkTheme, DefaultTheme, type Theme } from 'expo-router';
import { nokaPalette } from './nokaPalette';

const { light, dark, shared } = nokaPalette;

const APP_SCREEN_BACKGROUND = { dark: dark.appBackground, light: light.appBackground };

/** None for a name that is no theme. */
export function appScreenBackground(theme: keyof typeof APP_SCREEN_BACKGROUND): string;
export function appScreenBackground(theme: string): string | undefined;
export function appScreenBackground(theme: string): string | undefined {
  // Searches the object's own entries instead of indexing it, so a name such as 'toString' gives
  // undefined and not an inherited member.
  return Object.entries(APP_SCREEN_BACKGROUND).find(([name]) => name === theme)?.[1];
}

/**
 * Any name but 'dark' gets the light canvas, unlike the background lookup, which gives undefined
 * for an unknown name.
 */
export const portraitPlayerCanvas = (theme: string): string =>
  theme === 'dark' ? dark.portraitPlayerCanvas : light.portraitPlayerCanvas;

export const portraitPlayerHeaderTitle = (theme: string): string =>
  theme === 'dark' ? 'rgba(232, 220, 196, 0.92)' : shared.primaryDim;

export const NokaLightTheme: Theme = {
  ...DefaultTheme,
  colors: {
    ...DefaultTheme.colors,
    primary: shared.primary,
    background: light.appBackground,
    card: '#FFFFFF',
    text: light.text,
    border: 'rgba(0, 0, 0, 0.08)',
    notification: shared.leitnerHard,
  },
};

export const NokaDarkTheme: Theme = {
  ...DarkTheme,
  colors: {
    ...DarkTheme.colors,
    primary: shared.primary,
    background: dark.appBackground,
    card: '#0C0C12',
    text: dark.text,
    border: shared.glassBorderDark,
    notification: shared.leitnerHard,
  },
};
