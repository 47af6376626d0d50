/*
 * Puts the themed status bar and the review screen inside one GoBackBoundary; the bar does not
 * wait for the screen's import.
 */
import { GoBackBoundary } from '@/shell/errors/GoBackBoundary';
import { ThemedStatusBar } from '@/shell/kit/ThemedStatusBar';
import { later } from '@/shell/routing/later';

const ReviewScreen = later(() => import('@/review/ui/ReviewScreen'), 'ReviewScreen');

export default function ReviewRoute() {
  return (
    <GoBackBoundary>
      <ThemedStatusBar />
      <ReviewScreen />
    </GoBackBoundary>
  );
}
