import { ChangePasswordScreen } from '@/account/ui/ChangePasswordScreen';

export default function ChangePasswordRoute() {
  return <ChangePasswordScreen />;
}
