import { GoBackBoundary } from '@/shell/errors/GoBackBoundary';
import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function WordDetailRoute() {
  return (
    <GoBackBoundary>
      <NotBuiltScreen route="word/[word]" />
    </GoBackBoundary>
  );
}
