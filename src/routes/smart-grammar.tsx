/*
 * Renders SmartGrammarDashboardScreen inside a GoBackBoundary, which also encloses the wait for
 * its dynamic import.
 */
import { GoBackBoundary } from '@/shell/errors/GoBackBoundary';
import { later } from '@/shell/routing/later';

const SmartGrammarDashboardScreen = later(
  () => import('@/grammar/ui/SmartGrammarDashboardScreen'),
  'SmartGrammarDashboardScreen',
);

export default function SmartGrammarRoute() {
  return (
    <GoBackBoundary>
      <SmartGrammarDashboardScreen />
    </GoBackBoundary>
  );
}
