import { Asset } from 'expo-asset';
import { useFonts } from 'expo-font';
import { useEffect } from 'react';
import { APP_FONT_MAP, PERSIAN_FONT_MAP } from './fontFiles';

// The Persian faces hold no Latin letters. A phone takes them from its own font; a browser would take its serif,
// so the Latin letters of Inter are added under the Persian names. Digits stay Persian.
const LATIN_LETTERS = 'U+0041-005A, U+0061-007A, U+00C0-024F';

/** Loads the six faces; true once they are there or could not be loaded. */
export function useAppFonts(): boolean {
  const [loaded, error] = useFonts({ ...APP_FONT_MAP, ...PERSIAN_FONT_MAP });
  useEffect(() => {
    for (const weight of ['400Regular', '500Medium', '700Bold'] as const) {
      const source = `url(${Asset.fromModule(APP_FONT_MAP[`Inter_${weight}`]).uri})`;
      document.fonts.add(new FontFace(`Vazir_${weight}`, source, { unicodeRange: LATIN_LETTERS }));
    }
  }, []);
  return loaded || error !== null;
}
