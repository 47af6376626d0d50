/*
 * Lays out the sheet for one word: header, optional AI button, language tabs, and a body that
 * depends on how far the lookup has come. The chosen tab lives in the app store, so Tabs writes it
 * and Body reads it without passing it through the parent. Body first deals with a dictionary that
 * isn't ready, then with a pending lookup, and only then shows definition, example and phrase
 * cards. Words pressed in the example, phrase cards and the retry all go back through
 * onLookupWord, which is expected to bring in a new entity. While the add button is being coached,
 * the tabs, the AI button and the example are dimmed and don't respond.
 */
import Sparkles from 'lucide-react-native/icons/sparkles';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, Pressable, View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import { normalizeWordKey } from '@/core/text/wordKey';
import { useDictionaryStore } from '@/dictionary/data/dictionaryStore';
import { DictionaryPreparing } from '@/dictionary/ui/DictionaryPreparing';
import { useIsAddToLeitnerCoached } from '@/shell/coach/coachStore';
import { AppText } from '@/shell/kit/AppText';
import { useAppStore } from '@/shell/preferences/appStore';
import { useColors } from '@/shell/theme/useColors';
import { useIsDark } from '@/shell/theme/useIsDark';
import type { AddedWordKeys } from '../../model/savedWordMarks';
import {
  englishDefinitionOf,
  exampleOf,
  headwordOf,
  partOfSpeechOf,
  persianTranslationOf,
  type SubtitleEntity,
} from '../../model/subtitleEntity';
import { ClickableSentence } from '../ClickableSentence';
import { EnglishDefinition, PersianDefinition } from './Definitions';
import { PhraseCards } from './PhraseCards';
import { WordSheetHeader } from './WordSheetHeader';

const AI = { icon: 'rgba(129, 140, 248, 0.95)', text: 'rgba(129, 140, 248, 0.98)' };

export interface WordSheetActions {
  onAddToLeitner: () => void;
  onOpenFullDetails: () => void;
  /** A word of the example, a phrase of the line, or the same word again. */
  onLookupWord: (text: string) => void;
  /** Without it there is no such button. */
  onExplainWithAi?: () => void;
}

interface WordSheetContentProps extends WordSheetActions {
  /**
   * Null leaves the header and the tabs in place with an empty headword and no body, so the sheet
   * keeps its frame.
   */
  entity: SubtitleEntity | null;
  /**
   * Holds normalized keys: a text has to go through normalizeWordKey before it is looked up here.
   */
  addedWordKeys?: AddedWordKeys;
}

/** One word or phrase: its sound, its meaning, an example, and the phrases of its line. */
export function WordSheetContent({ entity, addedWordKeys, ...actions }: WordSheetContentProps) {
  const { t } = useTranslation();
  const isCoached = useIsAddToLeitnerCoached();
  const headword = entity ? headwordOf(entity) : '';
  // A missing entity and an empty originalText both switch off saving and the AI button.
  const canAct = Boolean(entity?.originalText);
  // Either form counts, since the word may have been saved as it stands in the line or as its
  // headword. Empty texts are skipped before they are normalized, and without addedWordKeys the
  // answer is false.
  const isSaved = [entity?.originalText, headword].some((text) => text && addedWordKeys?.has(normalizeWordKey(text)));
  return (
    // With room for the ring around the first button.
    <View className={`gap-5 ${isCoached ? 'pt-5' : 'pt-1'}`}>
      <WordSheetHeader
        headword={headword}
        phonetic={entity?.phonetic}
        isSaved={isSaved}
        canSave={canAct}
        onSave={actions.onAddToLeitner}
        onOpenFullDetails={actions.onOpenFullDetails}
      />
      {actions.onExplainWithAi && (
        <Pressable
          accessibilityRole="button"
          accessibilityState={{ disabled: !canAct || isCoached }}
          disabled={!canAct || isCoached}
          onPress={actions.onExplainWithAi}
          className={`min-h-12 flex-row items-center justify-center gap-2 rounded-2xl border border-[rgba(129,140,248,0.45)] bg-[rgba(99,102,241,0.12)] px-4 active:opacity-70 ${!canAct || isCoached ? 'opacity-45' : ''}`}
        >
          <Sparkles size={18} color={AI.icon} />
          <AppText className="text-base font-semibold" style={{ color: AI.text }}>
            {t('player.word_sheet.ask_ai_context')}
          </AppText>
        </Pressable>
      )}
      <Tabs />
      {entity && <Body entity={entity} headword={headword} onLookupWord={actions.onLookupWord} />}
    </View>
  );
}

/**
 * The tabs carry no content of their own. A press only changes the store, and Body renders again
 * because it reads the same value.
 */
function Tabs() {
  const { t } = useTranslation();
  const isCoached = useIsAddToLeitnerCoached();
  // The sheet opens with the language that was read last.
  const chosen = useAppStore((state) => state.defaultDictionaryTab);
  // This stores the choice as the default tab, so it also holds for the next word and not just for
  // this one.
  const choose = useAppStore((state) => state.setDefaultDictionaryTab);
  return (
    <View className={`flex-row border-b border-noka-surface-outlineVariant/50 ${isCoached ? 'opacity-45' : ''}`}>
      {(['english', 'persian'] as const).map((tab) => (
        <Pressable
          key={tab}
          accessibilityRole="tab"
          accessibilityState={{ selected: tab === chosen, disabled: isCoached }}
          disabled={isCoached}
          onPress={() => choose(tab)}
          className={`-mb-px min-h-11 flex-1 items-center justify-center border-b-2 ${tab === chosen ? 'border-noka-primary' : 'border-transparent'}`}
        >
          <AppText className={`text-base font-semibold ${tab === chosen ? '' : 'text-noka-text-secondary'}`}>
            {t(`player.word_sheet.${tab}_tab`)}
          </AppText>
        </Pressable>
      ))}
    </View>
  );
}

interface BodyProps {
  entity: SubtitleEntity;
  headword: string;
  /**
   * Serves three callers: a word of the example, a phrase card, and the retry, which passes the
   * headword.
   */
  onLookupWord: (text: string) => void;
}

function Body({ entity, headword, onLookupWord }: BodyProps) {
  const isCoached = useIsAddToLeitnerCoached();
  // Anything but 'persian' counts as English here.
  const inPersian = useAppStore((state) => state.defaultDictionaryTab) === 'persian';
  const isDictionaryReady = useDictionaryStore((state) => state.isDbReady);
  // Holds back the example on the English tab alone until that dictionary is ready; the Persian
  // tab shows it regardless.
  const isEnglishReady = useDictionaryStore((state) => state.englishDictReady);
  // Trimmed so that a definition of nothing but spaces counts as empty, both in the test for the
  // preparing view and in the definition components.
  const english = englishDefinitionOf(entity)?.trim() ?? '';
  const persian = persianTranslationOf(entity)?.trim() ?? '';
  const example = exampleOf(entity)?.trim() ?? '';
  const partOfSpeech = partOfSpeechOf(entity);

  // The strict comparison makes a missing flag mean that no lookup is running.
  const isPending = entity.dictionaryLookupPending === true;
  // Must come before the pending test: while the dictionary is being prepared, a pending lookup
  // would otherwise show the plain spinner. One text in either language is enough to pass, even if
  // the chosen tab has none. With persian filled and english empty, for example, the English tab
  // goes on to its own empty or failed state.
  if (!isDictionaryReady && !english && !persian) return <DictionaryPreparing isAnswerOnItsWay={isPending} />;
  // A pending lookup hides text that has already arrived, so the definition, example and phrases
  // appear together.
  if (isPending) return <LookingUp />;
  return (
    <>
      {inPersian ? (
        <PersianDefinition text={persian} partOfSpeech={partOfSpeech} />
      ) : (
        <EnglishDefinition
          text={english}
          partOfSpeech={partOfSpeech}
          isFromDictionary={entity.translationSource === 'local'}
          onRetry={() => onLookupWord(headword)}
        />
      )}
      {(inPersian || isEnglishReady) && (
        <Example text={example} onWordPress={isCoached ? () => undefined : onLookupWord} />
      )}
      <PhraseCards cards={entity.phraseCards ?? []} inPersian={inPersian} onPress={onLookupWord} />
    </>
  );
}

/** Most words are found before this shows. */
function LookingUp() {
  // The fade-in waits 150 ms, so an answer that comes sooner replaces this view before it can be
  // seen. The live region lets a screen reader announce the text without moving its focus.
  const { t } = useTranslation();
  const { primary } = useColors();
  return (
    <Animated.View entering={FadeIn.delay(150)} accessibilityLiveRegion="polite">
      <View className="items-center gap-4 py-8">
        <ActivityIndicator color={primary} />
        <AppText className="text-center text-base text-noka-text-secondary">
          {t('player.word_sheet.lookup_loading')}
        </AppText>
      </View>
    </Animated.View>
  );
}

/**
 * The press handler is already replaced by an empty function while coaching is on. The coaching
 * flag is read again here just for the dimming.
 */
function Example({ text, onWordPress }: { text: string; onWordPress: (word: string) => void }) {
  const { t } = useTranslation();
  const { primary, textSecondary } = useColors();
  const isCoached = useIsAddToLeitnerCoached();
  const color = useIsDark() ? 'rgba(244, 212, 212, 0.9)' : 'rgba(190, 24, 93, 0.85)';
  // Has to stay below the hooks, or their number would change between a word with an example and
  // one without.
  if (!text) return null;
  return (
    <View className="gap-2">
      <AppText accessibilityRole="header" className="text-sm font-semibold text-noka-text-secondary">
        {t('player.word_sheet.examples')}
      </AppText>
      <View className={`pl-4 ${isCoached ? 'opacity-45' : ''}`}>
        <ClickableSentence
          sentence={text}
          onWordPress={onWordPress}
          wordStyle={{ color, textDecorationColor: primary }}
          punctuationStyle={{ color: textSecondary }}
        />
      </View>
    </View>
  );
}
