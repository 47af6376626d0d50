/** A browser tells nobody. */
export const useScreenReader = (): boolean => false;
