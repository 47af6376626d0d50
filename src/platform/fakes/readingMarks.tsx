import type { ReactNode } from 'react';

/** Tests look for texts as they were given. */
export const withReadingMarks = (children: ReactNode): ReactNode => children;
