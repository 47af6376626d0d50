import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function PathDayRoute() {
  return <NotBuiltScreen route="path-day" />;
}
