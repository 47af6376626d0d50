import type { ReactNode } from 'react';

/** A browser reads a text in the direction that its element names. */
export const withReadingMarks = (children: ReactNode): ReactNode => children;
