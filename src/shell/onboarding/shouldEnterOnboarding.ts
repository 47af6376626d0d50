/*
 * Status and session alone decide: anyone signed in, completed or skipped stays out.
 */
import type { OnboardingStatus } from './onboardingStore';

export const shouldEnterOnboarding = (user: { status: OnboardingStatus; isAuthenticated: boolean }): boolean =>
  !user.isAuthenticated && (user.status === 'not_started' || user.status === 'in_progress');
