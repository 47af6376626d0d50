import { use } from 'react';
import { useAppStore } from '@/shell/preferences/appStore';
import { DarkScope } from './AlwaysDark';

/** Whether the interface is drawn dark at this place. */
export function useIsDark(): boolean {
  const isThemeDark = useAppStore((state) => state.theme === 'dark');
  return use(DarkScope) || isThemeDark;
}
