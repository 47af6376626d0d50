import type { TFunction } from 'i18next';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import { View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { GlassButton } from '@/shell/kit/GlassButton';
import { Colors } from '@/shell/theme/colors';

interface AuthResetSentStateProps {
  t: TFunction;
  onBackToLogin: () => void;
  primaryButtonStyle: { className: string; textClassName: string };
}

export function AuthResetSentState({ t, onBackToLogin, primaryButtonStyle }: AuthResetSentStateProps) {
  return (
    <View accessibilityLiveRegion="polite" className="items-center">
      <View className="h-16 w-16 items-center justify-center rounded-full bg-noka-status-successGlass">
        <CircleCheck size={28} strokeWidth={1.5} color={Colors.noka.status.success} />
      </View>
      <AppText className="mt-4 text-center text-lg font-bold">{t('auth.reset_link_sent_title')}</AppText>
      <AppText className="mb-6 mt-2 text-center text-sm text-noka-text-secondary">
        {t('auth.reset_link_sent_body')}
      </AppText>
      <GlassButton
        label={t('auth.back_to_login')}
        onPress={onBackToLogin}
        style={{ alignSelf: 'stretch' }}
        {...primaryButtonStyle}
      />
    </View>
  );
}
