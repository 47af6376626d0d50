import { lazy, Suspense } from 'react';
import { View } from 'react-native';

export interface LucideIconByNameProps {
  /** As the icon set names it, such as "HelpCircle". */
  name: string;
  size?: number;
  color?: string;
  strokeWidth?: number;
}

const Blank = ({ size }: LucideIconByNameProps) => <View style={{ width: size, height: size }} />;

// A set that does not come, in a browser without a connection, is not worth the screen.
const IconOfSet = lazy(() => loadIconOfSet().catch(() => ({ default: Blank })));

/** An icon whose name is known only at run time. */
export function LucideIconByName({ size = 22, strokeWidth = 2, ...icon }: LucideIconByNameProps) {
  const look = { ...icon, size, strokeWidth };
  return (
    <Suspense fallback={<Blank {...look} />}>
      <IconOfSet {...look} />
    </Suspense>
  );
}

/** The whole icon set is large, and only names from the net need it. */
export const loadIconOfSet = () => import('./IconOfSet');
