import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function ChangePasswordRoute() {
  return <NotBuiltScreen route="change-password" />;
}
