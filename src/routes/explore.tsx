import { ExploreScreen } from '@/catalog/ui/explore/ExploreScreen';

export default function ExploreRoute() {
  return <ExploreScreen />;
}
