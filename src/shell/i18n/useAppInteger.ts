import { formatAppInteger } from '@/core/text/numbers';
import { useAppStore } from '../preferences/appStore';

/** Writes numbers for the interface: in Persian with Persian digits. */
export function useAppInteger(): (value: number) => string {
  const language = useAppStore((state) => state.language);
  return (value) => formatAppInteger(value, language);
}

/** Writes shares of a hundred, with the same sign in both languages. */
export function useAppPercent(): (value: number) => string {
  const integer = useAppInteger();
  return (value) => `${integer(value)}٪`;
}
