import { GoBackBoundary } from '@/shell/errors/GoBackBoundary';
import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function SmartGrammarRoute() {
  return (
    <GoBackBoundary>
      <NotBuiltScreen route="smart-grammar" />
    </GoBackBoundary>
  );
}
