import { FeedbackScreen } from '@/account/ui/FeedbackScreen';

export default function FeedbackRoute() {
  return <FeedbackScreen />;
}
