import { type QueryClient, useQueryClient } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { getGetApiV1HomeFeedQueryKey } from '@/api/feeds';
import { patchApiV1WatchProgress, postApiV1WatchSessions, postApiV1WatchSessionsIdEnd } from '@/api/watch';
import { streakKeys } from '@/catalog/data/feedQueries';
import { isCanceled } from '@/core/http/httpError';
import { logger } from '@/core/logger';
import { createQueue } from '@/core/queue';
import { sendAsNow } from '@/core/sync/flight';
import { onAppStateChange } from '@/platform/appState';
import type { WatchSource } from '../../model/playerHref';
import type { PlaceInFilm } from '../resume';

const HEARTBEAT_MS = 25_000;
/** Heartbeats go out, and the place is kept, whenever so many seconds more were watched. */
const SECONDS_FURTHER = 3;
const MOST_WATCHED_SECONDS = 45;
/** After a failed request; the player ticks much more often. */
const TRY_AGAIN_MS = 3_000;

interface WatchedVideo {
  videoId: string;
  source: WatchSource;
  /** Null for a piece of the film: the learner goes on where they left the whole of it. */
  place: Pick<PlaceInFilm, 'keep'> | null;
  /** Whole seconds. */
  getCurrentPlaybackSeconds: () => number;
  /** 0 while it is not known. */
  getDurationSeconds: () => number;
  syncPositionBeforeSave: () => void;
}

interface Watching {
  /** Somebody is signed in, and the film is known and can be streamed. */
  isAllowed: boolean;
  isPlaying: boolean;
  /** It runs, and does not wait for data. */
  isRunning: boolean;
}

/** Tells the backend what a learner watches, and the film's place how far they have got. */
export function useVideoProgressReporter({ isAllowed, isPlaying, isRunning, ...video }: WatchedVideo & Watching) {
  const queryClient = useQueryClient();
  const [reporter] = useState(() => new WatchReporter(video, queryClient));
  useEffect(() => reporter.follow({ isAllowed, isPlaying, isRunning }), [reporter, isAllowed, isPlaying, isRunning]);
  useEffect(
    () =>
      onAppStateChange((state) => {
        if (state !== 'active') void reporter.flushNow();
      }),
    [reporter],
  );
  useEffect(() => () => void reporter.flushNow(), [reporter]);
  return reporter;
}

/** Its requests follow one another, so that no session is ended before it has begun, or reported on afterwards. */
export class WatchReporter {
  private watching: Watching = { isAllowed: false, isPlaying: false, isRunning: false };
  private sessionId: string | null = null;
  /** Never goes back, also when the learner does. */
  private furthestSecond = 0;
  private reportedSecond = 0;
  private keptSecond = 0;
  private deltaAt = 0;
  private heartbeatAt = 0;
  private tryAgainAt = 0;
  private readonly queue = createQueue();
  private waiting = 0;

  constructor(
    private readonly video: WatchedVideo,
    private readonly queryClient: QueryClient,
  ) {}

  follow(watching: Watching): void {
    const before = this.watching;
    this.watching = watching;
    if (watching.isRunning && !before.isRunning) void this.enqueue(() => this.startSession());
    if (before.isRunning && !watching.isRunning) void this.keepPlace();
    if (before.isPlaying && !watching.isPlaying) void this.enqueue(() => this.beat());
  }

  readonly consumePlaybackTick = (): void => {
    if (!this.watching.isAllowed || !this.watching.isRunning) return;
    this.noteFurthest();
    if (this.furthestSecond >= this.keptSecond + SECONDS_FURTHER) void this.keepPlace();
    const now = Date.now();
    const isDue =
      this.sessionId === null ||
      now - this.heartbeatAt >= HEARTBEAT_MS ||
      this.furthestSecond >= this.reportedSecond + SECONDS_FURTHER;
    if (!isDue || this.waiting > 0 || now < this.tryAgainAt) return;
    this.heartbeatAt = now;
    void this.enqueue(async () => {
      await this.startSession();
      await this.beat();
    });
  };

  /** Ends the session, when the learner leaves the film. */
  readonly flushNow = (): Promise<void> => {
    // The film may be opened again before the requests under way have ended.
    if (this.furthestSecond > 0) void this.keepPlace();
    return this.enqueue(async () => {
      await this.beat();
      await this.endSession();
    });
  };

  private async enqueue(task: () => Promise<void>): Promise<void> {
    if (!this.watching.isAllowed) return;
    this.waiting += 1;
    const send = sendAsNow();
    await this.queue(() => send(task)).catch(() => undefined);
    this.waiting -= 1;
  }

  private async startSession(): Promise<void> {
    if (this.sessionId !== null || !this.watching.isAllowed) return;
    const positionSec = this.readPosition();
    const { videoId, source } = this.video;
    await this.attempt('start session failed', async () => {
      const { data } = await postApiV1WatchSessions({ videoId, positionSec, platform: 'android', source });
      this.sessionId = data.sessionId;
      this.deltaAt = Date.now();
      this.reportedSecond = positionSec;
    });
  }

  private async beat(): Promise<void> {
    const { sessionId } = this;
    if (sessionId === null) return;
    const positionSec = this.readPosition();
    await this.attempt('progress heartbeat failed', async () => {
      await patchApiV1WatchProgress({ sessionId, positionSec, watchedDeltaSec: this.takeWatchedSeconds() });
      this.reportedSecond = positionSec;
    });
  }

  private async endSession(): Promise<void> {
    const { sessionId } = this;
    if (sessionId === null) return;
    this.sessionId = null;
    const positionSec = this.readPosition();
    await this.attempt('end session failed', async () => {
      await postApiV1WatchSessionsIdEnd(sessionId, { positionSec, watchedDeltaSec: this.takeWatchedSeconds() });
      this.reportedSecond = positionSec;
    });
    await this.keepPlace();
    // Also after a failure: what these lists say of the film is old by now.
    await this.attempt('end session failed', () =>
      Promise.all(
        [...streakKeys(), getGetApiV1HomeFeedQueryKey()].map((queryKey) =>
          this.queryClient.invalidateQueries({ queryKey }),
        ),
      ),
    );
  }

  /** Ends when the backend knows it, or can't be told now. */
  private async keepPlace(): Promise<void> {
    if (!this.watching.isAllowed) return;
    this.noteFurthest();
    this.keptSecond = this.furthestSecond;
    await this.video.place?.keep(this.furthestSecond, this.video.getDurationSeconds());
  }

  private readPosition(): number {
    this.video.syncPositionBeforeSave();
    this.noteFurthest();
    return this.furthestSecond;
  }

  private noteFurthest(): void {
    this.furthestSecond = Math.max(this.furthestSecond, this.video.getCurrentPlaybackSeconds());
  }

  /** Whole seconds; the rest belongs to the next report. */
  private takeWatchedSeconds(): number {
    const now = Date.now();
    const passed = Math.max(0, now - this.deltaAt);
    this.deltaAt = now - (passed % 1000);
    return Math.min(MOST_WATCHED_SECONDS, Math.floor(passed / 1000));
  }

  private async attempt(failure: string, request: () => Promise<unknown>): Promise<void> {
    try {
      await request();
    } catch (error) {
      if (isCanceled(error)) throw error; // the learner has left, and with them ends the whole task
      this.tryAgainAt = Date.now() + TRY_AGAIN_MS;
      logger.warn('WatchAnalytics', failure, error);
    }
  }
}
