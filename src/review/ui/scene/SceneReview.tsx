/*
 * Runs the screen of a review held in rounds: the start panel, then the cards, with a summary when
 * the session asks for one. All progress lives in the session state; this code only chooses the
 * view and sends presses back to the session. The first row of the queue is the current card,
 * drawn by SceneHead if it has a scene and by ClassicReview if not. Clips for the queue come from
 * one useSceneClips call, shared by the panels and the cards.
 */
import { useRef, type RefObject } from 'react';
import { useTranslation } from 'react-i18next';
import { speakWord } from '@/core/speech/speakWord';
import type { LeitnerWordRow } from '@/leitner/model/leitnerWord';
import type { AppBottomSheetHandle } from '@/shell/kit/AppBottomSheet';
import { haptics } from '@/shell/kit/haptics';
import { useCardDictionary } from '../../data/cardDictionary';
import { reviewAnalytics } from '../../data/reviewAnalytics';
import type { ReviewSession, ReviewSessionState } from '../../data/reviewSession';
import { useSceneClips } from '../../data/useSceneClips';
import { buildReviewCard } from '../../model/reviewCard';
import { CARDS_PER_ROUND } from '../../model/sceneRound';
import { ClassicReview } from '../card/ClassicReview';
import type { CardLayout } from '../card/layouts';
import { ExampleBottomSheet } from '../ExampleBottomSheet';
import { ReviewGradeBar } from '../ReviewGradeBar';
import { ReviewQuickActions } from '../ReviewQuickActions';
import type { ReviewWordSheetsHandle } from '../ReviewWordSheets';
import { ReviewSceneCard } from './ReviewSceneCard';
import { ReviewRoundStart, ReviewRoundSummary } from './RoundPanels';

interface SceneReviewProps {
  session: ReviewSession;
  state: ReviewSessionState;
  layout: CardLayout;
  sheets: RefObject<ReviewWordSheetsHandle | null>;
  /**
   * While true, grades are ignored and the quick actions are disabled.
   */
  isChanging: boolean;
  onFinish: () => void;
}

/** A review in short rounds, in which each card begins with its film scene. A card without one is a classic card. */
export function SceneReview({ session, state, layout, sheets, isChanging, onFinish }: SceneReviewProps) {
  const { queue, round, isReady, hasRoundStarted } = state;
  // Called above the early returns, as a hook must be. It learns of the queue before the round
  // starts, which lets the start panel report on the first scene.
  const scenes = useSceneClips({ queue, isEnabled: isReady, hasStarted: hasRoundStarted });
  const [head] = queue;
  // An empty queue ends here, before the summary check, so the summary below has at least one card
  // remaining.
  if (!isReady || !head) return null;
  if (!hasRoundStarted) {
    // Takes at least the first card. With a round size of 0 the list would be empty, and every()
    // would then answer true and promise scenes that nobody looked for.
    const cards = queue.slice(0, Math.max(1, round.size));
    // The Set drops repeated films and the filter drops cards without a title. Five cards from two
    // films give two titles; at most three are passed on.
    const titles = new Set(cards.map((row) => scenes.clipOf(row)?.title).filter((title) => title != null));
    return (
      <ReviewRoundStart
        count={round.size}
        withScenes={cards.every(scenes.hasScene)}
        titles={[...titles].slice(0, 3)}
        firstSceneReady={scenes.hasScene(head) ? scenes.stateOf(head) === 'ready' : null}
        onStart={session.startRound}
      />
    );
  }
  // Comes before the cards, because the queue already holds the next card while the summary is
  // shown.
  if (state.isRoundSummaryShown) {
    return (
      <ReviewRoundSummary
        roundIndex={round.index}
        items={round.items}
        remaining={queue.length}
        nextCount={Math.min(CARDS_PER_ROUND, queue.length)}
        onNext={session.nextRound}
        onFinish={onFinish}
      />
    );
  }
  // Props that both kinds of card need; head is the same row for either.
  const shared = { session, sheets, isChanging, head };
  // Decided anew on each render, so a card that loses its scene while on screen changes to the
  // classic view.
  if (!scenes.hasScene(head)) return <ClassicReview {...shared} state={state} layout={layout} hasScenes />;
  // The turn as key forces a fresh mount for each turn, even if the same word comes up again.
  // Without it the next card would inherit the old SceneAutoplay and its first-frame flag.
  return <SceneHead key={state.turn} {...shared} isRevealed={state.isRevealed} scenes={scenes} />;
}

interface SceneHeadProps extends Pick<SceneReviewProps, 'session' | 'sheets' | 'isChanging'> {
  head: LeitnerWordRow;
  isRevealed: boolean;
  scenes: ReturnType<typeof useSceneClips>;
}

/**
 * Joins one scene card to the session, the dictionary, the analytics and the sheets. It keeps no
 * reveal state of its own: the scene reports its end, the session is told, and isRevealed comes
 * back as a prop.
 */
function SceneHead({ session, sheets, isChanging, head, isRevealed, scenes }: SceneHeadProps) {
  const { t } = useTranslation();
  const card = buildReviewCard(head);
  const { phonetic, definition, examples } = useCardDictionary(card);
  // The example sheet belongs to this card, whereas editing, deleting, looking up and explaining
  // go through the sheets handle from above.
  const exampleSheet = useRef<AppBottomSheetHandle>(null);
  // May be null while the clip is looked for, which is why the played event falls back to 'window'
  // as its source.
  const clip = scenes.clipOf(head);
  return (
    <>
      <ReviewSceneCard
        clip={clip}
        player={scenes.playerOf(head)}
        slotState={scenes.stateOf(head)}
        word={card.word}
        phonetic={phonetic}
        meaning={card.meaning}
        definition={definition}
        revealed={isRevealed}
        onReveal={() => {
          // The scene's reveal callback leads here whether it ended or was skipped, so both give
          // the same tap.
          haptics.tap();
          session.revealAfterScene();
        }}
        onPlayed={(waitMs, ready) =>
          reviewAnalytics.scenePlayed({ waitMs, ready, autoplay: true, clipSource: clip?.source ?? 'window' })
        }
        onUnavailable={(reason, waitMs) => scenes.giveUp(head, reason, waitMs)}
        onVideoRestarted={(waitMs) => reviewAnalytics.sceneVideoRestarted({ waitMs })}
        onReplay={(replayIndex) => reviewAnalytics.sceneReplayed({ replayIndex })}
        onSpeak={() => speakWord(card.word, 'en-US', t('player.pronunciation.unavailable'))}
        quickActions={
          <ReviewQuickActions
            disabled={isChanging}
            onExamplePress={() => exampleSheet.current?.present()}
            onEditPress={() => sheets.current?.edit()}
            onDeletePress={() => sheets.current?.askToDelete()}
          />
        }
        gradeBar={
          <ReviewGradeBar
            level={head.level}
            variant="primary"
            gradesEnabled={isRevealed}
            onGrade={(grade) => {
              // Stops a second press from grading again while a change is under way. It stands
              // before the haptic, so an ignored press gives no false confirmation.
              if (isChanging) return;
              haptics.select();
              session.grade(grade);
            }}
          />
        }
      />
      <ExampleBottomSheet
        ref={exampleSheet}
        examples={examples}
        scene={null}
        onWordPress={(word, sentence) => sheets.current?.lookUp(word, sentence)}
        onExplainExample={(sentence) => sheets.current?.explain(sentence, sentence)}
        onDismiss={() => undefined}
      />
    </>
  );
}
