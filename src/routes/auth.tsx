/*
 * Renders AuthScreen at /auth, where the player routes send signed-out users.
 */
import { later } from '@/shell/routing/later';

const AuthScreen = later(() => import('@/account/ui/AuthScreen'), 'AuthScreen');

export default function AuthRoute() {
  return <AuthScreen />;
}
