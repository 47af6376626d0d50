import { COOKIE_DOCUMENT } from '@/core/session/sessionKeys';
import type { useAppStore } from '@/shell/preferences/appStore';
import { learners } from '../../backend/seed/learners';
import type { TestBackend } from '../../backend/testing';

export interface Device {
  /** Who is signed in; nobody when not given. */
  learner?: keyof typeof learners;
  /** What was chosen earlier, in place of the defaults. */
  preferences?: Partial<ReturnType<typeof useAppStore.getState>>;
  /** Other records on the device, by their key. */
  stored?: Record<string, string>;
  /** The first run is still to come; else it is done. */
  isNew?: boolean;
  /** The widget is offered after the next review or mission; else the learner has had the offer. */
  offersWidget?: boolean;
}

/** What a browser profile holds that stands for such a device, in the form that a browser context takes. */
export async function storageOf(
  backend: TestBackend,
  { learner, preferences, stored: others, isNew, offersWidget }: Device,
) {
  const stored: Record<string, string> = { ...others };
  if (!isNew) stored['onboarding-state'] = JSON.stringify({ status: 'completed' });
  if (!offersWidget) stored['noka-widget-prompt'] = JSON.stringify({ status: 'done' });
  if (preferences) stored['app-preferences'] = JSON.stringify(preferences);
  if (learner) {
    const value = await backend.signIn(learners[learner].email);
    stored[COOKIE_DOCUMENT] = JSON.stringify({ 'better-auth.session_token': { value, expires: null } });
  }
  const localStorage = Object.entries(stored).map(([name, value]) => ({ name, value }));
  return { cookies: [], origins: [{ origin: backend.address, localStorage }] };
}
