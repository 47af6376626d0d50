import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function AuthRoute() {
  return <NotBuiltScreen route="auth" />;
}
