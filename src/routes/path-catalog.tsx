/*
 * Renders PathCatalogScreen for its route, through a dynamic import.
 */
import { later } from '@/shell/routing/later';

const PathCatalogScreen = later(() => import('@/path/ui/catalog/PathCatalogScreen'), 'PathCatalogScreen');

export default function PathCatalogRoute() {
  return <PathCatalogScreen />;
}
