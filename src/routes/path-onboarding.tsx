import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function PathOnboardingRoute() {
  return <NotBuiltScreen route="path-onboarding" />;
}
