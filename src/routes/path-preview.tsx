/*
 * Shows the path preview only when PATH_TEST_TOOLS is on; otherwise the route renders nothing.
 */
import { PATH_TEST_TOOLS } from '@/core/buildSettings';
import { later } from '@/shell/routing/later';

const PathPreviewScreen = later(() => import('@/path/ui/preview/PathPreviewScreen'), 'PathPreviewScreen');

export default function PathPreviewRoute() {
  return PATH_TEST_TOOLS ? <PathPreviewScreen /> : null;
}
