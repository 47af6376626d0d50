/*
 * Runs a whole review: it reads the route parameters, opens a session from them and decides from
 * the session state what is on screen. The queue drives everything: its first entry is the current
 * card, and an empty queue in a ready session means the end. Cards are shown either by
 * SceneReview, in rounds, or by ClassicReview, one after another. Editing, deleting and looking up
 * words go through one shared ref to ReviewWordSheets. The tour, when there is one, replaces the
 * usual way out and switches off scenes and the widget offer.
 */
import { useLocalSearchParams } from 'expo-router';
import { useEffect, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { firstParam } from '@/core/routeParams';
import { useAuthStore } from '@/core/session/authStore';
import { stopSpeaking } from '@/core/speech/speakWord';
import { useLeitnerWordMutations } from '@/leitner/data/cardMutations';
import { useReviewStyle } from '@/leitner/data/reviewStyle';
import { FirstCardsNotice } from '@/leitner/ui/FirstCardsNotice';
import { TourEnding } from '@/onboarding/ui/TourEnding';
import { Screen } from '@/shell/kit/Screen';
import { BackButtonHold } from '@/shell/kit/sheetParts';
import { useAppStore } from '@/shell/preferences/appStore';
import { useWidgetPrompt } from '@/widget/data/widgetPrompt';
import { NokWidgetSheet } from '@/widget/ui/NokWidgetSheet';
import { usePartOfSpeechBackfill } from '../data/cardDictionary';
import { useReviewSession } from '../data/useReviewSession';
import { parseReviewSessionParams } from '../model/reviewParams';
import { progressOfRound, progressOfSession } from '../model/sessionProgress';
import { ClassicReview } from './card/ClassicReview';
import { CARD_LAYOUTS } from './card/layouts';
import { SessionEnd } from './endings/SessionEnd';
import { GlassSurface } from './GlassSurface';
import { ReviewSessionHeader } from './ReviewSessionHeader';
import { ReviewWordSheets, type ReviewWordSheetsHandle } from './ReviewWordSheets';
import { SceneReview } from './scene/SceneReview';
import { useReviewExits } from './useReviewExits';
import { useReviewTour } from './useReviewTour';

/** A review of flashcards, from the first card to what comes after the last one. Its address says which cards. */
export function ReviewScreen() {
  const { t } = useTranslation();
  const address = useLocalSearchParams();
  const params = parseReviewSessionParams(address);
  // Where the review was opened from. It goes to the session and also to useReviewExits, which
  // supplies the ways out.
  const source = firstParam(address.src) ?? null;
  const { session, state } = useReviewSession(params, source);
  const mutations = useLeitnerWordMutations();
  // Filled by ReviewWordSheets at the bottom of the tree and handed to the card views, so that
  // they can open sheets without owning them.
  const sheets = useRef<ReviewWordSheetsHandle>(null);
  const layout = CARD_LAYOUTS[useAppStore((preferences) => preferences.reviewLayout)];
  // An unloaded queue does not count as a card, so the tour is told of one only when the session
  // is ready and has something to show.
  const tour = useReviewTour({ hasCard: state.isReady && state.queue.length > 0 });
  const isTour = tour !== null;
  const hasNok = useAppStore((preferences) => preferences.isLeitnerNokEnabled) && !isTour;
  const { exitReview, goToScenes } = useReviewExits(source);

  const { isReady, queue, total, turn } = state;
  const [head] = queue;
  // Both parts are needed: while the cards are loading the queue may have no head either, and that
  // must not look like the end.
  const isFinished = isReady && !head;
  // The learner's style asks for scenes, but a tour overrides it, and so does a session whose own
  // mode is scene; both go to ClassicReview.
  const hasScenes = useReviewStyle().style === 'scene' && !isTour && params.mode !== 'scene';
  // Before a round starts and while its summary is up, cards are queued but none is being asked.
  const isBetweenRounds = hasScenes && (!state.hasRoundStarted || state.isRoundSummaryShown);
  usePartOfSpeechBackfill(head, session.controller);
  // The effect does nothing but return stopSpeaking as its cleanup. Speech is therefore cut off
  // when the turn changes and when the screen unmounts, not when it first appears.
  useEffect(() => stopSpeaking, [turn]);

  const isSignedIn = useAuthStore((auth) => auth.isAuthenticated);
  const { check, leave, sheet: widgetSheet } = useWidgetPrompt('review');
  const { bottom } = useSafeAreaInsets();
  // A total of zero means there was nothing to review, so an empty session ends without the offer.
  const offersWidget = isFinished && total > 0 && isSignedIn && !isTour;
  useEffect(() => {
    if (offersWidget) check();
  }, [offersWidget, check]);

  // Decides three things below: whether progress is shown, whether the header gets its glass
  // panel, and whether going back leaves at once.
  const isAtCards = isReady && head !== undefined && !isBetweenRounds;
  // With scenes the bar measures the current round and starts over with the next one; otherwise it
  // measures the whole session.
  const progress = hasScenes ? progressOfRound(state.round) : progressOfSession(total, queue.length);
  // Back skips the tour if one is running. During the cards it exits directly; before, between and
  // after them the exit is handed to the widget prompt's leave. The picture turns happy once the
  // answer is revealed, until the scene is over, and is left out when the layout has a big one or
  // a tour runs.
  const header = (
    <ReviewSessionHeader
      progress={isAtCards ? progress : null}
      variant={layout.header}
      nokPose={layout.bigNok || isTour ? null : state.isRevealed && !state.isSceneOver ? 'happy' : 'idle'}
      isTour={isTour}
      onBackPress={tour?.skip ?? (() => (isAtCards ? exitReview() : leave(exitReview)))}
    />
  );
  // SceneReview is mounted whenever scenes are on, with or without a head, since it also covers
  // the time between rounds. ClassicReview needs a ready session and a card.
  return (
    <Screen toTheBottom>
      {layout.headerGlass && isAtCards ? (
        <View className="px-4 pb-3 pt-2">
          <GlassSurface style={{ borderRadius: 28 }}>{header}</GlassSurface>
        </View>
      ) : (
        header
      )}
      {!isReady && <FirstCardsNotice message={t('review.loading_cards')} />}
      {isFinished && (
        <SessionEnd
          session={session}
          state={state}
          mode={params.mode}
          hasNok={hasNok}
          onDone={() => leave(exitReview)}
          onScene={goToScenes}
        />
      )}
      {hasScenes ? (
        <SceneReview
          session={session}
          state={state}
          layout={layout}
          sheets={sheets}
          isChanging={mutations.isPending}
          onFinish={() => leave(exitReview)}
        />
      ) : (
        isReady &&
        head && (
          <ClassicReview
            session={session}
            state={state}
            head={head}
            layout={layout}
            sheets={sheets}
            isChanging={mutations.isPending}
            hasScenes={false}
            tour={tour}
          />
        )
      )}
      {tour && <BackButtonHold onPress={tour.skip} />}
      {tour?.isEnding && <TourEnding onSignUp={tour.signUp} onLater={tour.later} />}
      <ReviewWordSheets ref={sheets} head={head} queue={session.controller} mutations={mutations} />
      {widgetSheet && <NokWidgetSheet {...widgetSheet} bottomInset={bottom} />}
    </Screen>
  );
}
