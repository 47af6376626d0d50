import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function GrammarConceptRoute() {
  return <NotBuiltScreen route="grammar-concept/[conceptKey]" />;
}
