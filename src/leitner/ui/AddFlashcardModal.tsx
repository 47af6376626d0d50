/*
 * Draws the dialog in which a word gets a kind and a Persian meaning, and hands the result to
 * onSubmit. AddFlashcardModal settles which word it is about, from its props or else from the word
 * sheet, and FlashcardForm holds what the learner has chosen. Each choice starts as null, and
 * until it is made the value is worked out on every render from the card, the entity and the
 * dictionary lookup, so late answers show up by themselves. The form's key joins the headword and
 * the card's meaning: a change of either throws the choices away.
 */
import Check from 'lucide-react-native/icons/check';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView, TextInput, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { enContentText, faContentText } from '@/core/text/textStyles';
import { normalizeWordKey } from '@/core/text/wordKey';
import { lookupWordDetails } from '@/dictionary/data/lookupWord';
import { AttentionRing } from '@/shell/coach/AttentionRing';
import { useIsSaveCardCoached } from '@/shell/coach/coachStore';
import { OnboardingCoachArrow } from '@/shell/coach/OnboardingCoachArrow';
import { SheetCoachMark } from '@/shell/coach/SheetCoachMark';
import { AppText, MAX_FONT_SCALE, wordTitle } from '@/shell/kit/AppText';
import { Chip } from '@/shell/kit/Chip';
import { Dialog } from '@/shell/kit/Dialog';
import { MainButton } from '@/shell/kit/MainButton';
import { Segments } from '@/shell/kit/Segments';
import { APP_FONT_PERSIAN } from '@/shell/theme/appFonts';
import { resolvePlayerChrome } from '@/shell/theme/playerChrome';
import { useColors } from '@/shell/theme/useColors';
import { useIsDark } from '@/shell/theme/useIsDark';
import { useAddFlashcardModalOpen, useSelectedSubtitleEntity } from '@/subtitles/data/wordSheetStore';
import { headwordOf, persianTranslationOf, type SubtitleEntity } from '@/subtitles/model/subtitleEntity';
import { CARD_TEXT_LIMITS } from '../model/cardTexts';
import { getSmartDefaultType, isTypeSelectable } from '../model/defaultFlashcardType';
import type { FlashcardFormValues } from '../model/flashcardForm';
import { FLASHCARD_TYPES, type FlashcardType } from '../model/leitnerWord';

type MeaningMode = FlashcardFormValues['meaningMode'];

interface AddFlashcardModalProps {
  /** The word sheet decides when not given. */
  open?: boolean;
  onClose: () => void;
  /** The dialog stays open: the caller closes it when the card is there. */
  onSubmit: (values: FlashcardFormValues) => void;
  /**
   * Turns the save button off, so that a second press does not submit again.
   */
  submitting?: boolean;
  /** Changes a card that is there already. */
  initialValues?: { word: string; meaning: string; type: FlashcardType } | null;
  /** The word sheet's word when not given. */
  initialEntity?: SubtitleEntity | null;
  /**
   * "custom" also lets the entity's own translation in as the text to start from, whatever its
   * source.
   */
  defaultMeaningMode?: MeaningMode;
  /** Draws a layer over its host: above a sheet, for instance. */
  renderInPlace?: boolean;
}

/** Turns a word into a flashcard, or gives a card another meaning and kind. It saves nothing itself. */
export function AddFlashcardModal({
  open,
  onClose,
  renderInPlace = false,
  initialEntity,
  ...form
}: AddFlashcardModalProps) {
  const isOpenInSheet = useAddFlashcardModalOpen();
  const selectedEntity = useSelectedSubtitleEntity();
  const isCoached = useIsSaveCardCoached();
  // A null entity falls back to the word sheet as well, not only one that is left out.
  const entity = initialEntity ?? selectedEntity;
  // A card being changed keeps its own word. Otherwise originalText comes before headwordOf, and
  // with neither the headword is empty, which keeps the form from saving.
  const headword = (form.initialValues?.word ?? (entity ? entity.originalText || headwordOf(entity) : '')).trim();
  // While the learner is coached, the dialog's own ways of closing do nothing. Cancel calls
  // onClose directly: the form disables it during coaching, but only once there is a meaning, so a
  // form without one can still be left.
  return (
    <Dialog
      visible={open ?? isOpenInSheet}
      // A new learner is being led to the save button.
      onClose={() => !isCoached && onClose()}
      inPlace={renderInPlace}
    >
      <FlashcardForm
        key={`${headword}\n${form.initialValues?.meaning}`}
        {...form}
        headword={headword}
        entity={entity}
        isCoached={isCoached}
        onCancel={onClose}
      />
    </Dialog>
  );
}

interface FlashcardFormProps extends Omit<AddFlashcardModalProps, 'open' | 'onClose' | 'initialEntity'> {
  headword: string;
  entity: SubtitleEntity | null;
  isCoached: boolean;
  onCancel: () => void;
}

/** What the learner has not touched follows the word: a translation may still arrive while the dialog is open. */
function FlashcardForm(props: FlashcardFormProps) {
  const { headword, entity, initialValues, defaultMeaningMode, onCancel, onSubmit } = props;
  const { t } = useTranslation();
  const isDark = useIsDark();
  const { primary } = useColors();
  const { top, bottom } = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  const [chosenType, setChosenType] = useState<FlashcardType | null>(null);
  const [chosenMode, setChosenMode] = useState<MeaningMode | null>(null);
  // The empty string is a choice as well: once the field is cleared, the meaning of the card or
  // the dictionary does not come back.
  const [written, setWritten] = useState<string | null>(null);
  const dictionaryMeaning = useDictionaryMeaning(headword, entity, initialValues?.meaning);

  const preset = presetMeaning(entity, defaultMeaningMode);
  const type = chosenType ?? initialValues?.type ?? getSmartDefaultType(entity);
  // Without a choice by the learner or the caller, a card being changed or a meaning from the AI
  // opens as custom text, and any other word opens on the dictionary.
  const mode = chosenMode ?? defaultMeaningMode ?? (initialValues || preset ? 'custom' : 'dictionary');
  // preset is empty rather than null when there is none, so || passes on to the dictionary's
  // meaning, which can then be edited.
  const customMeaning = written ?? initialValues?.meaning ?? (preset || dictionaryMeaning);
  const isCustom = mode === 'custom';
  // Trimmed for saving only. The field shows the text as typed, or a space at the end would vanish
  // before the next word.
  const meaning = (isCustom ? customMeaning : dictionaryMeaning).trim();
  // A headword of which normalizeWordKey leaves nothing cannot be saved, whatever its meaning.
  const canSave = normalizeWordKey(headword) !== '' && meaning !== '' && !props.submitting;
  // Nobody is led to a button that does nothing.
  const isCoached = props.isCoached && meaning !== '';
  const isSelectable = isTypeSelectable(entity);
  const kind = t(`player.flashcards.modal.types.${type}`);

  // The scrolling part may be 120 to 460 high: a window of 844 with insets of 47 and 34 leaves 647
  // and gets 460, and one of 480 without insets gets 364. The buttons stand outside it and do not
  // scroll away. isWritten is true only for typed text that is being saved: what was typed before
  // going back to the dictionary does not count.
  return (
    <>
      <ScrollView
        bounces={false}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        style={{ maxHeight: Math.max(120, Math.min(460, height - top - bottom - 32 - 84)) }}
        contentContainerClassName="gap-4"
      >
        <View className="gap-1">
          <AppText accessibilityRole="header" className="text-sm font-bold text-noka-primary">
            {t(initialValues ? 'player.flashcards.modal.edit_title' : 'player.flashcards.modal.add_title')}
          </AppText>
          <AppText {...wordTitle(headword, 2)} className="text-[28px] font-bold leading-9" style={enContentText}>
            {headword}
          </AppText>
        </View>
        <View className="flex-row">
          {isSelectable ? (
            <Chip
              isSelected
              label={kind}
              leading={<ChevronDown size={16} color={primary} />}
              disabled={isCoached}
              onPress={() => setChosenType(typeAfter(type))}
            />
          ) : (
            <View className="rounded-full bg-noka-text-secondary/10 px-4 py-1.5">
              <AppText className="text-sm text-noka-text-secondary">{kind}</AppText>
            </View>
          )}
        </View>
        <Segments
          options={MEANING_MODES.map(({ value, label }) => ({
            value,
            label: t(label),
            icon: value === mode ? Check : undefined,
          }))}
          value={mode}
          onChange={setChosenMode}
        />
        <View
          className={`rounded-2xl border p-3 ${isCoached ? 'min-h-20' : 'min-h-32'} ${
            isCustom ? 'border-noka-primary' : 'border-noka-surface-outlineVariant/60 opacity-85'
          }`}
        >
          <TextInput
            accessibilityLabel={t('player.flashcards.modal.meaning_placeholder')}
            maxFontSizeMultiplier={MAX_FONT_SCALE}
            // In a field that runs from right to left, the dots of an English text would stand before it.
            placeholder={`\u2068${t('player.flashcards.modal.meaning_placeholder')}\u2069`}
            placeholderTextColor={resolvePlayerChrome(isDark ? 'dark' : 'light').textMuted}
            multiline
            maxLength={CARD_TEXT_LIMITS.translation}
            editable={isCustom}
            value={isCustom ? customMeaning : dictionaryMeaning}
            onChangeText={setWritten}
            className="grow resize-none text-noka-text-primary outline-none"
            style={{
              ...faContentText,
              fontFamily: APP_FONT_PERSIAN,
              fontSize: 17,
              lineHeight: 28,
              textAlignVertical: 'top',
            }}
          />
          {isCustom && customMeaning !== '' && (
            <Pressable
              accessibilityRole="button"
              disabled={isCoached}
              hitSlop={8}
              onPress={() => setWritten('')}
              className="self-start py-1 active:opacity-60"
            >
              <AppText className="text-sm font-semibold text-noka-text-gold">
                {t('player.flashcards.modal.clear_text')}
              </AppText>
            </Pressable>
          )}
        </View>
      </ScrollView>
      <View className="mt-4 flex-row gap-3">
        <MainButton
          kind="quiet"
          label={t('player.flashcards.modal.cancel')}
          disabled={isCoached}
          onPress={onCancel}
          style={{ flex: 1 }}
        />
        <View className="flex-2">
          <OnboardingCoachArrow visible={isCoached && canSave} layout="inline" />
          <AttentionRing active={isCoached && canSave} borderRadius={24} />
          <MainButton
            label={t(initialValues ? 'player.flashcards.modal.update' : 'player.flashcards.modal.save')}
            disabled={!canSave}
            onPress={() => onSubmit({ type, meaning, meaningMode: mode, isWritten: isCustom && written !== null })}
          />
        </View>
      </View>
      {isCoached && (
        <SheetCoachMark
          target="saveCard"
          themeColors={resolvePlayerChrome(isDark ? 'dark' : 'light')}
          placement="above"
        />
      )}
    </>
  );
}

/**
 * Without "as const" the values would widen to string and no longer fit MeaningMode.
 */
const MEANING_MODES = [
  { value: 'dictionary', label: 'player.flashcards.modal.dictionary_meaning' },
  { value: 'custom', label: 'player.flashcards.modal.custom_meaning' },
] as const;

const KINDS_IN_TURN: FlashcardType[] = ['word', 'collocation', 'idiom', 'grammar'];
/**
 * From grammar, at index 3, the step leads back to word. A kind that is not in the list has index
 * -1 and leads to word too. The remainder counts by FLASHCARD_TYPES: were that list shorter than
 * this one, the last kinds would not come up.
 */
const typeAfter = (type: FlashcardType) =>
  KINDS_IN_TURN[(KINDS_IN_TURN.indexOf(type) + 1) % FLASHCARD_TYPES.length] ?? 'word';

/** A meaning that the caller or the AI has found for this very place. */
function presetMeaning(entity: SubtitleEntity | null, defaultMode?: MeaningMode): string {
  // Other translations are held back because a preset turns the form to custom text. They still
  // serve as the fallback in useDictionaryMeaning.
  if (!entity || (entity.translationSource !== 'ai' && defaultMode !== 'custom')) return '';
  const { faTranslation, translationFa, enFaTranslation } = entity;
  // The first that is not blank wins: undefined, " a " and "b" give "a".
  return [faTranslation, translationFa, enFaTranslation].map((text) => text?.trim()).find(Boolean) ?? '';
}

/** The dictionary's Persian meaning, or the one that came with the word; empty until the dictionary has answered. */
function useDictionaryMeaning(headword: string, entity: SubtitleEntity | null, known: string | undefined): string {
  // null means no answer yet, the empty string an answer without a meaning. Only the latter lets
  // the entity's own translation in, so the field does not show one meaning and then swap it for
  // the dictionary's.
  const [found, setFound] = useState<string | null>(null);
  // A new headword does not empty found by itself. The key on FlashcardForm does that, by mounting
  // the form anew for another word.
  useEffect(() => {
    if (known !== undefined || headword === '') return;
    // Lets an answer be dropped that comes after the form is gone or for an earlier headword.
    let isCurrent = true;
    void lookupWordDetails(headword).then((details) => {
      if (isCurrent) setFound(details?.faTranslation?.trim() ?? '');
    });
    return () => {
      isCurrent = false;
    };
  }, [headword, known]);
  if (known !== undefined) return known;
  if (found === null) return '';
  // An answer without a meaning is stored as the empty string, which ?? would let through.
  return found || (entity ? (persianTranslationOf(entity)?.trim() ?? '') : '');
}
