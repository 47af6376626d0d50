import { analytics } from './analytics';

interface WordPlace {
  source: 'player' | 'daily_scene' | 'onboarding';
  videoId: string;
  sceneId?: string | null;
}

interface SignIn {
  method: 'email' | 'google';
}

/** From a started or blocked video over the tapped word and the saved card to an account. */
export const playerFunnelAnalytics = {
  playbackBlocked: (blocked: {
    videoId: string;
    /** The watch-session source that the player was opened with. */
    source: string;
    reason: 'not_found' | 'unauthorized' | 'not_streamable' | 'network';
  }) =>
    analytics.capture('player_playback_blocked', {
      video_id: blocked.videoId,
      source: blocked.source,
      reason: blocked.reason,
    }),

  wordTapped: (place: WordPlace) => analytics.capture('word_tapped', placeProperties(place)),

  flashcardSaved: (place: WordPlace) => analytics.capture('flashcard_saved', placeProperties(place)),

  signupCompleted: ({ method }: SignIn) => analytics.capture('signup_completed', { method }),

  loginCompleted: ({ method }: SignIn) => analytics.capture('login_completed', { method }),
};

const placeProperties = ({ source, videoId, sceneId }: WordPlace) => ({
  source,
  video_id: videoId,
  ...(sceneId && { scene_id: sceneId }),
});
