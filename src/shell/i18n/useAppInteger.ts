import { formatAppInteger } from '@/core/text/numbers';
import { useAppStore } from '@/shell/preferences/appStore';

/** Writes numbers for the interface: in Persian with Persian digits. */
export function useAppInteger(): (value: number) => string {
  const language = useAppStore((state) => state.language);
  return (value) => formatAppInteger(value, language);
}

/** Writes shares of a hundred. The Persian sign brings its font along, which draws Persian digits. */
export function useAppPercent(): (value: number) => string {
  const language = useAppStore((state) => state.language);
  return (value) => `${formatAppInteger(value, language)}${language === 'fa' ? '٪' : '%'}`;
}
