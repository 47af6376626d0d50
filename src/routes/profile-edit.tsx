/*
 * Renders ProfileEditScreen for its route, through a dynamic import.
 */
import { later } from '@/shell/routing/later';

const ProfileEditScreen = later(() => import('@/account/ui/ProfileEditScreen'), 'ProfileEditScreen');

export default function ProfileEditRoute() {
  return <ProfileEditScreen />;
}
