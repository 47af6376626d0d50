import { lazy, Suspense } from 'react';
import { View } from 'react-native';
import { loadIconOfSet } from './loadIconOfSet';

export interface LucideIconByNameProps {
  /** As the icon set names it, such as "HelpCircle". */
  name: string;
  size?: number;
  color?: string;
  strokeWidth?: number;
}

const IconOfSet = lazy(loadIconOfSet);

/** An icon whose name is known only at run time. */
export function LucideIconByName({ size = 22, strokeWidth = 2, ...icon }: LucideIconByNameProps) {
  return (
    <Suspense fallback={<View style={{ width: size, height: size }} />}>
      <IconOfSet {...icon} size={size} strokeWidth={strokeWidth} />
    </Suspense>
  );
}
