/*
 * Shows the flashcard of one word where it exists, and otherwise a button that adds it. Which of
 * the two appears depends only on the query over the saved cards: nothing here switches by hand
 * after a card is added or deleted, the panel follows the rows. SavedCard shows the level, the
 * sentence and the ways to the scene, and asks for confirmation before it deletes.
 */
import { useQuery } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import Bookmark from 'lucide-react-native/icons/bookmark';
import Clapperboard from 'lucide-react-native/icons/clapperboard';
import Plus from 'lucide-react-native/icons/plus';
import Trash from 'lucide-react-native/icons/trash-2';
import { useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { StartWatchSessionDtoSource } from '@/api/model/startWatchSessionDtoSource';
import { enContentText } from '@/core/text/textStyles';
import { normalizeWordKey } from '@/core/text/wordKey';
import { useUserDatabase } from '@/core/userDatabase';
import { playerHref } from '@/player/model/playerHref';
import type { AppBottomSheetHandle } from '@/shell/kit/AppBottomSheet';
import { AppText } from '@/shell/kit/AppText';
import { Card } from '@/shell/kit/Card';
import { MainButton } from '@/shell/kit/MainButton';
import { useColors } from '@/shell/theme/useColors';
import { useAddLeitnerWord } from '../data/addWord';
import { useLeitnerWordMutations } from '../data/cardMutations';
import { leitnerWordsQuery } from '../data/leitnerCache';
import { sceneStartSeconds } from '../model/cardTimes';
import type { LeitnerWordRow } from '../model/leitnerWord';
import { DeleteWordConfirmBottomSheet } from './DeleteWordConfirmBottomSheet';
import { LEITNER_LEVEL_DOT } from './levelDot';
import { useReviewLine } from './useReviewLine';

interface WordFlashcardPanelProps {
  /** Empty when the address names no word. */
  word: string;
  /** A word without a translation cannot become a card. */
  translation: string;
  pos: string;
  phonetic: string;
}

/** On the word screen: the word's flashcard, or the button that makes one. */
export function WordFlashcardPanel({ word, translation, pos, phonetic }: WordFlashcardPanelProps) {
  const { t } = useTranslation();
  const db = useUserDatabase();
  // Rows are matched by their normalized form, so the word must go through the same normalizing
  // before it is compared.
  const key = normalizeWordKey(word);
  const { data: card } = useQuery({
    ...leitnerWordsQuery(db),
    // This is the same query that the list of words reads, narrowed here to one row. An empty key
    // is answered with undefined before any row is looked at, so a screen without a word cannot
    // pick up a card by accident.
    select: (rows) => (key === '' ? undefined : rows.find((row) => row.normalized_word === key)),
  });
  const { addWord, isPending } = useAddLeitnerWord();
  // The new card starts in the box 'new' with the present moment as its review date, so it is due
  // at once. The button is disabled while an addition runs, which keeps a second press from adding
  // the word again.
  const add = () =>
    void addWord({ word, translation, level: 'new', nextReviewDate: new Date().toISOString(), pos, phonetic });
  return (
    <Card title={t('word_detail.leitner')}>
      {card ? (
        <SavedCard card={card} />
      ) : (
        <MainButton
          icon={Plus}
          label={t('word_detail.add_to_leitner')}
          disabled={isPending || word === '' || translation === ''}
          onPress={add}
        />
      )}
    </Card>
  );
}

function SavedCard({ card }: { card: LeitnerWordRow }) {
  const { t } = useTranslation();
  const router = useRouter();
  const { primary } = useColors();
  const reviewLine = useReviewLine();
  // One isPending serves two places: it disables the remove button and tells the confirmation
  // sheet that the deletion is under way.
  const { deleteWord, isPending } = useLeitnerWordMutations();
  // The sheet is part of the tree the whole time; the remove button only opens it through this
  // handle, and the deletion itself waits for onConfirm.
  const confirmation = useRef<AppBottomSheetHandle>(null);
  const { video_id: videoId, context_sentence: sentence } = card;
  // The id is passed in because videoId can be missing: the button exists only where there is one,
  // and there the type is narrowed to a string.
  const watch = (id: string) =>
    router.push(playerHref(id, StartWatchSessionDtoSource.other, { startAtSeconds: sceneStartSeconds(card) }));
  // The two buttons share the row 3 to 2, so watching takes three fifths of the width left by the
  // gap. Without a video the remove button stands alone and fills the row.
  return (
    <>
      <View className="flex-row items-center gap-2">
        <Bookmark size={18} color={primary} fill={primary} />
        <AppText className="flex-1 text-base font-medium">{t('word_detail.in_leitner')}</AppText>
      </View>
      <View className="flex-row items-center gap-2">
        <View className="mx-1 size-2.5 rounded-full" style={{ backgroundColor: LEITNER_LEVEL_DOT[card.level] }} />
        <AppText className="flex-1 text-sm text-noka-text-secondary">{reviewLine(card)}</AppText>
      </View>
      {sentence ? (
        <AppText style={enContentText} className="text-base text-noka-text-secondary">
          {`“${sentence}”`}
        </AppText>
      ) : null}
      <View className="mt-2 flex-row gap-3">
        {videoId && (
          <MainButton
            icon={Clapperboard}
            label={t('leitner_words.watch_scene')}
            onPress={() => watch(videoId)}
            style={{ flex: 3 }}
          />
        )}
        <MainButton
          kind="remove"
          icon={Trash}
          label={t('word_detail.remove_from_leitner')}
          disabled={isPending}
          onPress={() => confirmation.current?.present()}
          style={{ flex: 2 }}
        />
      </View>
      <DeleteWordConfirmBottomSheet
        ref={confirmation}
        wordLabel={card.word}
        confirming={isPending}
        onConfirm={() => void deleteWord(card)}
      />
    </>
  );
}
