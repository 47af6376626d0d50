/*
 * Ties the playback event listeners to the user database: they start on mount, and a new database
 * or an unmount stops them.
 */
import { useEffect } from 'react';
import { useUserDatabase } from '@/core/userDatabase';
import { createPlaybackEventSyncListeners } from '@/player/data/playbackEventQueue';
import { isAuthenticatedNow } from './isAuthenticatedNow';

export function PlaybackEventSyncBootstrap() {
  const db = useUserDatabase();
  useEffect(() => createPlaybackEventSyncListeners({ db, isAuthenticated: isAuthenticatedNow }), [db]);
  return null;
}
