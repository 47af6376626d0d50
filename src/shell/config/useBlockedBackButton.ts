import { useBackButton } from '@/shell/routing/useBackButton';

/** While it is on, the phone's back button neither navigates nor leaves the app. */
export const useBlockedBackButton = (isBlocked: boolean): void => useBackButton(() => undefined, isBlocked);
