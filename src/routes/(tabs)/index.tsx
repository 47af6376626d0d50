import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function HomeRoute() {
  return <NotBuiltScreen route="(tabs)/index" />;
}
