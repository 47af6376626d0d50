import { APP_CHANNEL } from '../buildSettings';
import { getCachedGuestId } from '../guestId';
import { analytics } from './analytics';
import type { EventProperties } from './analytics';

/** The user id and role last identified, as one text. */
let identified: string | null = null;

/** Tells analytics who is signed in; the same user with the same role is told once. */
export function identifyUser({ userId, role }: { userId: string; role?: string | null }): void {
  const key = JSON.stringify([userId, role ?? null]);
  if (key === identified) return;
  identified = key;

  const guestId = getCachedGuestId();
  const person: EventProperties = { app_channel: APP_CHANNEL };
  if (guestId) person.guest_id = guestId;
  if (role !== undefined) person.role = role;
  if (role === 'admin') person.is_internal = true;
  analytics.identify(userId, person);
}

export function resetIdentity(): void {
  if (identified === null) return;
  analytics.reset();
  identified = null;
}
