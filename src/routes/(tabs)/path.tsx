/*
 * Fills the path tab with PathHomeScreen, imported through a dynamic import.
 */
import { later } from '@/shell/routing/later';

const PathHomeScreen = later(() => import('@/path/ui/home/PathHomeScreen'), 'PathHomeScreen');

export default function PathTabScreen() {
  return <PathHomeScreen />;
}
