/**
 * Does nothing in a browser, and ignores the theme passed.
 */
export const setNavigationBarTheme = (): void => undefined;
