import { useIsFocused } from 'expo-router';
import type { ReactNode } from 'react';

/**
 * Mounts its content only while its screen is the one in front. A covered screen stays mounted, and what reads a store
 * that all screens share would answer there, too.
 */
export const WhileInFront = ({ children }: { children: ReactNode }) => (useIsFocused() ? children : null);
