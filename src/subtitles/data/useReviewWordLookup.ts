/*
 * Looks up a word and fills the word sheet in two steps: first with what the dictionary has, then
 * with a patch from the translation. One lookup object lives as long as its screen and numbers its
 * requests; opening another word, closing the sheet and leaving the screen all raise the number,
 * so late results are dropped. On top of this lie the actions of the sheets, where a card is saved
 * first and the sheets close only after it is there.
 */
import { useFocusEffect, useRouter } from 'expo-router';
import { useState } from 'react';
import { logger } from '@/core/logger';
import { lookupWordDetails } from '@/dictionary/data/lookupWord';
import type { WordDetails } from '@/dictionary/model/wordDetails';
import { useAddLeitnerWord } from '@/leitner/data/addWord';
import type { FlashcardFormValues } from '@/leitner/model/flashcardForm';
import type { ReviewQueueController } from '@/review/model/reviewQueue';
import { patchFromHybridTranslation } from '../model/hybridTranslation';
import { wordPageOf, type SubtitleEntity } from '../model/subtitleEntity';
import { useAiScholarSheetStore } from './aiScholarSheetStore';
import { translate } from './hybridTranslation';
import { closeCardDialog, saveLookedUpWord, type CardPlace } from './saveLookedUpWord';
import { useWordSheetStore } from './wordSheetStore';

const SCOPE = 'ReviewWordLookup';
/**
 * Matches a run at either end of characters that are neither ASCII letters, digits or underscores
 * nor in the range U+0600 to U+06FF. The g flag lets one replace cut both ends: "(get up),"
 * becomes "get up". What stands inside, as the apostrophe in "don't", is kept.
 */
const EDGES = /^[^\w\u0600-\u06FF]+|[^\w\u0600-\u06FF]+$/g;

/** Looks words up for a screen that has sentences, but no film of its own. Both sheets close when the screen is left. */
export function useReviewWordLookup() {
  const router = useRouter();
  // Has to stay one object: it holds the request number, and a new untilBlur on a render would
  // make the focus effect clean up and reset both sheets.
  const [lookup] = useState(() => new WordLookup());
  useFocusEffect(lookup.untilBlur);
  return {
    openWordLookup: lookup.open,
    lookupWordFromExample: lookup.openFromSheet,
    closeWordLookup: lookup.close,
    openFullWordDetails: () => {
      const entity = sheet().selectedSubtitleEntity;
      if (!entity?.originalText) return;
      closeSheet();
      router.push(wordPageOf(entity));
    },
  };
}

/** The lookup with all that the sheets need. A word that is saved gets the scene of `place`; `queue` is of a review. */
export function useReviewWordActions(place: CardPlace, queue?: ReviewQueueController) {
  const { openWordLookup, lookupWordFromExample, closeWordLookup, openFullWordDetails } = useReviewWordLookup();
  const { addWord, isPending } = useAddLeitnerWord(queue);
  const words = {
    onCloseWordDefinition: closeWordLookup,
    onLookupWord: (word: string): void => void lookupWordFromExample(word),
    onOpenFullDetails: openFullWordDetails,
    onAddToLeitner: () => sheet().setAddFlashcardModalOpen(true),
    closeAddFlashcardModal: () => sheet().setAddFlashcardModalOpen(false),
    async submitAddFlashcard(values: FlashcardFormValues) {
      const entity = sheet().selectedSubtitleEntity;
      const word = entity?.originalText.trim();
      // An entity without text is not saved, and a null from saving leaves the dialog open with
      // its values.
      if (!entity || !word || !(await saveLookedUpWord(addWord, entity, values, { ...place, word }))) return;
      // When the learner has meanwhile gone on to another word, the dialog check gives false and
      // the sheet stays open for that word.
      if (closeCardDialog(entity)) closeWordLookup();
    },
    closeAiScholar() {
      useAiScholarSheetStore.getState().reset();
      sheet().setSelectedGroupId(null);
    },
  };
  return { openWordLookup, closeWordLookup, words, isAddFlashcardPending: isPending };
}

/** A word as it stands in a sentence, without the punctuation around it. */
export const cleanWordToken = (text: string): string => text.replace(EDGES, '');

const sheet = useWordSheetStore.getState;
/**
 * Leaves the selected entity in the store; only the reset on leaving the screen goes further.
 */
const closeSheet = () => useWordSheetStore.setState({ open: false, selectedGroupId: null });

class WordLookup {
  /** What arrives for an older request is dropped. */
  private request = 0;
  private context: string | undefined;

  readonly open = async (text: string, contextSentence?: string): Promise<void> => {
    // Text of nothing but punctuation, such as "?!", would be cleaned to nothing, so it is looked
    // up as it stands. Blank text is not looked up at all.
    const phrase = cleanWordToken(text) || text.trim();
    if (!phrase) return;
    this.context = contextSentence?.trim() || undefined;
    // A copy for this request: a newer one may replace the field before the translation below is
    // asked for.
    const { context } = this;
    // If a first word gets 1 and a second 2, the first finds 2 when its details arrive, and stops.
    const request = ++this.request;
    sheet().setSelectedGroupId(null);
    const details = await lookupWordDetails(phrase);
    if (request !== this.request) return;
    // The entity goes in before the sheet opens, so that the sheet does not open on the word
    // before. Without dictionary details it opens too, marked as pending.
    sheet().setSelectedSubtitleEntity(buildEntityFromDetails(phrase, details, context));
    sheet().setOpen(true);

    // Success and failure both become a function of the entity, applied to what the store holds by
    // then. After a failure the dictionary's values stay and only the pending mark goes.
    const patch = await translate({ text: phrase, isSentence: /\s/.test(phrase), contextSentence: context }).then(
      (result) => (entity: SubtitleEntity) => patchFromHybridTranslation(entity, result),
      (error) => {
        logger.warn(SCOPE, 'hybrid lookup failed', { phrase, stage: 'hybrid' }, error);
        return (entity: SubtitleEntity) => ({ ...entity, dictionaryLookupPending: false });
      },
    );
    if (request !== this.request) return;
    // The selected entity can change without a new request number, as when a card is made of an
    // explanation; the patch must not land on that one.
    sheet().patchSelectedSubtitleEntity((entity) => (entity.originalText === phrase ? patch(entity) : entity));
  };

  /** For a word tapped in the sheet itself. */
  readonly openFromSheet = (word: string): Promise<void> =>
    this.open(word, this.context ?? sheet().selectedSubtitleEntity?.contextSentence);

  /**
   * Raising the number first keeps a lookup that is still waiting from opening the sheet again.
   */
  readonly close = (): void => {
    this.request += 1;
    closeSheet();
  };

  /**
   * Does nothing on focus: the function it returns is the cleanup that runs when the screen loses
   * focus or goes away.
   */
  readonly untilBlur = () => (): void => {
    this.request += 1;
    sheet().reset();
    useAiScholarSheetStore.getState().reset();
  };
}

function buildEntityFromDetails(phrase: string, details: WordDetails | null, context?: string): SubtitleEntity {
  const isLong = /\s/.test(phrase);
  // The defaults stand in for undefined only, so a null from the dictionary stays null. With no
  // details at all, the word is the phrase itself. White space decides the kind: "get up" is a
  // phrase, "menu" a word.
  const { word = phrase, phonetic = null, pos = null, definition = null, example = null } = details ?? {};
  return {
    originalText: phrase,
    word,
    mode: isLong ? 'phrase' : 'word',
    type: isLong ? 'collocation' : 'word',
    phonetic,
    pos,
    definition,
    example,
    faTranslation: details?.faTranslation ?? null,
    contextSentence: context,
    dictionaryLookupPending: !details,
  };
}
