/*
 * Renders PathRoadmapScreen for its route, through a dynamic import.
 */
import { later } from '@/shell/routing/later';

const PathRoadmapScreen = later(() => import('@/path/ui/roadmap/PathRoadmapScreen'), 'PathRoadmapScreen');

export default function PathRoadmapRoute() {
  return <PathRoadmapScreen />;
}
