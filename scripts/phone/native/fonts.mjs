/**
 * The fonts that the app loads: of each the phone knows the upright, regular face alone. For a text that asks for another one
 * it takes its own font. After expo-font/android/src/main/java/expo/modules/font/FontLoaderModule.kt, and ReactFontManager.kt
 * of React Native.
 */
export function createFonts(onError) {
  const loaded = new Set();
  return {
    module: { getLoadedFonts: () => [...loaded], loadAsync: async (family) => void loaded.add(family) },
    draw({ fontFamily, fontWeight, fontStyle }) {
      const isBold = fontWeight === 'bold' || Number(fontWeight) >= 700;
      const face = [isBold && 'bold', fontStyle === 'italic' && 'italic'].filter(Boolean).join(' and ');
      if (face && loaded.has(fontFamily)) onError(new Error(`The phone knows no ${face} face of ${fontFamily}`));
    },
  };
}
