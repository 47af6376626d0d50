const HEIGHT = 851;
const BOTTOM_BAR = 16;
const KEYBOARD_HEIGHT = 300;

/** The window of a phone in light mode, which reaches under the phone's bars. `emit` tells the app of the keyboard. */
export function createWindow(emit) {
  let hasLightBar = true;
  const tell = (event, screenY, height) =>
    emit(event, { endCoordinates: { screenX: 0, screenY, width: 393, height }, easing: 'keyboard', duration: 0 });
  return {
    /** After expo-navigation-bar/android: NavigationBarModule.kt. Its styles name the buttons, not what is behind them. */
    module: { setStyle: async (style) => void (hasLightBar = style === 'dark') },
    hasLightBar: () => hasLightBar,
    /** After react-native/ReactAndroid: WindowUtil.kt, which asks the phone and not the app. */
    open() {
      hasLightBar = true;
    },
    /** After react-native/ReactAndroid: ReactRootView.java. */
    openKeyboard() {
      tell('keyboardDidShow', HEIGHT - KEYBOARD_HEIGHT, KEYBOARD_HEIGHT - BOTTOM_BAR);
      return KEYBOARD_HEIGHT;
    },
    closeKeyboard: () => tell('keyboardDidHide', HEIGHT, 0),
  };
}
