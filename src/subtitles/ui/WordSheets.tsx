import { AddFlashcardModal } from '@/leitner/ui/AddFlashcardModal';
import type { PlayerWordActions } from '../data/playerWordActions';
import type { useReviewWordActions } from '../data/useReviewWordLookup';
import type { AddedWordKeys } from '../model/savedWordMarks';
import { AiScholarBottomSheet } from './AiScholarBottomSheet';
import { WordDefinitionModal } from './WordDefinitionModal';

type Optional = 'openAiScholarFromWordSheet' | 'onAddAiScholarToLeitner' | 'closeAiScholarWithoutResume';

interface WordSheetsProps {
  /** What the learner can do in them. Without an action there is no button for it. */
  words: ReturnType<typeof useReviewWordActions>['words'] & Partial<Pick<PlayerWordActions, Optional>>;
  isSavingCard: boolean;
  /** Tells it on the explanation's button, too. */
  addingToLeitner?: boolean;
  addedWordKeys?: AddedWordKeys;
}

/** Meaning, explanation and card dialog for what the learner asks about in the screen that is in front. */
export function WordSheets({ words, isSavingCard, addingToLeitner, addedWordKeys }: WordSheetsProps) {
  const cardDialog = (
    <AddFlashcardModal
      onClose={words.closeAddFlashcardModal}
      onSubmit={(values) => void words.submitAddFlashcard(values)}
      submitting={isSavingCard}
    />
  );
  return (
    <>
      <WordDefinitionModal
        onClose={words.onCloseWordDefinition}
        onOpenFullDetails={words.onOpenFullDetails}
        onAddToLeitner={words.onAddToLeitner}
        onLookupWord={words.onLookupWord}
        onExplainWithAi={words.openAiScholarFromWordSheet}
        addedWordKeys={addedWordKeys}
        overlayContent={cardDialog}
      />
      <AiScholarBottomSheet
        onClose={words.closeAiScholar}
        onCloseWithoutResume={words.closeAiScholarWithoutResume}
        onAddToLeitner={words.onAddAiScholarToLeitner}
        addingToLeitner={addingToLeitner}
        overlayContent={cardDialog}
      />
    </>
  );
}
