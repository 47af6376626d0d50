import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, View } from 'react-native';
import { useColors } from '@/shell/theme/useColors';
import { AppText } from './AppText';
import { MainButton } from './MainButton';

interface NoticeProps {
  /** `loading` turns a spinner; `failed` is announced, and offers another try when `onRetry` is given. */
  kind: 'loading' | 'empty' | 'failed';
  title?: string;
  message?: string;
  /** Above the words: a picture, Nok. */
  picture?: ReactNode;
  onRetry?: () => void;
  retryLabel?: string;
  /** Under the words: what can be done instead. */
  children?: ReactNode;
}

/** Stands where content is still loading, where there is none, or where it could not be had. */
export function Notice({ kind, title, message, picture, onRetry, retryLabel, children }: NoticeProps) {
  const { t } = useTranslation();
  const { primary } = useColors();
  return (
    <View
      accessibilityRole={kind === 'failed' ? 'alert' : undefined}
      accessibilityLiveRegion="polite"
      className="items-center justify-center gap-3 px-8 py-10"
    >
      {picture}
      {kind === 'loading' && <ActivityIndicator color={primary} />}
      {title && <AppText className="text-center text-lg font-bold">{title}</AppText>}
      {message && <AppText className="text-center text-base text-noka-text-secondary">{message}</AppText>}
      {onRetry && <MainButton label={retryLabel ?? t('errors.boundary.tryAgain')} onPress={onRetry} />}
      {children}
    </View>
  );
}
