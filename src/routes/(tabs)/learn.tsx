import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function LearnRoute() {
  return <NotBuiltScreen route="(tabs)/learn" />;
}
