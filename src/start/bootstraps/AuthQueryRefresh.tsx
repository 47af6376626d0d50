/*
 * The id of the signed-in user is compared with the one from the last change, and a change to
 * another id that is not null invalidates the whole query cache.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef } from 'react';
import { useAuthStore } from '@/core/authStore';

/** Fetches everything on screen again when another learner has signed in. */
export function AuthQueryRefresh() {
  const queryClient = useQueryClient();
  const userId = useAuthStore((state) => state.user?.id ?? null);
  const userIdBefore = useRef(userId);

  useEffect(() => {
    if (userId === userIdBefore.current) return;
    userIdBefore.current = userId;
    if (userId !== null) void queryClient.invalidateQueries();
  }, [userId, queryClient]);

  return null;
}
