import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function ProfileManagerRoute() {
  return <NotBuiltScreen route="profile-manager" />;
}
