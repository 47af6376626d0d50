import { useAppStore } from '@/shell/preferences/appStore';

/** Whether the interface is drawn dark. */
export const useIsDark = (): boolean => useAppStore((state) => state.theme === 'dark');
