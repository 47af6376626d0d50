/*
 * Chooses the font by interface language: Vazir for `fa`, Inter for all others, as a single family
 * name or as the navigator's set of weights.
 */
import { useAppStore } from '../preferences/appStore';

export const APP_FONT_LATIN = 'Inter_400Regular';
export const APP_FONT_PERSIAN = 'Vazir_400Regular';

/** The font of an interface language, for what cannot use `AppText` (text fields, the navigator). */
export const appFontFamily = (language: string): string => (language === 'fa' ? APP_FONT_PERSIAN : APP_FONT_LATIN);

/**
 * Subscribes to the language, so the component renders again when it changes.
 */
export const useAppFontFamily = (): string => appFontFamily(useAppStore((state) => state.language));

export function appNavigationFonts(language: string) {
  // `heavy` below shares the 700 face with `bold`.
  const family = language === 'fa' ? 'Vazir' : 'Inter';
  return {
    regular: { fontFamily: `${family}_400Regular`, fontWeight: '400' as const },
    medium: { fontFamily: `${family}_500Medium`, fontWeight: '500' as const },
    bold: { fontFamily: `${family}_700Bold`, fontWeight: '700' as const },
    heavy: { fontFamily: `${family}_700Bold`, fontWeight: '700' as const },
  };
}
