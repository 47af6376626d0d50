import { useImperativeHandle, type Ref } from 'react';
import { WhileInFront } from '@/shell/routing/WhileInFront';
import { openAiScholarForSentence } from '../data/openAiScholarForSentence';
import { onAddAiScholarToLeitner } from '../data/saveLookedUpWord';
import { useReviewWordActions } from '../data/useReviewWordLookup';
import { useWordSheetStore } from '../data/wordSheetStore';
import { WordSheets } from './WordSheets';

export interface PathWordSheetHandle {
  /** Looks up a word that was tapped in a line. */
  open(word: string, line: string): void;
  /** Has the AI explain a phrase that was selected in a line. */
  explain(phrase: string, line: string): void;
}

interface PathWordSheetHostProps {
  ref: Ref<PathWordSheetHandle>;
  videoId?: string;
  /** Where the clip begins in its film, in whole seconds. */
  videoTimestamp: number | null;
  /** The clip's lines in their order. */
  lines: readonly string[] | null;
}

/** Word sheet, explanation and card dialog for a screen whose clip is not the player's. It stands last in its screen. */
export function PathWordSheetHost({ ref, videoId, videoTimestamp, lines }: PathWordSheetHostProps) {
  const { words, isAddFlashcardPending, ...lookup } = useReviewWordActions({ videoId, videoTimestamp });

  const explain = (phrase: string, line: string | undefined) => {
    if (!phrase.trim()) return;
    lookup.closeWordLookup();
    useWordSheetStore.getState().setAddFlashcardModalOpen(false);
    openAiScholarForSentence(phrase, line, lines ?? []);
  };

  const openAiScholarFromWordSheet = () => {
    const entity = useWordSheetStore.getState().selectedSubtitleEntity;
    if (entity) explain(entity.originalText, entity.contextSentence);
  };

  useImperativeHandle(ref, () => ({ open: (word, line) => void lookup.openWordLookup(word, line), explain }));

  return (
    <WhileInFront>
      <WordSheets
        words={{ ...words, openAiScholarFromWordSheet, onAddAiScholarToLeitner }}
        isSavingCard={isAddFlashcardPending}
        addingToLeitner={isAddFlashcardPending}
      />
    </WhileInFront>
  );
}
