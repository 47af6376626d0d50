import { useQueryClient } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { useArrival, useIsTrying } from '@/core/sync/firstFetch';
import { useUserDatabase } from '@/core/userDatabase';
import { Notice } from '@/shell/kit/Notice';
import { firstConcepts, restoreSmartGrammar } from '../data/smartGrammarSync';

/** Stands where a new phone does not know the learner's concepts yet. It is asked for them again by itself. */
export function FirstConceptsNotice() {
  const { t } = useTranslation();
  const db = useUserDatabase();
  const queryClient = useQueryClient();
  const isRetrying = useIsTrying(firstConcepts);
  if (useArrival(firstConcepts) !== 'failed') return <Notice kind="loading" />;
  return (
    <Notice
      kind="failed"
      title={t('smart_grammar.missing_title')}
      message={t('learn.cards_missing_body')}
      isRetrying={isRetrying}
      onRetry={() => restoreSmartGrammar(db, queryClient, 0)}
    />
  );
}
