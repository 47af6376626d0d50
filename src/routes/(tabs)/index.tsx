import { HomeScreen } from '@/catalog/ui/home/HomeScreen';

export default function HomeTabScreen() {
  return <HomeScreen />;
}
