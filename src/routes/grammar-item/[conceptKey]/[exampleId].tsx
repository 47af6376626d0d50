/*
 * Renders GrammarItemScreen without props; conceptKey and exampleId stay in the address.
 */
import { later } from '@/shell/routing/later';

const GrammarItemScreen = later(() => import('@/grammar/ui/lesson/GrammarItemScreen'), 'GrammarItemScreen');

export default function GrammarItemRoute() {
  return <GrammarItemScreen />;
}
