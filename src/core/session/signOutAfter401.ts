import { useAuthStore } from '@/core/authStore';
import { getAuthSessionWithMeta } from '@/core/session/authSession';
import { logout } from '@/core/session/logout';

/** Here a refusal may only mean that the current password was wrong. */
const CHANGE_PASSWORD = '/api/v1/me/change-password';

/** The backend refused the session that is held. The first refusal clears it, so any number of them makes one sign-out. */
export async function signOutAfter401(url: string): Promise<void> {
  const { hasBootstrapped, isAuthenticated, accessToken, clearSession } = useAuthStore.getState();
  // Before the start-up check has decided, it alone says who is signed in.
  if (!hasBootstrapped || !(isAuthenticated || accessToken)) return;
  if (url === CHANGE_PASSWORD) {
    const result = await getAuthSessionWithMeta();
    const nobody = result.status === 'ok' && result.session === null;
    if (!nobody || useAuthStore.getState().accessToken !== accessToken) return;
  }
  clearSession();
  await logout({ keepUnsent: true });
}
