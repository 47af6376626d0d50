import { useTranslation } from 'react-i18next';
import { Notice } from '@/shell/kit/Notice';
import { retryDictionaryInit } from '../data/dictionaryDatabases';
import { useDictionaryStore } from '../data/dictionaryStore';

interface DictionaryPreparingProps {
  /** Something else may still have the answer: the dictionary's failure is then no matter yet. */
  isAnswerOnItsWay?: boolean;
}

/** Stands in for the dictionary until it is ready, and offers another try when it could not be prepared. */
export function DictionaryPreparing({ isAnswerOnItsWay = false }: DictionaryPreparingProps) {
  const { t } = useTranslation();
  const hasFailed = useDictionaryStore((state) => state.initError !== null && !state.isDbCopying);
  if (!hasFailed || isAnswerOnItsWay)
    return <Notice kind="loading" message={t('player.word_sheet.dictionary_loading')} />;
  return (
    <Notice
      kind="failed"
      message={t('player.word_sheet.dictionary_init_error')}
      retryLabel={t('player.word_sheet.dictionary_retry')}
      // The store tells how it went.
      onRetry={() => void retryDictionaryInit().catch(() => undefined)}
    />
  );
}
