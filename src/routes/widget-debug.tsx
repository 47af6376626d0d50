import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function WidgetDebugRoute() {
  return <NotBuiltScreen route="widget-debug" />;
}
