/*
 * Renders WordDetailScreen without props inside a GoBackBoundary; the word stays in the address.
 */
import { GoBackBoundary } from '@/shell/errors/GoBackBoundary';
import { later } from '@/shell/routing/later';

const WordDetailScreen = later(() => import('@/dictionary/ui/WordDetailScreen'), 'WordDetailScreen');

export default function WordDetailRoute() {
  return (
    <GoBackBoundary>
      <WordDetailScreen />
    </GoBackBoundary>
  );
}
