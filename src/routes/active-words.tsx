/*
 * Renders ActiveWordsScreen inside a GoBackBoundary, which also encloses the wait for its dynamic
 * import.
 */
import { GoBackBoundary } from '@/shell/errors/GoBackBoundary';
import { later } from '@/shell/routing/later';

const ActiveWordsScreen = later(() => import('@/active-words/ui/ActiveWordsScreen'), 'ActiveWordsScreen');

export default function ActiveWordsRoute() {
  return (
    <GoBackBoundary>
      <ActiveWordsScreen />
    </GoBackBoundary>
  );
}
