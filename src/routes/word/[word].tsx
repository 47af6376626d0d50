import { WordDetailScreen } from '@/dictionary/ui/WordDetailScreen';
import { GoBackBoundary } from '@/shell/errors/GoBackBoundary';

export default function WordDetailRoute() {
  return (
    <GoBackBoundary>
      <WordDetailScreen />
    </GoBackBoundary>
  );
}
