export interface PasswordChangeRequest {
  currentPassword: string;
  newPassword: string;
  revokeOtherSessions: boolean;
}

/** Each caller sends only the fields it changes. */
export interface ProfileUpdateRequest {
  fullName?: string;
  /** Null removes the avatar. */
  avatarUrl?: string | null;
  cefrLevel?: 'A2' | 'B1' | 'B2';
}

/** Every key is always sent; null where it does not apply. */
export interface FeedbackRequest {
  kind: 'movie_request' | 'suggestion' | 'complaint';
  title: string | null;
  mediaKind: 'movie' | 'series' | 'animation' | null;
  area: 'player' | 'library' | 'leitner' | 'path' | 'other' | null;
  message: string | null;
  appVersion: string;
  platform: 'android';
}
