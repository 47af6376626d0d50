/*
 * Turns the address parameters into the props of the path onboarding screen.
 */
import { useLocalSearchParams } from 'expo-router';
import { later } from '@/shell/routing/later';

const PathOnboardingScreen = later(() => import('@/path/ui/onboarding/PathOnboardingScreen'), 'PathOnboardingScreen');

export default function PathOnboardingRoute() {
  const { challengeId, enrolled } = useLocalSearchParams<{ challengeId?: string; enrolled?: string }>();
  // Only enrolled=1 counts; enrolled=true or a missing value gives false.
  return <PathOnboardingScreen challengeId={challengeId} isEnrolled={enrolled === '1'} />;
}
