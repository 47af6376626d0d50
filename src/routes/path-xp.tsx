import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function PathXpRoute() {
  return <NotBuiltScreen route="path-xp" />;
}
