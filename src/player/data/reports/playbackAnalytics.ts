/*
 * Maps playback events and begun lessons to the property names that go to analytics.capture,
 * keeping no state of its own.
 */
import type { PlaybackEventDto } from '@/api/shapes/watch';
import { analytics } from '@/core/analytics/analytics';

/** How far films are watched, and which are begun. */
export const playbackAnalytics = {
  // The percentage is null for a duration of 0, which avoids a division by zero; 150,000 of
  // 600,000 ms gives 25.
  progress: (event: PlaybackEventDto, milestonePercent: number | null) =>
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

  // A missing or empty contentType leaves the property out altogether, and "MOVIE" is sent as
  // "movie".
  lessonStarted: (lesson: { videoId: string; source: string; contentType: string | null | undefined }) =>
    analytics.capture('lesson_started', {
      video_id: lesson.videoId,
      ...(lesson.contentType && { content_type: lesson.contentType.toLowerCase() }),
      source: lesson.source,
    }),
};
