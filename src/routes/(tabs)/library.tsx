/*
 * Fills the library tab with LibraryScreen, imported through a dynamic import.
 */
import { later } from '@/shell/routing/later';

const LibraryScreen = later(() => import('@/catalog/ui/library/LibraryScreen'), 'LibraryScreen');

export default function LibraryTabScreen() {
  return <LibraryScreen />;
}
