import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

/** The floating bubble needs Android: a browser shows a notice in its place. */
export default function BubbleRoute() {
  return <NotBuiltScreen route="bubble" />;
}
