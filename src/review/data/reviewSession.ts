import type { QueryClient } from '@tanstack/react-query';
import { createStore } from 'zustand/vanilla';
import { dailySceneAnalytics } from '@/catalog/data/dailySceneAnalytics';
import { logger } from '@/core/logger';
import { invalidateLeitnerCaches } from '@/leitner/data/leitnerCache';
import { countLeitnerWordsDueThroughEndIso, firstCards } from '@/leitner/data/leitnerReads';
import { scheduleLeitnerPushSync } from '@/leitner/data/leitnerSync';
import { recordGrade } from '@/leitner/data/recordGrade';
import { currentReviewStyle } from '@/leitner/data/reviewStyle';
import type { LeitnerWordRow } from '@/leitner/model/leitnerWord';
import { deriveNextLevelAndDate } from '@/leitner/model/reviewLadder';
import type { Db } from '@/platform/databaseTypes';
import { useOnboardingCoachStore } from '@/shell/coach/coachStore';
import { useAppStore } from '@/shell/preferences/appStore';
import {
  countGrade,
  createReviewSessionStats,
  reviewGradeToQuality,
  tallyFirstGrades,
  type ReviewGrade,
} from '../model/grades';
import { parseReviewSessionParams, type ReviewSessionParams } from '../model/reviewParams';
import type { ReviewQueueController } from '../model/reviewQueue';
import { CARDS_PER_ROUND, countKnown, newRound, type SceneRound } from '../model/sceneRound';
import { reviewAnalytics } from './reviewAnalytics';
import { checkMilestones, countMoreCards, NO_ENDING, type SessionEnding } from './sessionEnding';
import { fetchReviewSessionRows, shuffleLeitnerRows } from './sessionRows';

const SCOPE = 'ReviewScreen';

export interface ReviewSessionState {
  /** There is a queue to show; it may be empty. */
  isReady: boolean;
  /** The cards still to review; the first one is on screen. */
  queue: LeitnerWordRow[];
  /** How many there were in all, without those deleted meanwhile. */
  total: number;
  /** The answer of the card on screen is shown. */
  isRevealed: boolean;
  /** It came with the end of a film scene. */
  isSceneOver: boolean;
  /** Rises whenever a card comes to the front, also when it is the same card again. */
  turn: number;
  /** Rises with each load and each grade: the card then comes in with a motion. */
  entries: number;
  round: SceneRound;
  /** The learner has started the first round. That is asked once, however many sessions follow on the screen. */
  hasRoundStarted: boolean;
  isRoundSummaryShown: boolean;
  ending: SessionEnding;
}

/**
 * The reviews of one screen, one after the other. A grade is on its way into the database before the next card shows,
 * and goes to the backend from there: a session may break off at any moment.
 */
export class ReviewSession {
  readonly store = createStore<ReviewSessionState>(() => ({
    isReady: false,
    queue: [],
    total: 0,
    isRevealed: false,
    isSceneOver: false,
    turn: 0,
    entries: 0,
    round: newRound(1, CARDS_PER_ROUND),
    hasRoundStarted: false,
    isRoundSummaryShown: false,
    ending: NO_ENDING,
  }));

  private params = parseReviewSessionParams({});
  private source: string | null = null;
  private stats = createReviewSessionStats();
  private isCompletionReported = false;
  private isSceneReported = false;
  private isOver = false;
  /** What was read for an older one is dropped. */
  private loadNumber = 0;
  /** Cards whose grade is not in the database yet. */
  private readonly writing = new Set<string>();
  private wasRevealed = false;

  constructor(
    private readonly db: Db,
    private readonly queryClient: QueryClient,
  ) {}

  /** The screen has come to the front, and a session begins. The returned function ends it. */
  enter(params: ReviewSessionParams, source: string | null): () => void {
    if (JSON.stringify(params) !== JSON.stringify(this.params)) this.isSceneReported = false;
    this.params = params;
    this.source = source;
    void this.load();
    return () => {
      this.loadNumber += 1;
      this.reportSessionCompletion(false);
      this.change({ isReady: false });
    };
  }

  /** Goes on with what is due by now. The end of the last session stays on screen until the cards are there. */
  readonly more = (): void => {
    this.source = 'more';
    void this.load();
  };

  readonly setRevealed = (isRevealed: boolean): void => this.change({ isRevealed });

  readonly revealAfterScene = (): void => this.change({ isRevealed: true, isSceneOver: true });

  readonly startRound = (): void => this.change({ hasRoundStarted: true });

  readonly nextRound = (): void => {
    const { queue, round } = this.store.getState();
    reviewAnalytics.nextRoundTapped({ roundIndex: round.index, dueRemaining: queue.length });
    this.change({ round: newRound(round.index + 1, queue.length), isRoundSummaryShown: false });
  };

  readonly leaveMilestone = (): void => this.changeEnding({ savedMilestone: null });

  readonly grade = (grade: ReviewGrade): void => {
    const [card, ...rest] = this.store.getState().queue;
    if (!card || this.writing.has(card.id)) return;
    const { learnTourActive, target } = useOnboardingCoachStore.getState();
    if (learnTourActive && target !== 'reviewGrade') return;

    const now = new Date();
    const reviewedAt = now.toISOString();
    const quality = reviewGradeToQuality(grade);
    void this.storeGrade(card, grade, reviewedAt);
    countGrade(this.stats, card, grade, now.getTime());
    if (quality <= 0 && this.params.mode === 'due' && !learnTourActive) {
      const { nextLevel, nextReviewDate } = deriveNextLevelAndDate(card.level, quality, reviewedAt);
      rest.push({
        ...card,
        level: nextLevel,
        next_review_date: nextReviewDate,
        last_review_quality: quality,
        last_reviewed_at: reviewedAt,
        needs_review_sync: 1,
      });
    }
    this.showHead({ queue: rest, ...this.countInRound(card, grade, rest.length) }, { hasMotion: true });
  };

  /** For edited, deleted and completed cards. */
  readonly controller: ReviewQueueController = {
    getQueueSnapshot: () => [...this.store.getState().queue],
    setQueueSnapshot: (queue) => this.change({ queue }),
    getSnapshotTotal: () => this.store.getState().total,
    setSnapshotTotal: (total) => this.change({ total }),
    onRemoveHeadSideEffects: () => {
      this.wasRevealed = this.store.getState().isRevealed;
      this.showHead({});
    },
    resetHeadSideEffects: () => this.showHead({ isRevealed: this.wasRevealed }),
  };

  private async load(): Promise<void> {
    const number = ++this.loadNumber;
    const { mode, box } = this.params;
    let rows: LeitnerWordRow[] = [];
    try {
      // On a new device all of the learner's cards are to come. Where they can't be had, those that are here will do.
      await firstCards.wait({ orFailure: true });
      rows = await fetchReviewSessionRows(this.db, this.params);
      if (rows.length === 0 && firstCards.arrival() !== 'done') {
        await firstCards.wait();
        if (number !== this.loadNumber) return;
        rows = await fetchReviewSessionRows(this.db, this.params);
      }
    } catch (error) {
      logger.error(SCOPE, 'failed to load review session rows', error, { mode, box });
    }
    if (number !== this.loadNumber) return;
    const queue = mode === 'random' ? shuffleLeitnerRows(rows) : rows;
    this.stats = createReviewSessionStats();
    this.isCompletionReported = false;
    if (queue.length > 0) reviewAnalytics.sessionStarted({ ...this.circumstances(), cards: queue.length });
    const round = newRound(1, queue.length);
    this.showHead(
      { queue, total: queue.length, round, isRoundSummaryShown: false, isReady: true },
      { hasMotion: true },
    );
  }

  /** A failure leaves the card as it was, to be offered again. */
  private async storeGrade(card: LeitnerWordRow, grade: ReviewGrade, reviewedAt: string): Promise<void> {
    this.writing.add(card.id);
    try {
      await recordGrade(this.db, card, reviewGradeToQuality(grade), reviewedAt);
      void invalidateLeitnerCaches(this.queryClient);
      scheduleLeitnerPushSync(this.db, this.queryClient);
    } catch (error) {
      logger.error(SCOPE, 'failed to persist review grade', error, { cardId: card.id, grade });
    } finally {
      this.writing.delete(card.id);
    }
  }

  private countInRound({ id, word }: LeitnerWordRow, grade: ReviewGrade, cardsLeft: number) {
    const { round } = this.store.getState();
    if (this.reviewStyle()?.style !== 'scene') return {};
    const items = [...round.items, { id, word, grade }];
    const isOver = items.length >= round.size || cardsLeft === 0;
    if (isOver) {
      reviewAnalytics.roundCompleted({
        roundIndex: round.index,
        known: countKnown(items),
        total: items.length,
        dueRemaining: cardsLeft,
      });
    }
    return { round: { ...round, items }, isRoundSummaryShown: isOver && cardsLeft > 0 };
  }

  /** Null where scenes have no place: in the tour, and among the cards of one scene. */
  private reviewStyle() {
    const { learnTourActive } = useOnboardingCoachStore.getState();
    return learnTourActive || this.params.mode === 'scene' ? null : currentReviewStyle();
  }

  private circumstances() {
    const { mode, box, limit } = this.params;
    const style = this.reviewStyle();
    return {
      mode,
      box,
      limit,
      source: this.source,
      nokEnabled: useAppStore.getState().isLeitnerNokEnabled,
      style: style?.style ?? null,
      styleSource: style?.source ?? null,
    };
  }

  /** Once for each load, and only when something was graded. */
  private reportSessionCompletion(completed: boolean): void {
    const { grades, uniqueIds, correct, wrong, startedAtMs, boxes } = this.stats;
    if (this.isCompletionReported || grades === 0) return;
    this.isCompletionReported = true;
    const now = new Date();
    const report = {
      ...this.circumstances(),
      completed,
      cardsReviewed: grades,
      uniqueCards: uniqueIds.size,
      correctCount: correct,
      wrongCount: wrong,
      durationSec: Math.max(0, Math.round((now.getTime() - startedAtMs) / 1000)),
      boxesTouched: [...boxes],
    };
    countLeitnerWordsDueThroughEndIso(this.db, now.toISOString())
      .catch((error: unknown) => {
        logger.warn(SCOPE, 'due count for review_session_completed failed', error);
        return null;
      })
      .then((dueRemaining) => reviewAnalytics.sessionCompleted({ ...report, dueRemaining }));
  }

  private showHead(changes: Partial<ReviewSessionState>, { hasMotion = false } = {}): void {
    const { turn, entries } = this.store.getState();
    this.change({
      isRevealed: false,
      isSceneOver: false,
      turn: turn + 1,
      entries: hasMotion ? entries + 1 : entries,
      ...changes,
    });
  }

  private changeEnding(changes: Partial<SessionEnding>): void {
    this.change({ ending: { ...this.store.getState().ending, ...changes } });
  }

  private change(changes: Partial<ReviewSessionState>): void {
    this.store.setState(changes);
    // A deleted card leaves the queue first and the total afterwards: look when both are done.
    queueMicrotask(this.noticeEnd);
  }

  private readonly noticeEnd = (): void => {
    const { isReady, queue, total } = this.store.getState();
    const isOver = isReady && queue.length === 0 && total > 0;
    if (isOver === this.isOver) return;
    this.isOver = isOver;
    if (isOver) this.finish();
    else this.change({ ending: NO_ENDING });
  };

  private finish(): void {
    const { mode, sceneId, limit } = this.params;
    const number = this.loadNumber;
    const isCurrent = () => this.isOver && number === this.loadNumber;
    const learn = (facts: Partial<SessionEnding>) => isCurrent() && this.changeEnding(facts);

    this.reportSessionCompletion(true);
    if (mode === 'scene' && sceneId && !this.isSceneReported) {
      this.isSceneReported = true;
      dailySceneAnalytics.reviewCompleted({ sceneId, cardsReviewed: this.store.getState().total });
    }
    this.changeEnding({ tally: tallyFirstGrades(this.stats) });
    if (limit) void countMoreCards(this.db, limit).then((moreSize) => learn({ moreSize }));
    if (useAppStore.getState().isLeitnerNokEnabled && !useOnboardingCoachStore.getState().learnTourActive) {
      void checkMilestones(this.db, isCurrent).then(learn);
    }
  }
}
