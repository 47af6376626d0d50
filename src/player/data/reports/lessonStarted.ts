/*
 * Sends one lesson_started event after a film has run for three seconds in total. The hook keeps
 * one reporter for each mount and passes it the current lesson and running state through follow,
 * while the player has to call onPlaybackTick on what the hook returns.
 */
import { useEffect, useState } from 'react';
import { analytics } from '@/core/analytics/analytics';

const STARTED_AFTER_MS = 3_000;

interface StartedLesson {
  videoId: string;
  source: string;
  contentType: string | null | undefined;
}

interface Lesson extends StartedLesson {
  /** It runs, and does not wait for data. */
  isRunning: boolean;
  enabled: boolean;
}

/** Tells once that a film was really begun: after it has run for a few seconds. */
export function useLessonStartedAnalytics({ isRunning, enabled, ...lesson }: Lesson) {
  const { videoId, source, contentType } = lesson;
  const [reporter] = useState(() => new LessonStartReporter());
  useEffect(() => {
    // Null while disabled makes the reporter ignore ticks.
    reporter.follow(enabled ? { videoId, source, contentType } : null, isRunning);
  }, [reporter, enabled, isRunning, videoId, source, contentType]);
  return reporter;
}

export class LessonStartReporter {
  private lesson: StartedLesson | null = null;
  private isRunning = false;
  private isSent = false;
  private playedMs = 0;
  private tickAt = 0;

  follow(lesson: StartedLesson | null, isRunning: boolean): void {
    this.lesson = lesson;
    this.isRunning = isRunning;
  }

  readonly onPlaybackTick = (): void => {
    if (!this.lesson || this.isSent) return;
    // Zero marks a tick at which the film did not run, so the next running tick only starts a new
    // stretch. Measured by the device's clock, not by the place in the film.
    const now = this.isRunning ? Date.now() : 0;
    if (now && this.tickAt) this.playedMs += now - this.tickAt;
    this.tickAt = now;
    if (this.playedMs < STARTED_AFTER_MS) return;
    // Set before sending and not taken back, so a later lesson in the same reporter is not told
    // either.
    this.isSent = true;
    const { videoId, source, contentType } = this.lesson;
    analytics.capture('lesson_started', {
      video_id: videoId,
      ...(contentType && { content_type: contentType.toLowerCase() }),
      source,
    });
  };
}
