import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function GrammarRoadmapRoute() {
  return <NotBuiltScreen route="grammar-roadmap" />;
}
