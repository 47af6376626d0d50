import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function ProfileEditRoute() {
  return <NotBuiltScreen route="profile-edit" />;
}
