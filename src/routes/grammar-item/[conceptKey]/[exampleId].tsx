import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function GrammarItemRoute() {
  return <NotBuiltScreen route="grammar-item/[conceptKey]/[exampleId]" />;
}
