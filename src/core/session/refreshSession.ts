import { getAuthSessionWithMeta } from './authSession';
import { useAuthStore, type AuthSession } from './authStore';
import { logoutInProgress, sessionEnded } from './logout';

type Held = Pick<ReturnType<typeof useAuthStore.getState>, 'session' | 'user'>;

/** After a change of the account: what the service says of the learner now. A read that fails changes nothing. */
export async function refreshSession(): Promise<void> {
  const held = useAuthStore.getState();
  const result = await getAuthSessionWithMeta({ fresh: true });
  if (result.status === 'ok') updateSession(held, result.session);
}

/** Takes over the service's answer about those who were signed in when it was asked. */
export function updateSession(held: Held, answer: AuthSession | null): void {
  const { session, setSession } = useAuthStore.getState();
  // Somebody who has signed in or out meanwhile, or is on the way out, knows better.
  if (logoutInProgress() || session?.id !== held.session?.id) return;
  // Another learner has to sign in to be let in to a device with this one's data.
  if (held.user && held.user.id !== answer?.user.id) void sessionEnded();
  else setSession(answer);
}
