/*
 * Renders ExploreScreen for its route, through a dynamic import.
 */
import { later } from '@/shell/routing/later';

const ExploreScreen = later(() => import('@/catalog/ui/explore/ExploreScreen'), 'ExploreScreen');

export default function ExploreRoute() {
  return <ExploreScreen />;
}
