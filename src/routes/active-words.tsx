import { GoBackBoundary } from '@/shell/errors/GoBackBoundary';
import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function ActiveWordsRoute() {
  return (
    <GoBackBoundary>
      <NotBuiltScreen route="active-words" />
    </GoBackBoundary>
  );
}
