import { useEffect } from 'react';
import { onBackButton } from '@/platform/backButton';

/** While it is on, the phone's back button neither navigates nor leaves the app. */
export function useBlockedBackButton(isBlocked: boolean): void {
  useEffect(() => (isBlocked ? onBackButton(() => true) : undefined), [isBlocked]);
}
