import { useQuery, type QueryClient } from '@tanstack/react-query';
import { getAuthSession } from '@/core/session/authSession';
import { useAuthStore } from '@/core/session/authStore';
import { refreshSession, updateSession } from '@/core/session/refreshSession';

const AUTH_SESSION_KEY = ['auth-session'];

/** Asks the service who is signed in, and brings what the app holds of the learner up to date. */
export const useAuthSessionQuery = () =>
  useQuery({
    queryKey: AUTH_SESSION_KEY,
    async queryFn() {
      const held = useAuthStore.getState();
      const session = await getAuthSession();
      // No session can also mean no answer.
      // Nobody is let in here: only signing in sees to whose data is on this device.
      if (session && held.session) updateSession(held, session);
      return session;
    },
  });

/** After a change of the account. */
export async function readAccountAnew(queryClient: QueryClient): Promise<void> {
  await refreshSession();
  await queryClient.invalidateQueries({ queryKey: AUTH_SESSION_KEY });
}
