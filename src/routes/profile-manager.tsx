import { ProfileManagerScreen } from '@/account/ui/profile/ProfileManagerScreen';

export default function ProfileManagerRoute() {
  return <ProfileManagerScreen />;
}
