/*
 * Renders ChangePasswordScreen for its route, through a dynamic import.
 */
import { later } from '@/shell/routing/later';

const ChangePasswordScreen = later(() => import('@/account/ui/ChangePasswordScreen'), 'ChangePasswordScreen');

export default function ChangePasswordRoute() {
  return <ChangePasswordScreen />;
}
