/*
 * Opens the flashcard form for a new card or for an existing one, and the sheet that confirms a
 * deletion. The forms follow React state, while the sheet is opened through its ref. Submitting
 * only closes the form, so no card is saved or deleted here.
 */
import { useRef, useState } from 'react';
import { AddFlashcardModal } from '@/leitner/ui/AddFlashcardModal';
import { DeleteWordConfirmBottomSheet } from '@/leitner/ui/DeleteWordConfirmBottomSheet';
import type { AppBottomSheetHandle } from '@/shell/kit/AppBottomSheet';
import { MainButton } from '@/shell/kit/MainButton';
import type { SubtitleEntity } from '@/subtitles/model/subtitleEntity';

/**
 * Pairs of button label and word. The label is also the React key, so it has to be unique.
 */
const ENTITIES: [string, SubtitleEntity][] = [
  ['Word', { originalText: 'home' }],
  ['Idiom with a meaning', { originalText: 'a piece of cake', phraseType: 'IDIOM', faTranslation: 'مثل آب خوردن' }],
  ['Explained by the AI', { originalText: 'get cold feet', translationFa: 'جا زدن', translationSource: 'ai' }],
  ['Unknown', { originalText: 'supercalifragilisticexpialidocious' }],
];

export function FlashcardSection() {
  // Doubles as the open flag of the first form: a word opens it with that word, null closes it.
  const [entity, setEntity] = useState<SubtitleEntity | null>(null);
  const [isEditing, setIsEditing] = useState(false);
  // The ref is null until the sheet is mounted, hence the optional call.
  const confirmation = useRef<AppBottomSheetHandle>(null);
  // Serves both forms, so it clears both states; the one that was not open is already at its
  // closed value.
  const close = () => {
    setEntity(null);
    setIsEditing(false);
  };
  return (
    <>
      {ENTITIES.map(([name, own]) => (
        <MainButton key={name} kind="secondary" label={name} onPress={() => setEntity(own)} />
      ))}
      <MainButton kind="secondary" label="Edit" onPress={() => setIsEditing(true)} />
      <MainButton kind="remove" label="Delete" onPress={() => confirmation.current?.present()} />
      <AddFlashcardModal open={entity !== null} initialEntity={entity} onClose={close} onSubmit={close} />
      <AddFlashcardModal
        open={isEditing}
        initialEntity={{ originalText: 'calm down' }}
        initialValues={{ word: 'calm down', meaning: 'آرام شدن', type: 'grammar' }}
        onClose={close}
        onSubmit={close}
      />
      <DeleteWordConfirmBottomSheet ref={confirmation} wordLabel="a piece of cake" onConfirm={close} />
    </>
  );
}
