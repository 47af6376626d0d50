import { StatusBar } from 'expo-status-bar';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { onNetworkReturn } from '@/core/sync/online';
import { AppText } from '@/shell/kit/AppText';
import { GlassButton } from '@/shell/kit/GlassButton';

// What the app says when it cannot open, on the colour of the splash screen.

export function AuthBootstrapFailedGate({ onRetry }: { onRetry: () => void }) {
  const { t } = useTranslation();
  useEffect(() => onNetworkReturn(onRetry), [onRetry]);
  return <Notice message={t('auth.bootstrap_failed')} retryLabel={t('auth.bootstrap_retry')} onRetry={onRetry} />;
}

/** Without the user database no screen can work. */
export function DatabaseFailedNotice({ onRetry }: { onRetry: () => void }) {
  const { t } = useTranslation();
  return <Notice message={t('errors.boundary.title')} retryLabel={t('errors.boundary.tryAgain')} onRetry={onRetry} />;
}

/** One tab of a browser at a time can have the user database. */
export function OtherTabNotice() {
  const { t } = useTranslation();
  return <Notice message={t('web.otherTab')} />;
}

interface NoticeProps {
  message: string;
  retryLabel?: string;
  onRetry?: () => void;
}

function Notice({ message, retryLabel = '', onRetry }: NoticeProps) {
  return (
    <View className="flex-1 items-center justify-center gap-6 bg-[#162133] px-8">
      <StatusBar style="light" />
      <AppText className="max-w-xs text-base text-center text-slate-300">{message}</AppText>
      {onRetry && (
        <GlassButton label={retryLabel} onPress={onRetry} className="bg-white" textClassName="text-slate-900" />
      )}
    </View>
  );
}
