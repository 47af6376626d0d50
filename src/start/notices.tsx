import { StatusBar } from 'expo-status-bar';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';

// What the app says when it cannot open, on the colour of the splash screen.

export function AuthBootstrapFailedGate({ onRetry }: { onRetry: () => void }) {
  const { t } = useTranslation();
  return <Notice message={t('auth.bootstrap_failed')} action={t('auth.bootstrap_retry')} onPress={onRetry} />;
}

/** Without the user database no screen can work. */
export function DatabaseFailedNotice({ onRetry }: { onRetry: () => void }) {
  const { t } = useTranslation();
  return <Notice message={t('errors.boundary.title')} action={t('errors.boundary.tryAgain')} onPress={onRetry} />;
}

/** One tab of a browser at a time can have the user database. */
export function OtherTabNotice() {
  const { t } = useTranslation();
  return <Notice message={t('web.otherTab')} />;
}

function Notice({ message, action, onPress }: { message: string; action?: string; onPress?: () => void }) {
  return (
    <View className="flex-1 items-center justify-center bg-[#162133] px-8">
      <StatusBar style="light" />
      <AppText className="max-w-xs text-base text-center text-slate-300">{message}</AppText>
      {action && (
        <Pressable
          accessibilityRole="button"
          onPress={onPress}
          className="mt-6 rounded-2xl bg-white px-6 py-3 active:opacity-90"
        >
          <AppText className="text-base font-semibold text-center text-slate-900">{action}</AppText>
        </Pressable>
      )}
    </View>
  );
}
