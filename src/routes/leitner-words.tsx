import { GoBackBoundary } from '@/shell/errors/GoBackBoundary';
import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function LeitnerWordsRoute() {
  return (
    <GoBackBoundary>
      <NotBuiltScreen route="leitner-words" />
    </GoBackBoundary>
  );
}
