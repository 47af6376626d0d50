import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { useUserDatabase } from '@/core/userDatabase';
import { Notice } from '@/shell/kit/Notice';
import { hasLeitnerWordsQuery } from '../data/leitnerCache';
import { scheduleLeitnerFullSync, useFirstCardsFailure } from '../data/leitnerSync';

/**
 * Stands where cards are still being read. On a new phone they have to be fetched first: where that fails, it is tried
 * again by itself, and the learner can ask for it.
 */
export function FirstCardsNotice({ message }: { message?: string }) {
  const { t } = useTranslation();
  const db = useUserDatabase();
  const queryClient = useQueryClient();
  const { data: hasCards } = useQuery(hasLeitnerWordsQuery(db));
  const { hasFailed, isUnderWay } = useFirstCardsFailure();
  if (!hasFailed || hasCards !== false) return <Notice kind="loading" message={message} />;
  return (
    <Notice
      kind="failed"
      title={t('learn.cards_missing_title')}
      message={t('learn.cards_missing_body')}
      isRetrying={isUnderWay}
      onRetry={() => scheduleLeitnerFullSync(db, queryClient, 0)}
    />
  );
}
