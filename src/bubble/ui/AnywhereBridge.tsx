/** Behind all screens: the app's end of the floating bubble. */
export const AnywhereBridge = (): null => null;
