/*
 * Leads from a typed word to a saved card through two dialogs. The first hands its draft to goOn,
 * which closes it, looks the word up and builds an entity. That entity is the only state kept
 * here, and the second dialog is open exactly as long as there is one. save then makes a card of
 * the entity and the form's values, and clears the entity once the card has an id.
 */
import { useState } from 'react';
import { tidyTypedWords } from '@/core/text/wordKey';
import { lookupWordDetails } from '@/dictionary/data/lookupWord';
import type { DictionarySuggestion } from '@/dictionary/model/suggestions';
import type { WordDetails } from '@/dictionary/model/wordDetails';
import type { SubtitleEntity } from '@/subtitles/model/subtitleEntity';
import { useAddLeitnerWord } from '../data/addWord';
import type { FlashcardFormValues } from '../model/flashcardForm';
import { AddFlashcardModal } from './AddFlashcardModal';
import { LearnDraftModal } from './LearnDraftModal';

interface AddCardByHandProps {
  /** Asks for the word first. */
  open: boolean;
  onClose: () => void;
}

/** The way from the "+" button to a card: the word, then its meaning. */
export function AddCardByHand({ open, onClose }: AddCardByHandProps) {
  const [entity, setEntity] = useState<SubtitleEntity | null>(null);
  const { addWord, isPending } = useAddLeitnerWord();

  async function goOn(typed: string, suggestion: DictionarySuggestion | null) {
    onClose();
    const text = tidyTypedWords(typed);
    const details = await lookupWordDetails(text);
    // No dictionary has a whole sentence, and its card keeps the sign at the end.
    const sign = !details && !suggestion && text.includes(' ') ? SENTENCE_END.exec(typed) : null;
    // The match is an array of one string, so joining it to the text adds just the run of signs,
    // such as ?!.
    setEntity(toEntity(text + (sign ?? ''), details, suggestion));
  }

  async function save({ meaning, type, isWritten }: FlashcardFormValues) {
    if (!entity) return;
    const { originalText, word, pos, phonetic } = entity;
    // The learner may close the dialog or go on to another word during this wait, so afterwards
    // the entity is cleared only if it is still the one that was saved.
    const id = await addWord({
      word: word?.trim() || originalText,
      translation: meaning,
      isWritten,
      level: 'new',
      nextReviewDate: null,
      type,
      pos,
      phonetic,
    });
    // Without a card the dialog stays, with what the learner wrote in it.
    if (id) setEntity((open) => (open === entity ? null : open));
  }

  return (
    <>
      <LearnDraftModal open={open} onClose={onClose} onContinue={(...draft) => void goOn(...draft)} />
      <AddFlashcardModal
        open={entity !== null}
        initialEntity={entity}
        defaultMeaningMode={entity?.faTranslation?.trim() ? 'dictionary' : 'custom'}
        submitting={isPending}
        onSubmit={(values) => void save(values)}
        onClose={() => setEntity(null)}
      />
    </>
  );
}

/**
 * Finds a run of ? and ! after which no letter or digit comes: "Really?!" gives ?!, while "Wait!
 * Stop" gives nothing. A closing quote may follow the sign.
 */
const SENTENCE_END = /[?!]+(?=[^\p{L}\p{N}]*$)/u;

/**
 * Details from the dictionary come before those of the suggestion, field by field. White space in
 * the text makes it a phrase.
 */
function toEntity(text: string, details: WordDetails | null, suggestion: DictionarySuggestion | null): SubtitleEntity {
  const isPhrase = /\s/.test(text);
  const faTranslation = details?.faTranslation ?? suggestion?.faTranslation;
  return {
    originalText: text,
    word: details?.word ?? suggestion?.word ?? text,
    mode: isPhrase ? 'phrase' : 'word',
    type: isPhrase ? 'collocation' : 'word',
    phonetic: details?.phonetic ?? suggestion?.phonetic,
    pos: details?.pos ?? suggestion?.pos,
    definition: details?.definition ?? suggestion?.definition,
    example: details?.example ?? suggestion?.example,
    faTranslation,
    translationFa: faTranslation ?? '',
  };
}
