import { customInstance } from '@/core/http/customInstance';
import { logger } from '@/core/logger';

export function useFcmRegistration(): void {}

/** Ends the push messages to this device. It brings the token of the learner who leaves: nobody may be signed in any more. */
export async function unregisterFcmOnLogout(accessToken: string | null): Promise<void> {
  if (!accessToken) return;
  try {
    const headers = { Authorization: `Bearer ${accessToken}` };
    await customInstance({ url: '/api/v1/me/fcm-token', method: 'DELETE', headers });
  } catch (error) {
    logger.warn('fcm', 'Failed to clear FCM token on backend', error);
  }
}
