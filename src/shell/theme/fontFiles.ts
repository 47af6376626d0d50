/**
 * Maps font family names to the bundled font files, split by how they load. The native hook loads
 * the three maps together, while the web loader starts the upright faces first and adds the italic
 * one after they have settled.
 */
export const APP_FONT_MAP = {
  Inter_400Regular: require('@expo-google-fonts/inter/400Regular/Inter_400Regular.ttf') as number,
  Inter_500Medium: require('@expo-google-fonts/inter/500Medium/Inter_500Medium.ttf') as number,
  Inter_700Bold: require('@expo-google-fonts/inter/700Bold/Inter_700Bold.ttf') as number,
};

export const ITALIC_FONT_MAP = {
  Inter_400Regular_Italic: require('@expo-google-fonts/inter/400Regular_Italic/Inter_400Regular_Italic.ttf') as number,
};

export const PERSIAN_FONT_MAP = {
  Vazir_400Regular: require('@assets/fonts/Vazir-FD-WOL.ttf') as number,
  Vazir_500Medium: require('@assets/fonts/Vazir-Medium-FD-WOL.ttf') as number,
  Vazir_700Bold: require('@assets/fonts/Vazir-Bold-FD-WOL.ttf') as number,
};
