/*
 * Renders GrammarConceptScreen without props; conceptKey stays in the address.
 */
import { later } from '@/shell/routing/later';

const GrammarConceptScreen = later(() => import('@/grammar/ui/GrammarConceptScreen'), 'GrammarConceptScreen');

export default function GrammarConceptRoute() {
  return <GrammarConceptScreen />;
}
