import { Asset } from 'expo-asset';
import { useEffect, useState } from 'react';
import { APP_FONT_MAP, ITALIC_FONT_MAP, PERSIAN_FONT_MAP } from './fontFiles';

// The Persian faces hold no Latin letters. A phone takes them from its own font; a browser would take its serif,
// so the Latin letters of Inter are added under the Persian names. Digits stay Persian.
const LATIN_LETTERS = { unicodeRange: 'U+0041-005A, U+0061-007A, U+00C0-024F' };

let loading: Promise<unknown> | undefined;
let haveSettled = false;

/**
 * Starts to load the six upright faces. The page calls it before anything is drawn, so that the first screen need not wait.
 * The italic one loads with the first text that has it.
 */
export function loadAppFonts(): Promise<unknown> {
  loading ??= Promise.allSettled(uprightFaces().map((face) => document.fonts.add(face) && face.load())).then(() => {
    haveSettled = true;
    for (const [family, file] of Object.entries(ITALIC_FONT_MAP)) document.fonts.add(fontFace(family, file));
  });
  return loading;
}

/** Loads them; true once they are there or could not be loaded. */
export function useAppFonts(): boolean {
  const [isSettled, setIsSettled] = useState(haveSettled);
  useEffect(() => {
    void loadAppFonts().then(() => setIsSettled(true));
  }, []);
  return isSettled;
}

const uprightFaces = () => [
  ...Object.entries({ ...APP_FONT_MAP, ...PERSIAN_FONT_MAP }).map(([family, file]) => fontFace(family, file)),
  fontFace('Vazir_400Regular', APP_FONT_MAP.Inter_400Regular, LATIN_LETTERS),
  fontFace('Vazir_500Medium', APP_FONT_MAP.Inter_500Medium, LATIN_LETTERS),
  fontFace('Vazir_700Bold', APP_FONT_MAP.Inter_700Bold, LATIN_LETTERS),
];

const fontFace = (family: string, file: number, descriptors?: FontFaceDescriptors) =>
  new FontFace(family, `url(${Asset.fromModule(file).uri})`, descriptors);
