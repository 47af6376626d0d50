/*
 * Maps a review mode, and whether the session was empty, to the translation keys for its closing
 * title and body. The caller translates them.
 */
import type { ReviewMode } from '../../model/reviewParams';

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
 * For 'video', an empty session gives empty_video_title and empty_video_body; a finished one gives
 * session_complete_title, shared by all modes, and session_complete_video_body.
 */
export function getSessionCompletionCopy(mode: ReviewMode, isEmpty: boolean) {
  // The order within each row matters: empty title, empty body, finished body. Swapping two
  // entries would still compile here but show the wrong text.
  const [emptyTitle, emptyBody, completeBody] = COPY[mode];
  return isEmpty
    ? { title: emptyTitle, body: emptyBody }
    : ({ title: 'review.session_complete_title', body: completeBody } as const);
}
