import { later } from '@/shell/routing/later';

const WidgetDebugScreen = later(() => import('@/widget/ui/WidgetDebugScreen'), 'WidgetDebugScreen');

export default function WidgetDebugRoute() {
  return <WidgetDebugScreen />;
}
