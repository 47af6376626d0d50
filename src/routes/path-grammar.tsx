import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function PathGrammarRoute() {
  return <NotBuiltScreen route="path-grammar" />;
}
