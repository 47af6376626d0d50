/*
 * Draws the bordered card that frames the account forms: a centred title and subtitle, looked up
 * in AUTH_MODES by mode and translated with t, above whatever children the caller passes. It keeps
 * no state of its own, so a change of mode or colour scheme shows as soon as the parent renders
 * again.
 */
import type { TFunction } from 'i18next';
import type { ReactNode } from 'react';
import { View, type ViewStyle } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { AUTH_MODES, type AuthMode } from '../model/authModes';

interface AuthCardProps {
  mode: AuthMode;
  t: TFunction;
  children: ReactNode;
  /**
   * Light gets a solid white ground; dark gets black at 30 percent, so what lies behind the card
   * shows through.
   */
  colorScheme: 'light' | 'dark';
  /** Raises the card where glass cannot be drawn. */
  androidGlassFallbackStyle: ViewStyle;
}

export function AuthCard({ mode, t, children, colorScheme, androidGlassFallbackStyle }: AuthCardProps) {
  return (
    <View
      style={androidGlassFallbackStyle}
      className={`w-full max-w-md self-center rounded-3xl border px-5 pb-3 pt-7 ${
        colorScheme === 'light' ? 'border-black/10 bg-white' : 'border-white/10 bg-black/30'
      }`}
    >
      <AppText accessibilityRole="header" className="text-center text-2xl font-bold">
        {t(AUTH_MODES[mode].title)}
      </AppText>
      <AppText className="mb-6 mt-2 text-center text-sm text-noka-text-secondary">
        {t(AUTH_MODES[mode].subtitle)}
      </AppText>
      {children}
    </View>
  );
}
