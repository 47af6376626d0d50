import { useTranslation } from 'react-i18next';
import { ActivityIndicator, View } from 'react-native';
import { GlassButton } from '@/shell/kit/GlassButton';
import { AppText } from '@/shell/kit/AppText';
import { nokaPalette } from '@/shell/theme/nokaPalette';
import { retryDictionaryInit } from '../data/dictionaryDatabases';
import { useDictionaryStore } from '../data/dictionaryStore';

/** Stands in for the dictionary until it is ready, and offers another try when it could not be prepared. */
export function DictionaryPreparing() {
  const { t } = useTranslation();
  const hasFailed = useDictionaryStore((state) => state.initError !== null && !state.isDbCopying);
  return (
    <View className="items-center gap-4 px-6 py-8" accessibilityLiveRegion="polite">
      {!hasFailed && <ActivityIndicator color={nokaPalette.shared.primary} />}
      <AppText className="text-center text-base text-noka-text-secondary">
        {t(hasFailed ? 'player.word_sheet.dictionary_init_error' : 'player.word_sheet.dictionary_loading')}
      </AppText>
      {hasFailed && (
        <GlassButton
          label={t('player.word_sheet.dictionary_retry')}
          className="bg-noka-primary"
          textClassName="text-noka-text-onPrimary"
          // The store tells how it went.
          onPress={() => void retryDictionaryInit().catch(() => undefined)}
        />
      )}
    </View>
  );
}
