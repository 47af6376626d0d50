import { ReviewScreen } from '@/review/ui/ReviewScreen';
import { GoBackBoundary } from '@/shell/errors/GoBackBoundary';
import { ThemedStatusBar } from '@/shell/kit/ThemedStatusBar';

export default function ReviewRoute() {
  return (
    <GoBackBoundary>
      <ThemedStatusBar />
      <ReviewScreen />
    </GoBackBoundary>
  );
}
