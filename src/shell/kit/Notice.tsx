import CloudAlert from 'lucide-react-native/icons/cloud-alert';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, View } from 'react-native';
import { useColors } from '../theme/useColors';
import { AppText } from './AppText';
import { Emblem } from './Emblem';
import type { KitIcon } from './icon';
import { MainButton } from './MainButton';

interface NoticeProps {
  /** `loading` turns a spinner; `failed` is announced, and offers another try when `onRetry` is given. */
  kind: 'loading' | 'empty' | 'failed';
  title?: string;
  message?: string;
  /** Above the words; a failure has one of its own. */
  icon?: KitIcon;
  /** In the icon's place: Nok, a picture. */
  picture?: ReactNode;
  onRetry?: () => void;
  retryLabel?: string;
  /** Another try is under way. */
  isRetrying?: boolean;
  /** Under the words: what can be done instead. */
  children?: ReactNode;
}

/**
 * Stands where content is still loading, where there is none, or where it could not be had. It stands in the middle of
 * the room that is left to it.
 */
export function Notice({
  kind,
  title,
  message,
  icon = kind === 'failed' ? CloudAlert : undefined,
  picture = icon && <Emblem icon={icon} tone={kind === 'failed' ? 'neutral' : 'primary'} />,
  onRetry,
  retryLabel,
  isRetrying,
  children,
}: NoticeProps) {
  const { t } = useTranslation();
  const { primary } = useColors();
  return (
    <View
      accessibilityRole={kind === 'failed' ? 'alert' : undefined}
      accessibilityLiveRegion="polite"
      className="grow items-center justify-center gap-5 px-6 py-10"
    >
      {picture}
      {kind === 'loading' && <ActivityIndicator size="large" color={primary} />}
      {(title || message) && (
        <View className="max-w-xs items-center gap-1.5">
          {title && <AppText className="text-center text-lg font-bold">{title}</AppText>}
          {message && <AppText className="text-center text-base text-noka-text-secondary">{message}</AppText>}
        </View>
      )}
      {onRetry && (
        <MainButton label={retryLabel ?? t('errors.boundary.tryAgain')} onPress={onRetry} loading={isRetrying} />
      )}
      {children}
    </View>
  );
}
