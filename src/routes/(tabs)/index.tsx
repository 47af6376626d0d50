/*
 * Fills the index tab with the home screen, imported dynamically.
 */
import { later } from '@/shell/routing/later';

const HomeScreen = later(() => import('@/catalog/ui/home/HomeScreen'), 'HomeScreen');

export default function HomeTabScreen() {
  return <HomeScreen />;
}
