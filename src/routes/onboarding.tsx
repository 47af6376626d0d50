/*
 * Renders the onboarding screen whose module the tabs layout fetches early.
 */
import { later } from '@/shell/routing/later';

const OnboardingScreen = later(() => import('@/onboarding/ui/OnboardingScreen'), 'OnboardingScreen');

export default function OnboardingRoute() {
  return <OnboardingScreen />;
}
