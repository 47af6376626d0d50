import { ProfileEditScreen } from '@/account/ui/ProfileEditScreen';

export default function ProfileEditRoute() {
  return <ProfileEditScreen />;
}
