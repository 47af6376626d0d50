/*
 * Renders PathMissionScreen for its route, through a dynamic import.
 */
import { later } from '@/shell/routing/later';

const PathMissionScreen = later(() => import('@/path/ui/mission/PathMissionScreen'), 'PathMissionScreen');

export default function PathMissionRoute() {
  return <PathMissionScreen />;
}
