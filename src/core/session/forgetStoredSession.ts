import { secureStore } from '@/platform/secureStore';
import { COOKIE_DOCUMENT, SESSION_DOCUMENT } from './sessionKeys';

/** After this the device holds neither a session nor the means to ask for one. */
export function forgetStoredSession(): void {
  secureStore.setItem(COOKIE_DOCUMENT, '{}');
  secureStore.setItem(SESSION_DOCUMENT, '{}');
}
