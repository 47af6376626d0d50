import { GoBackBoundary } from '@/shell/errors/GoBackBoundary';
import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function SmartGrammarReviewRoute() {
  return (
    <GoBackBoundary>
      <NotBuiltScreen route="smart-grammar-review" />
    </GoBackBoundary>
  );
}
