import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function FeedbackRoute() {
  return <NotBuiltScreen route="feedback" />;
}
