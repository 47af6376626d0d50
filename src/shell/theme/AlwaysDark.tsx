import { createContext, type ReactNode } from 'react';
import { ScopedTheme } from 'uniwind';

export const DarkScope = createContext(false);

/** What is below it is drawn dark whatever the learner's theme: style classes, icons and the pieces of the kit. */
export const AlwaysDark = ({ children }: { children: ReactNode }) => (
  <DarkScope value>
    <ScopedTheme theme="dark">{children}</ScopedTheme>
  </DarkScope>
);
