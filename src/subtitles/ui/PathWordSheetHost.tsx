import { useImperativeHandle, type Ref } from 'react';
import { useAddLeitnerWord } from '@/leitner/data/addWord';
import type { FlashcardFormValues } from '@/leitner/model/flashcardForm';
import { AddFlashcardModal } from '@/leitner/ui/AddFlashcardModal';
import { WhileInFront } from '@/shell/routing/WhileInFront';
import { useAiScholarSheetStore } from '../data/aiScholarSheetStore';
import { useReviewWordLookup } from '../data/useReviewWordLookup';
import { useWordSheetStore } from '../data/wordSheetStore';
import { buildExplainContext } from '../model/explainContext';
import { entityOfExplanation } from '../model/selectedEntity';
import { newCardOf } from '../model/subtitleEntity';
import { AiScholarBottomSheet } from './AiScholarBottomSheet';
import { WordDefinitionModal } from './WordDefinitionModal';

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

const sheet = useWordSheetStore.getState;
const explanation = useAiScholarSheetStore.getState;

/** Word sheet, explanation and card dialog for a screen whose clip is not the player's. It stands last in its screen. */
export function PathWordSheetHost({ ref, videoId, videoTimestamp, lines }: PathWordSheetHostProps) {
  const { openWordLookup, lookupWordFromExample, closeWordLookup, openFullWordDetails } = useReviewWordLookup();
  const { addWord, isPending } = useAddLeitnerWord();

  const explain = (selected: string, text: string | undefined) => {
    const phrase = selected.trim();
    if (!phrase) return;
    const line = text?.trim() || phrase;
    const cues = (lines ?? []).map((entry) => ({ text: entry }));
    const place = cues.findIndex((cue) => cue.text.trim() === line);
    closeWordLookup();
    sheet().setAddFlashcardModalOpen(false);
    explanation().setRequest({
      selectedPhrase: phrase,
      context: place < 0 ? { currentLine: line } : buildExplainContext(cues, place),
      cueText: line,
    });
  };

  const saveCard = async (values: FlashcardFormValues) => {
    const entity = sheet().selectedSubtitleEntity;
    const word = entity?.originalText.trim();
    if (!entity || !word) return;
    const id = await addWord({ ...newCardOf(entity, values), word, videoId, videoTimestamp }).catch(() => null);
    if (!id) return; // the dialog stays, with what the learner wrote in it
    sheet().setAddFlashcardModalOpen(false);
    closeWordLookup();
    explanation().reset();
  };

  useImperativeHandle(ref, () => ({ open: (word, line) => void openWordLookup(word, line), explain }));

  return (
    <WhileInFront>
      <WordDefinitionModal
        onClose={closeWordLookup}
        onLookupWord={(word) => void lookupWordFromExample(word)}
        onOpenFullDetails={openFullWordDetails}
        onAddToLeitner={() => sheet().setAddFlashcardModalOpen(true)}
        onExplainWithAi={() => {
          const entity = sheet().selectedSubtitleEntity;
          if (entity) explain(entity.originalText, entity.contextSentence);
        }}
      />
      <AiScholarBottomSheet
        onClose={explanation().reset}
        addingToLeitner={isPending}
        onAddToLeitner={() => {
          const entity = entityOfExplanation(explanation());
          if (!entity) return;
          sheet().setSelectedSubtitleEntity(entity);
          sheet().setAddFlashcardModalOpen(true);
        }}
      />
      <AddFlashcardModal
        onClose={() => sheet().setAddFlashcardModalOpen(false)}
        onSubmit={(values) => void saveCard(values)}
        submitting={isPending}
      />
    </WhileInFront>
  );
}
