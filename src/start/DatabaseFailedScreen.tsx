import { useTranslation } from 'react-i18next';
import { FullScreenNotice } from './FullScreenNotice';

/** Without the user database no screen can work: say so, and try again on request. */
export function DatabaseFailedScreen({ onRetry }: { onRetry: () => void }) {
  const { t } = useTranslation();
  return (
    <FullScreenNotice message={t('errors.boundary.title')} action={t('errors.boundary.tryAgain')} onPress={onRetry} />
  );
}
