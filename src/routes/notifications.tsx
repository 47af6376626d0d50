import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function NotificationsRoute() {
  return <NotBuiltScreen route="notifications" />;
}
