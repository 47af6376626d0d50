import { identifyUser } from '@/core/analytics/identity';
import { onboardingAnalytics } from '@/core/analytics/onboardingAnalytics';
import { playerFunnelAnalytics } from '@/core/analytics/playerFunnelAnalytics';
import type { AuthSession, SessionUser } from '@/core/session/authStore';
import { openSession } from '@/core/session/openSession';
import { pathPrefsLoaded, usePathPrefsStore } from '@/path/data/pathPrefsStore';
import { PATH_ONBOARDING_HREF } from '@/path/model/pathHrefs';
import { useOnboardingCoachStore } from '@/shell/coach/coachStore';
import { useOnboardingStore } from '@/shell/onboarding/onboardingStore';
import { useAppStore } from '@/shell/preferences/appStore';

interface SignIn {
  method: 'email' | 'google';
  isNewAccount: boolean;
}

/** Lets a learner in whose session the service has confirmed, and tells which screen comes next. */
export async function finishAuthentication(session: AuthSession, { method, isNewAccount }: SignIn) {
  const { user } = session;
  identifyUser({ userId: user.id, role: user.role });
  if (isNewAccount) playerFunnelAnalytics.signupCompleted({ method });
  else playerFunnelAnalytics.loginCompleted({ method });
  completeAwaitedSignup(user, isNewAccount);
  await openSession(session);
  return isNewAccount && (await needsPathOnboarding(user)) ? PATH_ONBOARDING_HREF : '/(tabs)';
}

/** The first run ends with an account; signing in to an old one ends it too, but is no sign-up. */
function completeAwaitedSignup({ id }: SessionUser, isNewAccount: boolean): void {
  useOnboardingCoachStore.getState().endLearnTour(); // it is for guests, and ends in the offer of an account
  const { awaitingSignup, clearAwaitingSignup } = useOnboardingStore.getState();
  if (!awaitingSignup) return;
  clearAwaitingSignup();
  if (isNewAccount) onboardingAnalytics.signupCompleted({ userId: id });
}

async function needsPathOnboarding({ cefrLevel }: SessionUser): Promise<boolean> {
  await pathPrefsLoaded;
  const isDone = Boolean(cefrLevel) && usePathPrefsStore.getState().hasCompletedPathOnboarding;
  return useAppStore.getState().remotePathTabEnabled === true && !isDone;
}
