/*
 * Hands the direction settings to React Native's `I18nManager`; a changed direction shows after
 * the app restarts.
 */
import { I18nManager } from 'react-native';

/** The phone's own right-to-left layout. */
export const rightToLeftLayout = {
  allow: (allowed: boolean) => I18nManager.allowRTL(allowed),
  swapLeftAndRight: (swap: boolean) => I18nManager.swapLeftAndRightInRTL(swap),
  isOn: (): boolean => I18nManager.isRTL,
  force: (on: boolean) => I18nManager.forceRTL(on),
};
