import { AccessibilityInfo } from 'react-native';

/** Has a screen reader say what others see, where no text on the screen tells it. */
export const announce = (text: string): void => AccessibilityInfo.announceForAccessibility(text);
