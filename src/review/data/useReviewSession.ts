import { useQueryClient } from '@tanstack/react-query';
import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { useStore } from 'zustand';
import { useUserDatabase } from '@/core/userDatabase';
import type { ReviewSessionParams } from '../model/reviewParams';
import { ReviewSession } from './reviewSession';

/** The session of the calling screen. Each time the screen comes to the front, it begins anew. */
export function useReviewSession(params: ReviewSessionParams, source: string | null) {
  const db = useUserDatabase();
  const queryClient = useQueryClient();
  const [session] = useState(() => new ReviewSession(db, queryClient));
  const state = useStore(session.store);
  const request = JSON.stringify(params);
  useFocusEffect(useCallback(() => session.enter(JSON.parse(request), source), [session, request, source]));
  return { session, state };
}
