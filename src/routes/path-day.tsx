/*
 * Renders PathDayScreen for its route, through a dynamic import.
 */
import { later } from '@/shell/routing/later';

const PathDayScreen = later(() => import('@/path/ui/day/PathDayScreen'), 'PathDayScreen');

export default function PathDayRoute() {
  return <PathDayScreen />;
}
