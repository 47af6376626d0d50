/*
 * Wraps each gallery page in gesture handling, translations, bottom sheets and writing direction,
 * and holds it back until fonts and stored preferences are ready. The gesture root lies outside
 * the sheet provider because the sheets rely on it for dragging.
 */
import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { Slot } from 'expo-router';
import { I18nextProvider } from 'react-i18next';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { DirectionView } from '@/shell/direction/DirectionView';
import appI18n from '@/shell/i18n/appI18n';
import { useAppStore } from '@/shell/preferences/appStore';
import { useAppliedPreferences } from '@/shell/preferences/useAppliedPreferences';
import { appScreenBackground } from '@/shell/theme/navigationThemes';
import { useAppFonts } from '@/shell/theme/useAppFonts';
import '@/global.css';

/** The gallery's root: what interface pieces need around them, without session, database or server. */
export function GalleryLayout() {
  const theme = useAppStore((state) => state.theme);
  const hasHydrated = useAppStore((state) => state.hasHydrated);
  const fontsSettled = useAppFonts();
  useAppliedPreferences();
  // Waiting for the stored preferences avoids a first picture in the default theme. The return has
  // to stay below the hooks, since React needs the same hooks on every render.
  if (!fontsSettled || !hasHydrated) return null;
  return (
    <GestureHandlerRootView style={{ flex: 1, backgroundColor: appScreenBackground(theme) }}>
      <I18nextProvider i18n={appI18n}>
        <BottomSheetModalProvider>
          <DirectionView>
            <Slot />
          </DirectionView>
        </BottomSheetModalProvider>
      </I18nextProvider>
    </GestureHandlerRootView>
  );
}
