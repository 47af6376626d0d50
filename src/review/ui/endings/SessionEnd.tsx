/*
 * Chooses the closing screen of a review session from its total, its mode, the ending state and
 * whether Nok takes part. The checks run in a fixed order: wait for the milestone check, then the
 * milestone page, then the Nok page, and last the plain card. Without Nok the plain card is the
 * only outcome. Every page is wrapped in PopIn, which stays mounted when one page directly
 * replaces another. Buttons lead back to the session or to the caller's callbacks.
 */
import { useQuery } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { logger } from '@/core/logger';
import { useUserDatabase } from '@/core/userDatabase';
import { hasLeitnerWordsQuery } from '@/leitner/data/leitnerCache';
import { leitnerNokAnalytics } from '@/leitner/data/leitnerNokAnalytics';
import { shareText } from '@/platform/share';
import { GlassButton } from '@/shell/kit/GlassButton';
import type { ReviewSession, ReviewSessionState } from '../../data/reviewSession';
import type { ReviewMode } from '../../model/reviewParams';
import { useCompletionEntry } from '../card/cardMotion';
import { LeitnerMilestoneCelebration } from './LeitnerMilestoneCelebration';
import { LeitnerNokCompletion } from './LeitnerNokCompletion';
import { ReviewCompletionCard } from './ReviewCompletionCard';

interface SessionEndProps {
  session: ReviewSession;
  state: ReviewSessionState;
  mode: ReviewMode;
  /** Nok has a part in it, as the learner wishes. */
  hasNok: boolean;
  onDone: () => void;
  onScene: () => void;
}

/** What stands on screen when no card is left. */
export function SessionEnd({ session, state: { total, ending }, mode, hasNok, onDone, onScene }: SessionEndProps) {
  const { t } = useTranslation();
  // Empty means that the session had no cards at all, not that its queue has run out.
  const isEmpty = total === 0;
  const { savedMilestone, facts } = ending;
  // Asks whether the learner has Leitner words only for an empty session, since a finished one has
  // shown that cards exist. The hook itself must still run on every render, above the early
  // returns.
  const cards = useQuery({ ...hasLeitnerWordsQuery(useUserDatabase()), enabled: isEmpty });
  // Draws nothing until the milestone check is done; otherwise the Nok page could appear first and
  // then be replaced by a celebration. An empty session does not wait.
  if (hasNok && !isEmpty && !ending.isMilestoneCheckDone) return null;
  // Both values are needed here. With a milestone but no facts, control falls through to the pages
  // below.
  if (hasNok && savedMilestone && facts) {
    const share = () =>
      shareMilestone(savedMilestone.value, t('leitnerMilestone.shareText', { value: savedMilestone.value }));
    return (
      <PopIn page="milestone">
        <LeitnerMilestoneCelebration
          milestone={savedMilestone}
          facts={facts}
          onShare={() => void share()}
          onContinue={session.leaveMilestone}
        />
      </PopIn>
    );
  }
  // An empty session gets the Nok page only in 'due' mode. An empty 'box' session, for example,
  // goes on to the plain card even with Nok.
  if (hasNok && (!isEmpty || mode === 'due')) {
    // The isEmpty test matters: a disabled query without data also counts as pending, so a
    // finished session would otherwise stay blank. If the query fails, it is no longer pending and
    // hasCards falls back to true.
    if (isEmpty && cards.isPending) return null;
    return (
      <PopIn page="nok">
        <LeitnerNokCompletion
          variant={isEmpty ? 'empty' : 'done'}
          tally={ending.tally}
          hasCards={cards.data ?? true}
          moreSize={ending.moreSize}
          masteredMilestone={ending.masteredMilestone?.value ?? null}
          onDone={onDone}
          onMore={session.more}
          onScene={onScene}
        />
      </PopIn>
    );
  }
  const { title, body } = getSessionCompletionCopy(mode, isEmpty);
  return (
    <PopIn page="plain">
      <ReviewCompletionCard
        title={t(title)}
        body={t(body)}
        cta={
          <GlassButton
            label={t('review.return_to_learn')}
            className="bg-noka-status-success"
            textClassName="text-white"
            onPress={onDone}
          />
        }
      />
    </PopIn>
  );
}

/**
 * Sends the analytics event after either outcome. A rejected share is logged and counted as
 * shared: false, so the caller can drop the promise with void.
 */
async function shareMilestone(milestone: number, text: string): Promise<void> {
  const shared = await shareText(text).catch((error: unknown) => {
    logger.warn('ReviewScreen', 'milestone share failed', error);
    return false;
  });
  leitnerNokAnalytics.milestoneShared({ milestone, shared });
}

interface PopInProps {
  /** Another one begins at its top, without popping in again. */
  page: string;
  children: ReactNode;
}

/**
 * The key sits on the ScrollView, not on PopIn. A new page therefore gets a fresh scroll position,
 * while the entry animation held by this component carries on.
 */
function PopIn({ page, children }: PopInProps) {
  const entry = useCompletionEntry();
  const { bottom } = useSafeAreaInsets();
  return (
    <ScrollView
      key={page}
      showsVerticalScrollIndicator={false}
      contentContainerClassName="grow items-center justify-center px-5 pt-4"
      contentContainerStyle={{ paddingBottom: Math.max(bottom, 16) }}
    >
      <Animated.View className="w-full max-w-[480px]" style={entry}>
        {children}
      </Animated.View>
    </ScrollView>
  );
}

/** What the quiet end of a session says: when there was nothing to review, and when it is done. */
const COPY = {
  due: ['review.empty_due_title', 'review.empty_due_body', 'review.session_complete_body'],
  random: ['review.empty_random_title', 'review.empty_random_body', 'review.session_complete_random_body'],
  weekly: ['review.empty_weekly_title', 'review.empty_weekly_body', 'review.session_complete_weekly_body'],
  box: ['review.empty_box_title', 'review.empty_box_body', 'review.session_complete_box_body'],
  scene: ['review.empty_scene_title', 'review.empty_scene_body', 'review.session_complete_scene_body'],
  words: ['review.empty_words_title', 'review.empty_words_body', 'review.session_complete_words_body'],
  video: ['review.empty_video_title', 'review.empty_video_body', 'review.session_complete_video_body'],
} as const;

/**
 * Gives translation keys, not texts. For 'box', an empty session yields the two empty_box keys; a
 * finished one yields the common title and session_complete_box_body.
 */
function getSessionCompletionCopy(mode: ReviewMode, isEmpty: boolean) {
  const [emptyTitle, emptyBody, completeBody] = COPY[mode];
  return isEmpty
    ? { title: emptyTitle, body: emptyBody }
    : ({ title: 'review.session_complete_title', body: completeBody } as const);
}
