import { later } from '@/shell/routing/later';

const AndroidOnlyScreen = later(() => import('@/bubble/ui/AndroidOnlyScreen'), 'AndroidOnlyScreen');

/** The floating bubble works over other apps, which a browser does not allow. */
export default function BubbleRoute() {
  return <AndroidOnlyScreen />;
}
