import { LeitnerWordsScreen } from '@/leitner/ui/words/LeitnerWordsScreen';
import { GoBackBoundary } from '@/shell/errors/GoBackBoundary';

export default function LeitnerWordsRoute() {
  return (
    <GoBackBoundary>
      <LeitnerWordsScreen />
    </GoBackBoundary>
  );
}
