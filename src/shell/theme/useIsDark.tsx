import { use, createContext, type ReactNode } from 'react';
import { ScopedTheme } from 'uniwind';
import { useAppStore } from '../preferences/appStore';

/** Whether the interface is drawn dark at this place. */
export function useIsDark(): boolean {
  const isThemeDark = useAppStore((state) => state.theme === 'dark');
  return use(DarkScope) || isThemeDark;
}

const DarkScope = createContext(false);

/** What is below it is drawn dark whatever the learner's theme: style classes, icons and the pieces of the kit. */
export const AlwaysDark = ({ children }: { children: ReactNode }) => (
  <DarkScope value>
    <ScopedTheme theme="dark">{children}</ScopedTheme>
  </DarkScope>
);
