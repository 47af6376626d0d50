/*
 * Shows a search field with the matching headwords listed under it. Typed text goes into state,
 * through the search hook and back as rows; pressing a row pushes the word's page along with what
 * the row already knew. Until the dictionary is ready a notice takes the place of the list, while
 * the field stays usable.
 */
import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { useRouter } from 'expo-router';
import BookOpenText from 'lucide-react-native/icons/book-open-text';
import SearchX from 'lucide-react-native/icons/search-x';
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { faUiText } from '@/core/text/textStyles';
import { AppText } from '@/shell/kit/AppText';
import { Card } from '@/shell/kit/Card';
import { Notice } from '@/shell/kit/Notice';
import { Screen } from '@/shell/kit/Screen';
import { ScreenHeader } from '@/shell/kit/ScreenHeader';
import { SearchField } from '@/shell/kit/SearchField';
import { useDictionaryReady } from '../data/useDictionaryReady';
import { useDictionarySearch } from '../data/useDictionarySearch';
import type { DictionarySuggestion } from '../model/suggestions';
import { wordDetailHref } from '../model/wordDetailParams';
import { DictionaryPreparing } from './DictionaryPreparing';

/** Looks up any English word, without network and account. */
export function DictionaryScreen() {
  const { t } = useTranslation();
  const router = useRouter();
  // This call also has a closed dictionary opened, so it is more than a read of the flag.
  const isReady = useDictionaryReady();
  const [query, setQuery] = useState('');
  const { results, isSearching } = useDictionarySearch(query);
  // Meant only for the empty list's notice: it does not look at the results and can be true while
  // rows are shown.
  const hasNoMatch = query.trim() !== '' && !isSearching;
  // Null while the preparing notice stands in for the list, hence the optional call in the effect.
  const list = useRef<FlashListRef<DictionarySuggestion>>(null);

  // The best match stands first: whoever has scrolled through the last answer must see it.
  useEffect(() => list.current?.scrollToOffset({ offset: 0, animated: false }), [results]);

  // The route names the Persian meaning translationFa, so it is renamed here. The phonetic is in
  // "known" too, but wordDetailHref does not pass it on.
  const openWord = ({ faTranslation, ...known }: DictionarySuggestion) =>
    router.push(wordDetailHref(known.word, { ...known, translationFa: faTranslation }));
  // The list's own anchoring of visible rows is turned off, as it could work against the scroll to
  // the top when results change. Handled taps let a row answer the first press while the keyboard
  // is open.
  return (
    <Screen>
      <ScreenHeader>
        <SearchField value={query} onChange={setQuery} hint={t('dictionary.searchPlaceholder')} />
      </ScreenHeader>
      {isReady ? (
        <FlashList
          ref={list}
          data={results}
          maintainVisibleContentPosition={{ disabled: true }}
          keyExtractor={({ word }) => word.toLowerCase()}
          renderItem={({ item }) => <SuggestionRow suggestion={item} onPress={() => openWord(item)} />}
          ListEmptyComponent={
            <Notice
              kind="empty"
              icon={hasNoMatch ? SearchX : BookOpenText}
              message={t(hasNoMatch ? 'dictionary.empty' : 'dictionary.searchPlaceholder')}
            />
          }
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={{ paddingHorizontal: 20, paddingVertical: 8 }}
        />
      ) : (
        <DictionaryPreparing />
      )}
    </Screen>
  );
}

interface SuggestionRowProps {
  suggestion: DictionarySuggestion;
  onPress: () => void;
}

/**
 * Without a Persian meaning the word stands alone; a long one is cut after two lines to keep the
 * rows short.
 */
function SuggestionRow({ suggestion: { word, faTranslation }, onPress }: SuggestionRowProps) {
  return (
    <Card compact onPress={onPress} className="mb-2">
      <AppText className="text-lg font-semibold">{word}</AppText>
      {faTranslation && (
        <AppText numberOfLines={2} style={faUiText} className="text-sm text-noka-text-secondary">
          {faTranslation}
        </AppText>
      )}
    </Card>
  );
}
