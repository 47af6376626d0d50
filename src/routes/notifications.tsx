/*
 * Renders NotificationsScreen for its route, through a dynamic import.
 */
import { later } from '@/shell/routing/later';

const NotificationsScreen = later(() => import('@/notifications/ui/NotificationsScreen'), 'NotificationsScreen');

export default function NotificationsRoute() {
  return <NotificationsScreen />;
}
