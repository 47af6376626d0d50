import { useAuthStore } from '@/core/authStore';

/** The backend no longer knows the session that a request carried. */
export async function signOutAfter401(): Promise<void> {
  const { hasBootstrapped, clearSession } = useAuthStore.getState();
  if (hasBootstrapped) clearSession();
}
