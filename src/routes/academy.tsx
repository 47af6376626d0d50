import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function AcademyRoute() {
  return <NotBuiltScreen route="academy" />;
}
