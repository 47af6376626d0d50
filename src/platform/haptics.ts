/*
 * Translates the app's own feedback names into the impact, selection and notification calls of
 * expo-haptics.
 */
import * as Haptics from 'expo-haptics';

export type HapticFeedback = 'light' | 'medium' | 'selection' | 'success' | 'warning' | 'error';

/** Starts one haptic feedback; rejects where the device has none. */
export function vibrate(feedback: HapticFeedback): Promise<void> {
  // Each kind returns its own promise. A new kind needs a case here, or the call would give
  // undefined instead of a promise.
  switch (feedback) {
    case 'light':
      return Haptics.impactAsync(Haptics.ImpactFeedbackStyle.Light);
    case 'medium':
      return Haptics.impactAsync(Haptics.ImpactFeedbackStyle.Medium);
    case 'selection':
      return Haptics.selectionAsync();
    case 'success':
      return Haptics.notificationAsync(Haptics.NotificationFeedbackType.Success);
    case 'warning':
      return Haptics.notificationAsync(Haptics.NotificationFeedbackType.Warning);
    case 'error':
      return Haptics.notificationAsync(Haptics.NotificationFeedbackType.Error);
  }
}
