/*
 * Turns the player's ticks, seeks and state changes into playback events for one viewing of a
 * film. DropOffReporter buffers them and hands them on in batches, and the hook stores each batch
 * in the device's queue and then starts a flush. A smaller choice of the same events goes straight
 * to analytics. The owner of the reporter has to call follow first, because nothing is recorded
 * until playback is enabled, and leave at the end, because the buffer lives in memory only.
 */
import { useEffect, useState } from 'react';
import type { PlaybackEvent } from '@/api/shapes/watch';
import { analytics } from '@/core/analytics/analytics';
import { useUserDatabase } from '@/core/userDatabase';
import { onAppStateChange } from '@/platform/appState';
import { randomUuid } from '@/platform/uuid';
import { isNearEnd, passMilestones } from '../../model/playbackMilestones';
import { flushPlaybackEvents } from '../playbackEventQueue';
import { enqueuePlaybackEvents } from '../playbackEventsTable';

const HEARTBEAT_MS = 30_000;
/** A longer step between two ticks was a jump. */
const LONGEST_STEP_MS = 2_000;
const WRITE_AFTER_MS = 30_000;
const WRITE_AT_EVENTS = 20;
/** While the length of a film is not known, one heartbeat in so many goes to analytics. */
const HEARTBEATS_WITHOUT_LENGTH = 4;

interface WatchedFilm {
  contentId: string;
  getDurationMs: () => number;
}

interface Playback {
  enabled: boolean;
  /** It runs, and does not wait for data. */
  isRunning: boolean;
  isPlaying: boolean;
}

/** Writes down where a signed-in learner pauses, jumps, goes on, and leaves a film. */
export function usePlaybackDropOffReporter({
  contentId,
  getDurationMs,
  enabled,
  isRunning,
  isPlaying,
}: WatchedFilm & Playback) {
  const db = useUserDatabase();
  // Built once for each mount, with the contentId and getDurationMs of the first render. Another
  // film therefore needs a new mount, which also gives it a session id of its own.
  const [reporter] = useState(
    () =>
      new DropOffReporter({ contentId, getDurationMs }, (events) => {
        // The flush waits until the rows are in the table, or it could miss them. A rejected write
        // is swallowed here.
        enqueuePlaybackEvents(db, events).then(
          () => void flushPlaybackEvents(db),
          () => undefined,
        );
      }),
  );
  useEffect(() => reporter.follow({ enabled, isRunning, isPlaying }), [reporter, enabled, isRunning, isPlaying]);
  useEffect(() => {
    if (!enabled) return;
    return onAppStateChange((state) => {
      if (state === 'background') reporter.leave('background');
    });
  }, [reporter, enabled]);
  // The effect that calls follow has no cleanup, so the reporter still holds the last playback
  // state here and can record the unmount.
  useEffect(() => () => reporter.leave('unmount'), [reporter]);
  return reporter;
}

export class DropOffReporter {
  private readonly sessionId = createSessionId();
  private playback: Playback = { enabled: false, isRunning: false, isPlaying: false };
  private buffer: PlaybackEvent[] = [];
  private writeTimer: ReturnType<typeof setTimeout> | undefined;
  private playedMs = 0;
  /**
   * Place of the last tick, or null when the next tick must only set a new starting point, as
   * after a pause or a seek.
   */
  private tickMs: number | null = null;
  private lastMs = 0;
  private hasEnded = false;
  private readonly milestones = new Set<number>();
  private heartbeatsWithoutLength = 0;

  constructor(
    private readonly film: WatchedFilm,
    private readonly write: (events: PlaybackEvent[]) => void,
  ) {}

  /**
   * Only the change from playing to not playing makes a pause. Waiting for data changes isRunning
   * alone and records nothing, and neither does a stop that comes together with enabled turning
   * false.
   */
  follow(playback: Playback): void {
    const wasPlaying = this.playback.isPlaying;
    this.playback = playback;
    if (!wasPlaying || playback.isPlaying || !playback.enabled) return;
    this.tickMs = null;
    this.record('pause');
  }

  readonly onPlaybackTick = (timeMs: number): void => {
    if (!this.playback.enabled || !Number.isFinite(timeMs)) return;
    this.lastMs = timeMs;
    // Checked before the played time, so the end is noticed also on the first tick after a jump.
    // It is recorded once for each reporter, even if the learner goes back and watches it again.
    if (!this.hasEnded && isNearEnd(timeMs, this.film.getDurationMs())) {
      this.hasEnded = true;
      this.record('ended');
    }
    const before = this.tickMs;
    this.tickMs = this.playback.isRunning ? timeMs : null;
    if (before === null || this.tickMs === null) return;
    const step = timeMs - before;
    // Steps back and steps over two seconds are left out. From 10,000 to 10,400 adds 400 ms; from
    // 10,400 to 60,000 adds nothing.
    if (step > 0 && step <= LONGEST_STEP_MS) this.playedMs += step;
    if (this.playedMs < HEARTBEAT_MS) return;
    // Subtracting instead of setting to zero carries the rest over: at 30,200 ms played, 200 count
    // towards the next heartbeat.
    this.playedMs -= HEARTBEAT_MS;
    this.record('heartbeat');
  };

  /** Before the learner jumps away from this place. */
  readonly onSeek = (fromMs: number): void => {
    this.tickMs = null;
    this.record('seek', fromMs);
  };

  /**
   * Writes the buffer even when playback is disabled by now and no event is added, so that earlier
   * events still get out.
   */
  leave(how: 'background' | 'unmount'): void {
    this.record(how);
    this.writeBuffer();
  }

  /**
   * Without an explicit place, the event takes that of the last tick. A length that is NaN,
   * infinite or not above zero is stored as 0, which the code below reads as unknown.
   */
  private record(eventType: PlaybackEvent['eventType'], positionMs = this.lastMs): void {
    if (!this.playback.enabled) return;
    const durationMs = this.film.getDurationMs();
    const event: PlaybackEvent = {
      contentId: this.film.contentId,
      sessionId: this.sessionId,
      positionMs: Math.max(0, Math.round(positionMs)),
      durationMs: durationMs > 0 && durationMs < Infinity ? Math.round(durationMs) : 0,
      eventType,
      clientTs: new Date().toISOString(),
    };
    this.buffer.push(event);
    this.tellAnalytics(event);
    // The timer starts with the first event of a batch and is not restarted by later ones, so a
    // steady flow of events can't put off the write.
    if (this.buffer.length >= WRITE_AT_EVENTS) this.writeBuffer();
    else this.writeTimer ??= setTimeout(() => this.writeBuffer(), WRITE_AFTER_MS);
  }

  /**
   * Pauses and seeks stay out of analytics. Ended, background and unmount go out as they are, and
   * a heartbeat only when it passes a milestone or, without a length, when it is the fourth.
   */
  private tellAnalytics(event: PlaybackEvent): void {
    if (event.eventType === 'pause' || event.eventType === 'seek') return;
    if (event.eventType !== 'heartbeat') return playbackDropOffAnalytics.progress(event, null);
    if (event.durationMs > 0) {
      const milestone = passMilestones(this.milestones, event.positionMs, event.durationMs);
      if (milestone !== null) playbackDropOffAnalytics.progress(event, milestone);
      return;
    }
    this.heartbeatsWithoutLength += 1;
    if (this.heartbeatsWithoutLength < HEARTBEATS_WITHOUT_LENGTH) return;
    this.heartbeatsWithoutLength = 0;
    playbackDropOffAnalytics.progress(event, null);
  }

  private writeBuffer(): void {
    // Without this, a timer left from a batch that filled up early would cut the next one short.
    clearTimeout(this.writeTimer);
    this.writeTimer = undefined;
    const events = this.buffer;
    this.buffer = [];
    if (events.length > 0) this.write(events);
  }
}

const playbackDropOffAnalytics = {
  progress: (event: PlaybackEvent, milestonePercent: number | null) =>
    analytics.capture('playback_progress', {
      content_id: event.contentId,
      session_id: event.sessionId,
      position_ms: event.positionMs,
      duration_ms: event.durationMs,
      event_type: event.eventType,
      client_ts: event.clientTs,
      progress_percent: event.durationMs > 0 ? Math.round((event.positionMs / event.durationMs) * 100) : null,
      milestone_percent: milestonePercent,
    }),
};

/**
 * If no UUID is to be had, the time and two random hexadecimal parts stand in for it; slice(2)
 * drops the leading "0." of each.
 */
const createSessionId = () =>
  randomUuid() ?? [Date.now(), ...[Math.random(), Math.random()].map((value) => value.toString(16).slice(2))].join('-');
