import type { LocalNotifications } from './localNotifications';

// A browser can't remind anybody while the page is closed.

export const areNativeNotificationsSupported = (): boolean => false;
export const isPhysicalDevice = false;
export const loadLocalNotifications = async (): Promise<LocalNotifications | null> => null;
