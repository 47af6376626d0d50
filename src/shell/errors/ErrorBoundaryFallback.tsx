import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';

interface ErrorBoundaryFallbackProps {
  onTryAgain: () => void;
  onBack?: () => void;
  onGoHome?: () => void;
}

export function ErrorBoundaryFallback({ onTryAgain, onBack, onGoHome }: ErrorBoundaryFallbackProps) {
  const { t } = useTranslation();
  return (
    <View className="flex-1 items-center justify-center bg-slate-900 px-8">
      <AppText className="text-xl font-bold text-center text-white">{t('errors.boundary.title')}</AppText>
      <AppText className="mt-2 text-base text-center text-slate-300">{t('errors.boundary.body')}</AppText>
      <View className="mt-8 w-full max-w-xs gap-3">
        <Pressable
          accessibilityRole="button"
          onPress={onTryAgain}
          className="rounded-2xl bg-white px-6 py-3 active:opacity-90"
        >
          <AppText className="text-base font-semibold text-center text-slate-900">
            {t('errors.boundary.tryAgain')}
          </AppText>
        </Pressable>
        {onBack && <OutlinedButton label={t('errors.boundary.goBack')} onPress={onBack} />}
        {onGoHome && <OutlinedButton label={t('errors.boundary.goHome')} onPress={onGoHome} />}
      </View>
    </View>
  );
}

function OutlinedButton({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      className="rounded-2xl border border-slate-500 px-6 py-3 active:opacity-90"
    >
      <AppText className="text-base font-semibold text-center text-white">{label}</AppText>
    </Pressable>
  );
}
