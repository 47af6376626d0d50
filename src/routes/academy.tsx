import { AcademyScreen } from '@/catalog/ui/academy/AcademyScreen';

export default function AcademyStackScreen() {
  return <AcademyScreen />;
}
