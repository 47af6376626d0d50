import { later } from '@/shell/routing/later';

const NotificationsScreen = later(() => import('@/widget/ui/NotificationsScreen'), 'NotificationsScreen');

export default function NotificationsRoute() {
  return <NotificationsScreen />;
}
