/*
 * Renders FeedbackScreen for its route, through a dynamic import.
 */
import { later } from '@/shell/routing/later';

const FeedbackScreen = later(() => import('@/account/ui/FeedbackScreen'), 'FeedbackScreen');

export default function FeedbackRoute() {
  return <FeedbackScreen />;
}
