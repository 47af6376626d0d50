/*
 * Joins the review session to the card on screen: it gathers dictionary data, the film scene and
 * the link to the sibling player, and turns touches into session calls. Revealing, playing the
 * scene and grading also move the onboarding tour on, when there is one, and the tour in turn
 * limits what can be done. One scene serves both the card and the example sheet, which take turns
 * in showing it. Word lookups, edits and deletions go to the sheets owned by the parent.
 */
import { useEffect, useEffectEvent, useRef, useState, type RefObject } from 'react';
import { useTranslation } from 'react-i18next';
import { openInRaziVidove, raziVidoveAnalytics } from '@/account/data/siblingPlayer';
import { raziVidoveSceneUrl } from '@/account/model/playerSceneLink';
import { speakWord } from '@/core/speech/speakWord';
import type { LeitnerWordRow } from '@/leitner/model/leitnerWord';
import type { AppBottomSheetHandle } from '@/shell/kit/AppBottomSheet';
import { haptics } from '@/shell/kit/haptics';
import { BackButtonHold } from '@/shell/kit/sheetParts';
import { useCardDictionary } from '../../data/cardDictionary';
import type { ReviewSession, ReviewSessionState } from '../../data/reviewSession';
import { useHeadScene } from '../../data/useHeadScene';
import type { ReviewGrade } from '../../model/grades';
import { ExampleBottomSheet } from '../ExampleBottomSheet';
import { ReviewQuickActions } from '../ReviewQuickActions';
import { ReviewTourCoach } from '../ReviewTourCoach';
import type { ReviewWordSheetsHandle } from '../ReviewWordSheets';
import type { ReviewTour } from '../useReviewTour';
import { ClassicCard } from './ClassicCard';
import type { CardLayout } from './layouts';

interface ClassicReviewProps {
  session: ReviewSession;
  state: ReviewSessionState;
  head: LeitnerWordRow;
  layout: CardLayout;
  sheets: RefObject<ReviewWordSheetsHandle | null>;
  /** The card is being changed or deleted: no grade and no other change until that is done. */
  isChanging: boolean;
  /** Cards that begin with their scene come in between: the next clip is not this one's business. */
  hasScenes: boolean;
  /** Leads a new learner through the card. */
  tour?: ReviewTour | null;
}

/** The card on screen with all that belongs to it: dictionaries, film scene, examples. */
export function ClassicReview({
  session,
  state,
  head,
  layout,
  sheets,
  isChanging,
  hasScenes,
  tour = null,
}: ClassicReviewProps) {
  const { t } = useTranslation();
  const { queue, isRevealed, turn } = state;
  // Spread into the card below, where it supplies the phonetic text, the definition and the
  // examples.
  const dictionary = useCardDictionary({ word: head.word, contextSentence: head.context_sentence });
  const exampleSheet = useRef<AppBottomSheetHandle>(null);
  const [isExampleOpen, setIsExampleOpen] = useState(false);
  // The example sheet can be opened before the reveal, so either of the two makes the scene count
  // as visible.
  const scene = useHeadScene({ queue, isVisible: isRevealed || isExampleOpen, loadsAhead: !hasScenes });

  const playerLink = usePlayerLink(head);

  // As an effect event it calls the latest pause function without being a dependency. The effect
  // thus runs on mount and when the turn changes, and not whenever the controls are made anew,
  // which could stop a clip that is playing.
  const stopScene = useEffectEvent(scene.controls.pauseSceneAndResetPlaying);
  useEffect(() => stopScene(), [turn]);

  const reveal = () => {
    // While the tour is ending, a touch must not open the answer. Further down, the tour moves on
    // only from its reveal step, so a later reveal does not send it back.
    if (tour?.isEnding) return;
    haptics.tap();
    session.setRevealed(true);
    if (tour?.step === 'reviewReveal') tour.goTo('reviewMeaning');
  };
  const hide = () => {
    // The clip is stopped first, as the answer stays mounted when hidden and would not stop it by
    // going away.
    scene.controls.pauseSceneAndResetPlaying();
    session.setRevealed(false);
  };
  // Without a tour a card can be graded at any time; with one, only at its grade step.
  const isGradable = !tour || tour.step === 'reviewGrade';
  const grade = (given: ReviewGrade) => {
    // The grade bar hears of the tour's limit through gradesEnabled but not of isChanging, so this
    // check is what holds a grade back during a change.
    if (isChanging || !isGradable) return;
    haptics.select();
    session.grade(given);
    tour?.end();
  };
  // Before the sheets are mounted the ref is null, and a lookup does nothing.
  const lookUp = (word: string, sentence: string) => sheets.current?.lookUp(word, sentence);
  const explain = (phrase: string, sentence: string) => sheets.current?.explain(phrase, sentence);

  // While the example sheet is open, the card gets neither scene nor link, so the clip is not
  // shown twice. The link also gives way to a scene that can be played here. The back button hides
  // the answer only outside the tour, and the quick actions are absent during it.
  return (
    <>
      {isRevealed && !tour && <BackButtonHold onPress={hide} />}
      <ClassicCard
        {...dictionary}
        row={head}
        cardsLeft={queue.length}
        turn={turn}
        entries={state.entries}
        layout={layout}
        scene={isExampleOpen ? null : scene}
        playerLink={isExampleOpen || scene.playback ? null : playerLink}
        isRevealed={isRevealed}
        onReveal={reveal}
        onGrade={grade}
        gradesEnabled={isGradable}
        onScenePlay={() => tour?.step === 'reviewScene' && tour.goTo('reviewGrade')}
        onSpeak={(locale) => speakWord(head.word, locale, t('player.pronunciation.unavailable'))}
        onWordLookup={lookUp}
        onPhraseSwipe={explain}
        quickActions={
          !tour && (
            <ReviewQuickActions
              disabled={isChanging}
              onExamplePress={() => {
                // This takes the scene off the card and marks it visible for the sheet, which is
                // then presented.
                setIsExampleOpen(true);
                exampleSheet.current?.present();
              }}
              onEditPress={() => sheets.current?.edit()}
              onDeletePress={() => sheets.current?.askToDelete()}
            />
          )
        }
      />
      <ExampleBottomSheet
        ref={exampleSheet}
        examples={dictionary.examples}
        scene={scene}
        onWordPress={lookUp}
        onExplainExample={(sentence) => explain(sentence, sentence)}
        onDismiss={() => {
          // Gives the scene back to the card, stopped and reset, so it does not play on there by
          // itself.
          setIsExampleOpen(false);
          scene.controls.pauseSceneAndResetPlaying();
        }}
      />
      {tour && <ReviewTourCoach tour={tour} hasScene={scene.playback !== null && scene.canPlay} />}
    </>
  );
}

/** A word that was saved in the sibling player has its scene there. */
function usePlayerLink(card: LeitnerWordRow) {
  const link = raziVidoveSceneUrl(card);
  // Holds the id of the card whose opening failed, not a plain flag. When the next card comes, the
  // ids differ and the note is gone without a reset.
  const [missingFor, setMissingFor] = useState<string | null>(null);
  if (!link) return null;
  return {
    title: card.local_media_title?.trim() || null,
    isMissing: missingFor === card.id,
    // The link and the id are those of the card that was pressed. If another comes up while the
    // player opens, a failure is still noted for the right one.
    async open() {
      const opened = await openInRaziVidove(link);
      raziVidoveAnalytics.sceneOpened({ opened });
      if (!opened) setMissingFor(card.id);
    },
  };
}
