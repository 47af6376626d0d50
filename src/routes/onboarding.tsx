import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function OnboardingRoute() {
  return <NotBuiltScreen route="onboarding" />;
}
