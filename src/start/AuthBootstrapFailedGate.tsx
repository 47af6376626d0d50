/*
 * Shows a full-screen notice that the auth bootstrap failed, with translated texts and an action
 * that calls onRetry.
 */
import { useTranslation } from 'react-i18next';
import { FullScreenNotice } from './FullScreenNotice';

export function AuthBootstrapFailedGate({ onRetry }: { onRetry: () => void }) {
  const { t } = useTranslation();
  return <FullScreenNotice message={t('auth.bootstrap_failed')} action={t('auth.bootstrap_retry')} onPress={onRetry} />;
}
