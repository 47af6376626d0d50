/*
 * Renders LeitnerWordsScreen inside a GoBackBoundary, which also encloses the wait for its dynamic
 * import.
 */
import { GoBackBoundary } from '@/shell/errors/GoBackBoundary';
import { later } from '@/shell/routing/later';

const LeitnerWordsScreen = later(() => import('@/leitner/ui/words/LeitnerWordsScreen'), 'LeitnerWordsScreen');

export default function LeitnerWordsRoute() {
  return (
    <GoBackBoundary>
      <LeitnerWordsScreen />
    </GoBackBoundary>
  );
}
