/*
 * Confirms that a reset link was sent, with an emblem, two translated texts and a button that
 * hands control back through onBackToLogin. The polite live region lets Android's screen reader
 * announce the change once it has finished what it is saying, since nothing else tells a blind
 * learner that the form has gone.
 */
import type { TFunction } from 'i18next';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import { View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { Emblem } from '@/shell/kit/Emblem';
import { MainButton } from '@/shell/kit/MainButton';

interface AuthResetSentStateProps {
  t: TFunction;
  onBackToLogin: () => void;
}

export function AuthResetSentState({ t, onBackToLogin }: AuthResetSentStateProps) {
  return (
    <View accessibilityLiveRegion="polite" className="items-center">
      <Emblem icon={CircleCheck} tone="success" />
      <AppText className="mt-4 text-center text-lg font-bold">{t('auth.reset_link_sent_title')}</AppText>
      <AppText className="mb-6 mt-2 text-center text-sm text-noka-text-secondary">
        {t('auth.reset_link_sent_body')}
      </AppText>
      <MainButton label={t('auth.back_to_login')} onPress={onBackToLogin} style={{ alignSelf: 'stretch' }} />
    </View>
  );
}
