import { GoBackBoundary } from '@/shell/errors/GoBackBoundary';
import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function ReviewRoute() {
  return (
    <GoBackBoundary>
      <NotBuiltScreen route="review" />
    </GoBackBoundary>
  );
}
