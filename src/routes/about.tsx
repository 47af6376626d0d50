import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function AboutRoute() {
  return <NotBuiltScreen route="about" />;
}
