import { useRouter, useSegments } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { useTranslation } from 'react-i18next';
import { useAuthStore } from '@/core/session/authStore';
import { showAlert } from '@/platform/alert';
import { leadToSignIn } from '@/shell/routing/leadToSignIn';

/**
 * Tells a learner, once, that their session has ended by itself, and leads them to the sign-in: the screens above the tabs
 * would go on working for somebody who has left. The tabs show what guests see.
 */
export function SessionExpired() {
  const router = useRouter();
  const { t } = useTranslation();
  const [screen] = useSegments();
  const isUntold = useAuthStore((state) => state.isEndUntold);

  const tell = useEffectEvent(() => {
    if (screen !== '(tabs)' && screen !== 'auth') leadToSignIn(router);
    const { endTold } = useAuthStore.getState();
    showAlert(t('library.unauthorizedTitle'), t('library.unauthorizedSubtitle'), [
      { text: t('common.ok'), onPress: endTold },
    ]);
  });
  useEffect(() => {
    if (isUntold) tell();
  }, [isUntold]);
  return null;
}
