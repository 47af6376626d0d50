import type { AuthSession } from '@/core/authStore';
import { getAuthSession } from '@/core/session/authSession';
import { sleep } from '@/core/session/retryAsync';

const SESSION_WAIT_ATTEMPTS = 12;
const SESSION_WAIT_DELAY_MS = 100;

/** The service's word that somebody is signed in now; null when it does not say so in time. */
export async function waitForEstablishedSession(): Promise<AuthSession | null> {
  for (let attempt = 1; ; attempt += 1) {
    const session = await getAuthSession({ fresh: true });
    if (session || attempt === SESSION_WAIT_ATTEMPTS) return session;
    await sleep(SESSION_WAIT_DELAY_MS);
  }
}
