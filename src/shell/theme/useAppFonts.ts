import { useFonts } from 'expo-font';
import { APP_FONT_MAP, ITALIC_FONT_MAP, PERSIAN_FONT_MAP } from './fontFiles';

/** Loads the faces; true once they are there or could not be loaded. */
export function useAppFonts(): boolean {
  const [loaded, error] = useFonts({ ...APP_FONT_MAP, ...PERSIAN_FONT_MAP, ...ITALIC_FONT_MAP });
  return loaded || error !== null;
}
