import type { FeedbackRequest } from '@/api/shapes/account';

export type FeedbackKind = FeedbackRequest['kind'];
type FeedbackMediaKind = NonNullable<FeedbackRequest['mediaKind']>;
type FeedbackArea = NonNullable<FeedbackRequest['area']>;

// In the order in which they are offered; the first is chosen at the start.
export const FEEDBACK_KINDS = ['movie_request', 'suggestion', 'complaint'] as const satisfies FeedbackKind[];
export const FEEDBACK_MEDIA_KINDS = ['movie', 'series', 'animation'] as const satisfies FeedbackMediaKind[];
export const FEEDBACK_AREAS = ['player', 'library', 'leitner', 'path', 'other'] as const satisfies FeedbackArea[];

export interface FeedbackForm {
  kind: FeedbackKind;
  title: string;
  mediaKind: FeedbackMediaKind;
  area: FeedbackArea;
  message: string;
}

/** The field that still has to be filled in: a film by its name, anything else by some words. */
export function missingFeedbackField({ kind, title, message }: FeedbackForm): 'title' | 'message' | null {
  if (kind === 'movie_request') return title.trim() ? null : 'title';
  return message.trim() ? null : 'message';
}

export function toFeedbackBody(form: FeedbackForm, appVersion: string): FeedbackRequest {
  const isRequest = form.kind === 'movie_request';
  return {
    kind: form.kind,
    title: isRequest ? form.title.trim() : null,
    mediaKind: isRequest ? form.mediaKind : null,
    area: isRequest ? null : form.area,
    message: form.message.trim() || null,
    appVersion,
    platform: 'android',
  };
}
