import { LearnScreen } from '@/leitner/ui/LearnScreen';

export default function LearnTabScreen() {
  return <LearnScreen />;
}
