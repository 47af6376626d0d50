/*
 * Renders SmartGrammarReviewScreen inside a GoBackBoundary, which also encloses the wait for its
 * dynamic import.
 */
import { GoBackBoundary } from '@/shell/errors/GoBackBoundary';
import { later } from '@/shell/routing/later';

const SmartGrammarReviewScreen = later(
  () => import('@/grammar/ui/review/SmartGrammarReviewScreen'),
  'SmartGrammarReviewScreen',
);

export default function SmartGrammarReviewRoute() {
  return (
    <GoBackBoundary>
      <SmartGrammarReviewScreen />
    </GoBackBoundary>
  );
}
