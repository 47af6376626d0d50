import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function BubbleRoute() {
  return <NotBuiltScreen route="bubble" />;
}
