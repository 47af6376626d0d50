import { AuthScreen } from '@/account/ui/AuthScreen';

export default function AuthRoute() {
  return <AuthScreen />;
}
