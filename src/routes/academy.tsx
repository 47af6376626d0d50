/*
 * Renders AcademyScreen for its route, through a dynamic import.
 */
import { later } from '@/shell/routing/later';

const AcademyScreen = later(() => import('@/catalog/ui/academy/AcademyScreen'), 'AcademyScreen');

export default function AcademyStackScreen() {
  return <AcademyScreen />;
}
