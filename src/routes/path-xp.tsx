/*
 * Renders PathXpHistoryScreen for the path-xp route, through a dynamic import.
 */
import { later } from '@/shell/routing/later';

const PathXpHistoryScreen = later(() => import('@/path/ui/xp/PathXpHistoryScreen'), 'PathXpHistoryScreen');

export default function PathXpRoute() {
  return <PathXpHistoryScreen />;
}
