import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function PathHomeRoute() {
  return <NotBuiltScreen route="(tabs)/path" />;
}
