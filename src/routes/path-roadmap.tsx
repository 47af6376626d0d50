import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function PathRoadmapRoute() {
  return <NotBuiltScreen route="path-roadmap" />;
}
