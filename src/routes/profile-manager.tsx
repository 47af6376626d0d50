/*
 * Renders ProfileManagerScreen for its route, through a dynamic import.
 */
import { later } from '@/shell/routing/later';

const ProfileManagerScreen = later(() => import('@/account/ui/profile/ProfileManagerScreen'), 'ProfileManagerScreen');

export default function ProfileManagerRoute() {
  return <ProfileManagerScreen />;
}
