/*
 * Asks for a word in a dialog while looking it up in the dictionary as it is typed. The typed text
 * lives in the inner component, which feeds it to the search and compares the results with it. The
 * dialog ends in one of two ways: a picked row or the continue button hands a word and its
 * dictionary entry to onContinue, while cancelling calls onClose.
 */
import { type RefObject, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, Pressable, ScrollView, type TextInput, View } from 'react-native';
import { faUiText } from '@/core/text/textStyles';
import { normalizeWordKey, tidyTypedWords } from '@/core/text/wordKey';
import { useDictionarySearch } from '@/dictionary/data/useDictionarySearch';
import type { DictionarySuggestion } from '@/dictionary/model/suggestions';
import { AppText } from '@/shell/kit/AppText';
import { Dialog } from '@/shell/kit/Dialog';
import { MainButton } from '@/shell/kit/MainButton';
import { SearchField } from '@/shell/kit/SearchField';
import { useColors } from '@/shell/theme/useColors';
import { CARD_TEXT_LIMITS } from '../model/cardTexts';

interface LearnDraftModalProps {
  open: boolean;
  onClose: () => void;
  /** With what was typed or picked, and what the dictionary knows of it, if anything. */
  onContinue: (text: string, suggestion: DictionarySuggestion | null) => void;
}

/** Asks for the word of a new card, and helps to find it in the dictionary. */
export function LearnDraftModal({ open, ...draft }: LearnDraftModalProps) {
  // Created out here because two sides need it: Dialog receives it as its first field, and Draft
  // ties it to the search input inside.
  const field = useRef<TextInput>(null);
  return (
    <Dialog visible={open} onClose={draft.onClose} firstField={field}>
      <Draft field={field} {...draft} />
    </Dialog>
  );
}

/**
 * Visibility is left to the dialog, so the content takes the same callbacks without the open flag.
 */
interface DraftProps extends Omit<LearnDraftModalProps, 'open'> {
  field: RefObject<TextInput | null>;
}

function Draft({ field, onClose, onContinue }: DraftProps) {
  const { t } = useTranslation();
  const [text, setText] = useState('');
  const { results, isSearching } = useDictionarySearch(text, { limit: 10, quietMs: 240 });
  // Tidied for deciding whether anything was typed: input that tidies to nothing shows no
  // suggestions. The continue button passes on the text as it stands in the field, not this form.
  const word = tidyTypedWords(text);
  const key = normalizeWordKey(word);
  // Both sides are normalized, so differences that normalizeWordKey removes do not hide an entry.
  // The first row with the same key wins. Rows that belong to some other text simply fail to
  // match, and the word then goes on with null.
  const matching = results.find((row) => normalizeWordKey(row.word) === key) ?? null;
  return (
    <View className="shrink gap-4">
      <View className="gap-1">
        <AppText accessibilityRole="header" className="text-xl font-bold">
          {t('learn.draft_modal.title')}
        </AppText>
        <AppText className="text-sm text-noka-text-secondary">{t('learn.draft_modal.subtitle')}</AppText>
      </View>
      <View className="flex-row">
        <SearchField
          value={text}
          onChange={setText}
          hint={t('dictionary.searchPlaceholder')}
          maxLength={CARD_TEXT_LIMITS.word}
          ref={field}
        />
      </View>
      {word !== '' && (
        <Suggestions rows={results} isSearching={isSearching} onPick={(row) => onContinue(row.word, row)} />
      )}
      <View className="flex-row gap-3">
        <MainButton kind="quiet" label={t('player.settings.cancel')} onPress={onClose} style={{ flex: 1 }} />
        <MainButton
          label={t('learn.draft_modal.continue')}
          disabled={key === ''}
          onPress={() => onContinue(text, matching)}
          style={{ flex: 2 }}
        />
      </View>
    </View>
  );
}

interface SuggestionsProps {
  rows: DictionarySuggestion[];
  isSearching: boolean;
  onPick: (row: DictionarySuggestion) => void;
}

function Suggestions({ rows, isSearching, onPick }: SuggestionsProps) {
  const { t } = useTranslation();
  const { primary } = useColors();
  // The spinner and the notice that nothing was found share this box of fixed height, so going
  // from one to the other moves nothing below. Rows that are present stay visible even while a
  // search is running.
  if (rows.length === 0) {
    return (
      <View className="h-14 items-center justify-center">
        {isSearching ? (
          <ActivityIndicator color={primary} />
        ) : (
          <AppText className="text-sm text-noka-text-secondary">{t('learn.draft_modal.empty')}</AppText>
        )}
      </View>
    );
  }
  // With 'handled', a tap on a row reaches it while the keyboard is open; by default the first tap
  // would just close the keyboard. The height limit makes a long list scroll inside the dialog.
  // Rows are keyed by the lowercased word, so two rows must not differ by case alone.
  return (
    <ScrollView keyboardShouldPersistTaps="handled" style={{ maxHeight: 224 }}>
      {rows.map((row, index) => (
        <Pressable
          key={row.word.toLowerCase()}
          accessibilityRole="button"
          onPress={() => onPick(row)}
          className={`py-2.5 active:opacity-60 ${index > 0 ? 'border-t border-noka-surface-outlineVariant/40' : ''}`}
        >
          <AppText className="text-base font-semibold">{row.word}</AppText>
          {row.faTranslation && (
            <AppText numberOfLines={1} style={faUiText} className="text-sm text-noka-text-secondary">
              {row.faTranslation}
            </AppText>
          )}
        </Pressable>
      ))}
    </ScrollView>
  );
}
