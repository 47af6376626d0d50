/*
 * Runs the playback event listeners for as long as it is mounted; their stop function serves as
 * the effect's cleanup.
 */
import { useEffect } from 'react';
import { useUserDatabase } from '@/core/userDatabase';
import { engines } from './engines';
import { isAuthenticatedNow } from './isAuthenticatedNow';

export function PlaybackEventSyncBootstrap() {
  const db = useUserDatabase();
  useEffect(() => engines.createPlaybackEventSyncListeners?.({ db, isAuthenticated: isAuthenticatedNow }), [db]);
  return null;
}
