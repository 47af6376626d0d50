import { formatAppInteger } from '@/core/text/numbers';
import { useAppStore } from '@/shell/preferences/appStore';

/** Writes numbers for the interface: in Persian with Persian digits. */
export function useAppInteger(): (value: number) => string {
  const language = useAppStore((state) => state.language);
  return (value) => formatAppInteger(value, language);
}
