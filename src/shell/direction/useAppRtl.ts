import { useMemo } from 'react';
import type { ViewStyle } from 'react-native';
import { useAppStore, type InterfaceLanguage } from '../preferences/appStore';
import { isRtlLanguage } from './languageDirection';

const RIGHT_TO_LEFT: { direction: 'rtl' } = { direction: 'rtl' };
const LEFT_TO_RIGHT: { direction: 'ltr' } = { direction: 'ltr' };
const MIRRORED: ViewStyle = { transform: [{ scaleX: -1 }] };

/** Whether the interface reads from right to left. */
export const useAppRtl = (): boolean => isRtlLanguage(useAppStore((state) => state.language));

/** The language in which server texts are chosen; the same record until one of its values changes. */
export function useContentLocale(): { locale: InterfaceLanguage; isRtl: boolean; hasHydrated: boolean } {
  const locale = useAppStore((state) => state.language);
  const hasHydrated = useAppStore((state) => state.hasHydrated);
  return useMemo(() => ({ locale, isRtl: isRtlLanguage(locale), hasHydrated }), [locale, hasHydrated]);
}

/** For horizontal lists: their items start at the right in Persian. */
export const useHorizontalListDirection = (): { direction: 'rtl' | 'ltr' } =>
  useAppRtl() ? RIGHT_TO_LEFT : LEFT_TO_RIGHT;

/** Mirrors what points a way. */
export const rtlMirrorStyle = (isRtl: boolean): ViewStyle | undefined => (isRtl ? MIRRORED : undefined);
