/*
 * Renders WidgetDebug for its route, through a dynamic import.
 */
import { later } from '@/shell/routing/later';

const WidgetDebug = later(() => import('@/widget/ui/WidgetDebug'), 'WidgetDebug');

export default function WidgetDebugRoute() {
  return <WidgetDebug />;
}
