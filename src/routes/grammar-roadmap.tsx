/*
 * Renders GrammarRoadmapScreen for its route, through a dynamic import.
 */
import { later } from '@/shell/routing/later';

const GrammarRoadmapScreen = later(() => import('@/grammar/ui/roadmap/GrammarRoadmapScreen'), 'GrammarRoadmapScreen');

export default function GrammarRoadmapRoute() {
  return <GrammarRoadmapScreen />;
}
