import { useEffect } from 'react';
import { Uniwind } from 'uniwind';
import { setNavigationBarTheme } from '@/platform/navigationBar';
import appI18n from '../i18n/appI18n';
import { useAppStore } from './appStore';

/** Puts the stored language and theme into effect, at start and whenever the learner changes them. */
export function useAppliedPreferences(): void {
  const hasHydrated = useAppStore((state) => state.hasHydrated);
  const language = useAppStore((state) => state.language);
  const theme = useAppStore((state) => state.theme);

  useEffect(() => {
    if (hasHydrated && appI18n.language !== language) void appI18n.changeLanguage(language);
  }, [hasHydrated, language]);

  useEffect(() => {
    if (!hasHydrated) return;
    Uniwind.setTheme(theme);
    setNavigationBarTheme(theme);
  }, [hasHydrated, theme]);
}
