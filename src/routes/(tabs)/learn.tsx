/*
 * Fills the learn tab with LearnScreen, imported through a dynamic import.
 */
import { later } from '@/shell/routing/later';

const LearnScreen = later(() => import('@/leitner/ui/LearnScreen'), 'LearnScreen');

export default function LearnTabScreen() {
  return <LearnScreen />;
}
