import { useImperativeHandle, useRef, useState, type ComponentProps, type Ref } from 'react';
import type { useLeitnerWordMutations } from '@/leitner/data/cardMutations';
import type { FlashcardFormValues } from '@/leitner/model/flashcardForm';
import { typeOfCard, type LeitnerWordRow } from '@/leitner/model/leitnerWord';
import { AddFlashcardModal } from '@/leitner/ui/AddFlashcardModal';
import { DeleteWordConfirmBottomSheet } from '@/leitner/ui/DeleteWordConfirmBottomSheet';
import type { AppBottomSheetHandle } from '@/shell/kit/AppBottomSheet';
import { WhileInFront } from '@/shell/routing/WhileInFront';
import { openAiScholarForSentence } from '@/subtitles/data/openAiScholarForSentence';
import { useReviewWordActions } from '@/subtitles/data/useReviewWordLookup';
import { WordSheets } from '@/subtitles/ui/WordSheets';
import type { ReviewQueueController } from '../model/reviewQueue';

export interface ReviewWordSheetsHandle {
  /** A word that was tapped in a sentence. */
  lookUp(word: string, sentence: string): void;
  /** A phrase that was selected in a sentence, or the whole of it. */
  explain(phrase: string, sentence: string): void;
  edit(): void;
  askToDelete(): void;
}

interface ReviewWordSheetsProps {
  ref: Ref<ReviewWordSheetsHandle>;
  /** The card on screen. */
  head: LeitnerWordRow | undefined;
  queue: ReviewQueueController;
  mutations: ReturnType<typeof useLeitnerWordMutations>;
}

/** Everything that opens over a review: looked-up words, explanations, new cards, and what changes the card on screen. */
export function ReviewWordSheets({ ref, head, queue, mutations }: ReviewWordSheetsProps) {
  const { openWordLookup, closeWordLookup, words, isAddFlashcardPending } = useReviewWordActions(
    { videoId: head?.video_id, videoTimestamp: head?.video_timestamp },
    queue,
  );
  const { deleteWord, updateWord, isPending: isChanging } = mutations;
  const [isEditing, setIsEditing] = useState(false);
  /** Its word stays in the question while the question closes and the next card is there already. */
  const [unwanted, setUnwanted] = useState<LeitnerWordRow>();
  const deletion = useRef<AppBottomSheetHandle>(null);

  useImperativeHandle(ref, () => ({
    lookUp: (word, sentence) => void openWordLookup(word, sentence),
    explain(phrase, sentence) {
      closeWordLookup();
      openAiScholarForSentence(phrase, sentence);
    },
    edit: () => !isChanging && setIsEditing(true),
    askToDelete() {
      if (isChanging) return;
      setUnwanted(head);
      deletion.current?.present();
    },
  }));

  return (
    <WhileInFront>
      <WordSheets words={words} isSavingCard={isAddFlashcardPending} />
      <DeleteWordConfirmBottomSheet
        ref={deletion}
        wordLabel={unwanted?.word}
        confirming={isChanging}
        onConfirm={() => unwanted && void deleteWord(unwanted, queue)}
      />
      {head && (
        <CardEditor
          key={head.id}
          card={head}
          open={isEditing}
          submitting={isChanging}
          onClose={() => setIsEditing(false)}
          onSave={(values) => updateWord(head, values, queue)}
        />
      )}
    </WhileInFront>
  );
}

interface CardEditorProps extends Pick<ComponentProps<typeof AddFlashcardModal>, 'open' | 'submitting' | 'onClose'> {
  card: LeitnerWordRow;
  onSave: (values: FlashcardFormValues) => Promise<boolean>;
}

/** What could not be saved is there when the editor is opened again, until the learner leaves the card. */
function CardEditor({ card, onSave, ...dialog }: CardEditorProps) {
  const { word, translation } = card;
  const [unsaved, setUnsaved] = useState<FlashcardFormValues | null>(null);
  return (
    <AddFlashcardModal
      {...dialog}
      initialValues={{ word, meaning: unsaved?.meaning ?? translation, type: unsaved?.type ?? typeOfCard(card) }}
      initialEntity={{ originalText: word, word, faTranslation: translation }}
      defaultMeaningMode="custom"
      onSubmit={(values) => {
        dialog.onClose();
        setUnsaved(values);
        void onSave(values).then((isSaved) => isSaved && setUnsaved(null));
      }}
    />
  );
}
