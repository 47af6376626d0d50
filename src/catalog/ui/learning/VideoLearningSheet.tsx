/*
 * Shows a video's learning items of one category in a bottom sheet and lets the learner replay a
 * scene, hear a phrase, open a grammar concept, or add and remove a Leitner card. Items come from
 * useLearningItems and cards from the Leitner query; the two are joined by normalized phrase, so a
 * row knows whether it is saved. Saving and removing run through a dialog and a second sheet
 * rendered beside the main one. Leaving for another route calls onClose before the push.
 */
import { BottomSheetFlatList } from '@gorhom/bottom-sheet';
import { useQuery } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { speakWord } from '@/core/speech/speakWord';
import { normalizeWordKey } from '@/core/text/wordKey';
import { useUserDatabase } from '@/core/userDatabase';
import { useDictionaryReady } from '@/dictionary/data/useDictionaryReady';
import { useLeitnerWordMutations } from '@/leitner/data/cardMutations';
import { leitnerWordsQuery } from '@/leitner/data/leitnerCache';
import type { LeitnerWordRow } from '@/leitner/model/leitnerWord';
import { DeleteWordConfirmBottomSheet } from '@/leitner/ui/DeleteWordConfirmBottomSheet';
import { AppBottomSheet, type AppBottomSheetHandle } from '@/shell/kit/AppBottomSheet';
import { AppText } from '@/shell/kit/AppText';
import { Notice } from '@/shell/kit/Notice';
import { useIsDark } from '@/shell/theme/useIsDark';
import { useLearningItems } from '../../data/learningItems';
import {
  learningCategoryAccent,
  learningCategorySheetTitleKey,
  type LearningCategory,
} from '../../model/learningCategories';
import type { VideoLearningItem } from '../../model/learningItems';
import { LearningVocabLoading } from './LearningVocabLoading';
import { SaveItemDialog } from './SaveItemDialog';
import { ScenePanel } from './ScenePanel';
import { VideoLearningListItem } from './VideoLearningListItem';

interface VideoLearningSheetProps {
  videoId: string;
  category: LearningCategory;
  /** The sheet has closed, or leads on to another screen. */
  onClose: () => void;
}

/** Everything of one kind that a video teaches, to be heard, watched in its scene and saved. It opens when it is mounted. */
export function VideoLearningSheet({ videoId, category, onClose }: VideoLearningSheetProps) {
  const { t } = useTranslation();
  const router = useRouter();
  const db = useUserDatabase();
  const { bottom } = useSafeAreaInsets();
  const accent = learningCategoryAccent(category, useIsDark());
  const sheet = useRef<AppBottomSheetHandle>(null);
  const removal = useRef<AppBottomSheetHandle>(null);
  // The item is wrapped in a new object on each press, so asking for the scene that is already
  // showing still changes the state and hands ScenePanel a new request. With the bare item, React
  // would see the same value and skip the update.
  const [scene, setScene] = useState<{ item: VideoLearningItem } | null>(null);
  const [toSave, setToSave] = useState<VideoLearningItem | null>(null);
  const [toRemove, setToRemove] = useState<LeitnerWordRow | null>(null);
  const { items, isLoading, accessError, refetch } = useLearningItems(videoId, category);
  const { data: cards = [] } = useQuery(leitnerWordsQuery(db));
  const { deleteWord, isPending: isDeleting } = useLeitnerWordMutations();
  // Both the saved mark on a row and toggleSaved read this index with the same key, so what the
  // mark shows and what a press does agree. Until the query has data, cards is an empty array and
  // no row counts as saved.
  const cardsByWord = indexByWord(cards);
  const isDictionaryReady = useDictionaryReady();

  // The modal sheet stays hidden until present is called, and its ref is filled only after the
  // first commit, hence an effect and not a call during render.
  useEffect(() => sheet.current?.present(), []);
  // As an effect event this sees the latest onClose without being a dependency, so a parent that
  // passes a new callback on each render does not run the effect below again and push the route
  // twice.
  const leadTo = useEffectEvent((open: () => void) => {
    onClose();
    open();
  });
  const isRefused = accessError === 'unauthorized';
  // An unauthorized answer closes the sheet and leads to sign-in. Other access errors stay here
  // and are shown in the list's empty state, where no_subtitles has a message of its own and the
  // rest share the general one.
  useEffect(() => {
    if (isRefused) leadTo(() => router.push('/auth'));
  }, [isRefused, router]);

  // Without a card for the phrase, the item goes to the save dialog. With one, the stored card and
  // not the item is kept, because deleteWord needs the Leitner row; nothing is deleted until the
  // learner confirms.
  const toggleSaved = (item: VideoLearningItem) => {
    const card = cardsByWord.get(normalizeWordKey(item.phrase));
    if (!card) return setToSave(item);
    setToRemove(card);
    removal.current?.present();
  };
  const openConcept = ({ conceptKey = '' }: VideoLearningItem) => {
    onClose();
    router.push({ pathname: '/grammar-concept/[conceptKey]', params: { conceptKey } });
  };
  // The save dialog clears toSave only if it still holds the item that the dialog was opened for,
  // so a late close from one dialog cannot shut the next. The removal sheet stays mounted so that
  // its ref is ready for toggleSaved, and confirming does nothing while toRemove is null.
  return (
    <>
      <AppBottomSheet
        ref={sheet}
        title={t(learningCategorySheetTitleKey(category))}
        snapPoints={SNAP_POINTS}
        enableDynamicSizing={false}
        onDismiss={onClose}
      >
        {scene && <ScenePanel videoId={videoId} request={scene} accent={accent} onClose={() => setScene(null)} />}
        {isLoading ? (
          <LearningVocabLoading accent={accent} />
        ) : (
          <BottomSheetFlatList
            data={items}
            keyExtractor={({ id }: VideoLearningItem) => id}
            showsVerticalScrollIndicator={false}
            contentContainerStyle={{
              flexGrow: 1,
              gap: 12,
              paddingHorizontal: 20,
              paddingTop: 8,
              paddingBottom: Math.max(bottom, 16) + 24,
            }}
            ListEmptyComponent={
              accessError ? (
                <Notice
                  kind="failed"
                  message={t(
                    accessError === 'no_subtitles' ? 'details.learning.no_subtitles' : 'details.learning.error',
                  )}
                  retryLabel={t('details.learning.retry')}
                  onRetry={refetch}
                />
              ) : (
                <View className="grow items-center justify-center px-6 py-10">
                  <AppText className="text-center text-base" style={{ color: accent.text }}>
                    {t('details.learning.empty')}
                  </AppText>
                </View>
              )
            }
            renderItem={({ item }: { item: VideoLearningItem }) => (
              <VideoLearningListItem
                item={item}
                isActive={item.id === scene?.item.id}
                isInLeitner={cardsByWord.has(normalizeWordKey(item.phrase))}
                isDictionaryReady={isDictionaryReady}
                onWatchScene={() => setScene({ item })}
                onToggleSaved={toggleSaved}
                onSpeak={({ phrase }, voice) => speakWord(phrase, voice, t('player.pronunciation.unavailable'))}
                onOpenConcept={openConcept}
              />
            )}
          />
        )}
      </AppBottomSheet>
      {toSave && (
        <SaveItemDialog
          item={toSave}
          videoId={videoId}
          onClose={() => setToSave((open) => (open === toSave ? null : open))}
        />
      )}
      <DeleteWordConfirmBottomSheet
        ref={removal}
        stackBehavior="push"
        wordLabel={toRemove?.word}
        confirming={isDeleting}
        onConfirm={() => toRemove && void deleteWord(toRemove)}
      />
    </>
  );
}

/**
 * Kept at module level so that the sheet gets the same array on each render.
 */
const SNAP_POINTS = ['82%', '92%'];

/** A phrase counts as saved whatever kind of card it is on; of several cards the first counts. */
function indexByWord(cards: LeitnerWordRow[]): Map<string, LeitnerWordRow> {
  const index = new Map<string, LeitnerWordRow>();
  for (const card of cards) {
    // The stored key wins; a blank one falls back to a key made from the word itself. A card whose
    // key is still empty is left out, or it would match a phrase that also normalizes to nothing.
    const key = card.normalized_word.trim() || normalizeWordKey(card.word);
    if (key && !index.has(key)) index.set(key, card);
  }
  return index;
}
