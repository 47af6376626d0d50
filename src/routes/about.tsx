import { AboutScreen } from '@/account/ui/AboutScreen';

export default function AboutRoute() {
  return <AboutScreen />;
}
