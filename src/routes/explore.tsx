import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function ExploreRoute() {
  return <NotBuiltScreen route="explore" />;
}
