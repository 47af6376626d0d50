import { useQueryClient } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { useArrival, useIsTrying } from '@/core/sync/firstFetch';
import { useUserDatabase } from '@/core/userDatabase';
import { Notice } from '@/shell/kit/Notice';
import { firstCards } from '../data/leitnerReads';
import { scheduleLeitnerFullSync } from '../data/leitnerSync';

/**
 * Stands where cards are still being read. On a new phone they have to be fetched first: where that fails, it is tried
 * again by itself, and the learner can ask for it.
 */
export function FirstCardsNotice({ message }: { message?: string }) {
  const { t } = useTranslation();
  const db = useUserDatabase();
  const queryClient = useQueryClient();
  const isRetrying = useIsTrying(firstCards);
  if (useArrival(firstCards) !== 'failed') return <Notice kind="loading" message={message} />;
  return (
    <Notice
      kind="failed"
      title={t('learn.cards_missing_title')}
      message={t('learn.cards_missing_body')}
      isRetrying={isRetrying}
      onRetry={() => scheduleLeitnerFullSync(db, queryClient, 0)}
    />
  );
}
