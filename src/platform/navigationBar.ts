import { requireOptionalNativeModule } from 'expo';

interface NavigationBarModule {
  /** Names the look of the buttons; what Android draws behind them is the opposite. */
  setStyle(buttons: 'light' | 'dark'): Promise<void>;
}

/**
 * The native half of expo-navigation-bar: its script half asks for the same look only once, but each new window of the app
 * begins with the phone's.
 */
const navigationBar = requireOptionalNativeModule<NavigationBarModule>('ExpoNavigationBar');

/** Gives the phone's buttons below the app, and their background, the look of the app. */
export function setNavigationBarTheme(theme: 'dark' | 'light'): void {
  // It fails while there is no window.
  navigationBar?.setStyle(theme === 'dark' ? 'light' : 'dark').catch(() => undefined);
}
