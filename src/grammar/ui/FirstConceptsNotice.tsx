import { useQueryClient } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { useUserDatabase } from '@/core/userDatabase';
import { Notice } from '@/shell/kit/Notice';
import { restoreSmartGrammar } from '../data/smartGrammarSync';

/** Stands where a new phone does not know the learner's concepts yet. It is asked for them again by itself. */
export function FirstConceptsNotice({ hasFailed }: { hasFailed: boolean }) {
  const { t } = useTranslation();
  const db = useUserDatabase();
  const queryClient = useQueryClient();
  if (!hasFailed) return <Notice kind="loading" />;
  return (
    <Notice
      kind="failed"
      title={t('smart_grammar.missing_title')}
      message={t('learn.cards_missing_body')}
      onRetry={() => void restoreSmartGrammar(db, queryClient)}
    />
  );
}
